#pragma once

#include "engine/values/Color.h"
#include "engine/values/Vector3.h"

namespace engine {

// The light in which a picture's lit materials stand.
struct Lighting {
    Vector3 SunDirection{0.4f, -0.8f, 0.45f}; // from the sun, of length 1
    Color Sun{0.75f, 0.72f, 0.65f};
    Color Ambient{0.42f, 0.44f, 0.5f};
    Color Daylight = Color::White; // over all that is solid: by it the evening is red, and the night blue

    struct Lamp {
        Vector3 Position;
        float Range = 0; // beyond it there is no light
        Color Light;
        // It shines where the cosine of the angle to its direction is above the edge: everywhere, unless it is a spot.
        Vector3 Direction;
        float Edge = -2;
    };
    Lamp Lamps[4];
};

} // namespace engine

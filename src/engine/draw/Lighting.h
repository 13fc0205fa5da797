#pragma once

#include "engine/values/Color.h"
#include "engine/values/Vector3.h"

namespace engine {

// The light for the lit materials of an image.
struct Lighting {
    Vector3 SunDirection{0.4f, -0.8f, 0.45f}; // from the sun; has length 1
    Color Sun{0.75f, 0.72f, 0.65f};
    Color Ambient{0.42f, 0.44f, 0.5f};
    Color Daylight = Color::White; // tints all solid objects, such as red in the evening and blue at night

    struct Lamp {
        Vector3 Position;
        float Range = 0; // the light ends at this distance
        Color Light;
        // The light shines where the cosine of the angle to this direction is greater than the edge. Only a spot is
        // limited by that.
        Vector3 Direction;
        float Edge = -2;
    };
    Lamp Lamps[4];
};

} // namespace engine

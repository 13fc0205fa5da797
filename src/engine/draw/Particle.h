#pragma once

#include "engine/values/Color.h"
#include "engine/values/Vector3.h"

namespace engine {

// One that lives, in the coordinates of its system.
struct Particle {
    Vector3 Position;
    Vector3 Velocity; // a second
    float Size = 1;
    float Angle = 0; // in degrees, as it lies in the picture
    float Spin = 0;  // degrees a second
    Color Tint = Color::White;
    int32_t Picture = 0; // which of the system's sprites it shows
    float Lifetime = 1;  // in seconds, and what is left of it
    float TimeLeft = 1;
};

} // namespace engine

#pragma once

#include "engine/values/Color.h"
#include "engine/values/Vector3.h"

namespace engine {

// A living particle, in the coordinates of its system, or of the world if the system's particles stay behind.
struct Particle {
    Vector3 Position;
    Vector3 Velocity; // units per second
    float Size = 1;
    float Angle = 0; // in degrees, in the plane of the image
    float Spin = 0;  // degrees per second
    Color Tint = Color::White;
    int32_t Picture = 0; // the index of its sprite
    float Lifetime = 1;  // the total and the remaining seconds
    float TimeLeft = 1;
};

} // namespace engine

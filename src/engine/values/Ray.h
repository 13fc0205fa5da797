#pragma once

#include "engine/values/Vector3.h"

namespace engine {

// A half line; the direction has length 1.
struct Ray {
    Vector3 origin;
    Vector3 direction{0, 0, 1};

    constexpr Vector3 At(float distance) const { return origin + direction * distance; }
};

} // namespace engine

#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Vector3.h"

namespace engine {

class Collider;

// The point at which a ray hits a collider.
struct RayHit {
    Ref<Collider> What;
    Vector3 Point;
    float Distance = 0; // from the ray's origin
};

} // namespace engine

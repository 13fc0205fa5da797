#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Vector3.h"

namespace engine {

class Collider;

// Where a ray meets a collider.
struct RayHit {
    Ref<Collider> What;
    Vector3 Point;
    float Distance = 0; // from the ray's origin
};

} // namespace engine

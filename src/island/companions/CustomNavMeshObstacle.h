#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Quaternion.h"

namespace engine {
class NavigationObstacle;
}

// Keeps walkers off a place of the island during a show. It stands beside the obstacle that it copies.
class CustomNavMeshObstacle : public Component {
public:
    Ref<NavigationObstacle> mNavMeshObstacle;
    Vector3 Position; // of the copy
    engine::Quaternion Quaternion;
    Vector3 Scale{1, 1, 1};

    // Returns a copy of the obstacle. The caller destroys its object when the show ends.
    Ref<CustomNavMeshObstacle> CreateNavMeshObstacle(Vector3 scaleBase, const Ref<Transform>& parent) const;

private:
    DESCRIBED(CustomNavMeshObstacle);
};

#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Quaternion.h"

// Keeps its first position and rotation while its parent moves.
class IslandObjectIgnoreParentTransform : public engine::Component {
public:
    void OnStart() override;
    void OnLateUpdate() override;

private:
    engine::Vector3 InitPosition;
    engine::Quaternion InitRotation = engine::Quaternion::Identity;
    DESCRIBED(IslandObjectIgnoreParentTransform);
};

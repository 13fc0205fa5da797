/*
 * Notes the world position and rotation at the start and writes them back in each late update,
 * after the ordinary updates that may move the parent.
 */
#include "island/field/IslandObjectIgnoreParentTransform.h"

#include "engine/objects/Transform.h"

COMPONENT(IslandObjectIgnoreParentTransform);

void IslandObjectIgnoreParentTransform::OnStart() {
    InitPosition = GetTransform()->Position();
    InitRotation = GetTransform()->Rotation();
}

void IslandObjectIgnoreParentTransform::OnLateUpdate() {
    GetTransform()->SetPosition(InitPosition);
    GetTransform()->SetRotation(InitRotation);
}

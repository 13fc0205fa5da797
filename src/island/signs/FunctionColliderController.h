#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "guide/tutorials/FunctionReleaseManager.h"

// A place of the island that stands for a feature. Its icon shows once the player has the feature, and its badge while
// there is something new.
class FunctionColliderController : public Component {
public:
    FunctionReleaseManager::eFunction Function = FunctionReleaseManager::eFunction::None;

    bool IsOpen() const { return Icon && Icon->IsActiveInHierarchy(); }

    void OnUpdate() override;

private:
    Ref<SceneObject> Icon, Notice;
    float m_UntilLook = 0;
    DESCRIBED(FunctionColliderController);
};

#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Switches off objects that all scenes share, such as the UI root, in scenes that can't use them. They stay off when
// the scene ends.
class UIRootOff : public Component {
public:
    void OnUpdate() override;

private:
    bool IsOffUIRoot = false, IsOffUILoadingScreen = false, IsOffDebugManager = false;
    Ref<SceneObject> UIRoot, UILoadingScreen, DebugManager;
    DESCRIBED(UIRootOff);
};

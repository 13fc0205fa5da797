#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Switches off what all scenes share, once each, in scenes that must do without it.
class UIRootOff : public Component {
public:
    void OnUpdate() override;

private:
    bool IsOffUIRoot = false, IsOffUILoadingScreen = false, IsOffDebugManager = false;
    Ref<SceneObject> UIRoot, UILoadingScreen, DebugManager;
    DESCRIBED(UIRootOff);
};

/*
 * Searches by name, at each update, for the shared objects chosen by the flags, and deactivates
 * each one when it is found.
 */
#include "ui/UIRootOff.h"

#include "engine/objects/Scene.h"

COMPONENT(UIRootOff, FIELD(IsOffUIRoot), FIELD(IsOffUILoadingScreen), FIELD(IsOffDebugManager), FIELD(UIRoot),
          FIELD(UILoadingScreen), FIELD(DebugManager));

void UIRootOff::OnUpdate() {
    const struct {
        bool IsOff;
        // A reference to the member, so that a find is remembered and the search for that object
        // ends.
        Ref<SceneObject>& Found;
        const char* Name;
    } shared[] = {{IsOffUIRoot, UIRoot, "UIRoot"},
                  {IsOffUILoadingScreen, UILoadingScreen, "ScreenWave"},
                  {IsOffDebugManager, DebugManager, "DebugViewManager"}};
    for (const auto& each : shared) {
        if (!each.IsOff || each.Found) continue;
        each.Found = Scenes::Find(each.Name);
        if (each.Found) each.Found->SetActive(false);
    }
}

#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// Tells the player that they need a newer version of the game.
class AppUpdatePopup : public PopupBase {
public:
    ENUM(TYPE, int32_t, SupportVersion, NotSupportVersion, FriendVersionIsHigher, PresentVersionIsHigher);

    static Task<> Show(TYPE type, PopupManager::CloseType closeType);
    // Shows the dialog above everything, for a version that the server no longer supports. Calls "opened" when the
    // dialog is there or can't be shown.
    static void ShowOverAll(const Callback<>& opened);

private:
    void InitPopup(TYPE type, const Callback<>& cancel = {});
    void OnClick_Close();
    void OnClick_Update();

    Ref<SceneObject> CloseButton;
    Ref<Label> Body;
    Callback<> m_Cancel;

    DESCRIBED(AppUpdatePopup);
};

#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// Tells the player that the device is offline. Depending on the mode, the game continues without the server or has to
// restart.
class OfflineWarningPopup : public PopupBase {
public:
    ENUM(MODE, int32_t, NORMAL, TITLE, CUSTOM, AB_FAILED, ENTER_ROCKET, TITLE_NO_CLOSE, TITLE_NO_CLOSE_FIRST);

    // Returns when the player has closed the dialog. The text is used by the mode CUSTOM.
    static Task<> Show(MODE mode, PopupManager::CloseType closeType = PopupManager::CloseType::Close,
                       const Text& wordingkey = {});
    // Returns true if the server can be reached again. A player who is playing offline stays so until the next login on
    // the title screen.
    static Task<bool> IsServerBack();
    // Localization key: the server is back, and what to do now.
    static constexpr const char* ServerIsBack = "COMMON_OfflineWarningPopup_Back";

    // Shows the dialog above the current one. Calls "ok" if the player prefers to restart.
    static void ShowAbove(const Callback<>& ok = {});

    void InitPopup(const Callback<>& cancel = {}, const Callback<>& ok = {}, MODE mode = MODE::NORMAL,
                   const Text& wordingkey = {});
    void PushBackKey() override;

private:
    Task<> LookForServer();
    void OnClick_Cancel();
    void OnClick_Reboot();

    Ref<SceneObject> CancelButton;
    Ref<Label> Title, Body, RebootText;
    Callback<> m_Cancel, m_Ok;

    DESCRIBED(OfflineWarningPopup);
};

#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// The device is offline. Depending on what the player wanted, the game goes on without the server, or can only start
// over.
class OfflineWarningPopup : public PopupBase {
public:
    ENUM(MODE, int32_t, NORMAL, TITLE, CUSTOM, AB_FAILED, ENTER_ROCKET, TITLE_NO_CLOSE, TITLE_NO_CLOSE_FIRST);

    // Waits until the player has closed it. A text is for CUSTOM.
    static Task<> Show(MODE mode, PopupManager::CloseType closeType = PopupManager::CloseType::Close,
                       const Text& wordingkey = {});
    // Who plays without the server goes on so when it is there again, until the title logs in.
    static Task<bool> IsServerBack();
    static constexpr const char* ServerIsBack = "COMMON_OfflineWarningPopup_Back"; // and what to do then

    // Over the present dialog. The call comes when the player rather starts over.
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

#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Tells the player that a request to the server has failed. They can retry or go back to the title. Exactly one of the
// callbacks is called.
class NetworkErrorPopup : public PopupBase {
public:
    // Each of these sets all buttons, since the dialog is reused.
    void InitPopup(int32_t retrycount, const Text& message, std::function<void()> retry, std::function<void()> reboot);

    // Tells the player that what they want needs a connection. Returns when they have read it, unless the game has to
    // restart.
    static Task<> Tell();
    static Task<> LeadToTitle();
    // Tells the player that a page in this dialog can't be loaded, and then closes the dialog.
    static void ShowFor(const Ref<PopupBase>& popup);

    void PushBackKey() override;

private:
    void InitPopupInAssetsDLPopup(std::function<void()> reboot);
    void InitPopupCommonNetworkError(std::function<void()> ok);
    void Fill(std::function<void()> retry, std::function<void()> reboot, std::function<void()> ok);
    void Choose(const std::function<void()>& choice);
    void OnClick_Retry();
    void OnClick_Reboot();
    void OnClick_Ok();

    Ref<SceneObject> Retry, Reboot, Ok;
    Ref<Label> RetryCount, Body;
    std::function<void()> m_Retry, m_Reboot, m_Ok;

    DESCRIBED(NetworkErrorPopup);
};

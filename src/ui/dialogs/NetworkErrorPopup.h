#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// A call to the server has failed: the player tries again or goes back to the title. Exactly one of the callbacks
// comes.
class NetworkErrorPopup : public PopupBase {
public:
    // Each way of showing it sets all of its buttons.
    void InitPopup(int32_t retrycount, const Text& message, std::function<void()> retry, std::function<void()> reboot);

    // What the player wants needs a connection: he reads that, and goes on or has to start over.
    static Task<> Tell();
    static Task<> LeadToTitle();
    // A page in this dialog can't be loaded: the dialog closes after the player has read that.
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

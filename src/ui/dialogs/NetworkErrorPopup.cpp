/*
 * Shows the network error dialog in one of three forms: retry and restart, restart only, or OK
 * only. The static functions open it through PopupManager and pass a function that calls an
 * InitPopup variant, which hands its callbacks to Fill. Button presses and the closing of the
 * dialog all go through Choose, which empties the three stored callbacks before it runs one, so a
 * later call finds nothing left to run.
 */
#include "ui/dialogs/NetworkErrorPopup.h"

#include "app/states/GameStateTransition.h"
#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "server/ApiRequest.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(NetworkErrorPopup, BASE(PopupBase), FIELD(Retry), FIELD(Reboot), FIELD(Ok), FIELD(RetryCount), FIELD(Body),
          OPERATION(OnClick_Retry), OPERATION(OnClick_Reboot), OPERATION(OnClick_Ok));

void NetworkErrorPopup::Fill(std::function<void()> retry, std::function<void()> reboot, std::function<void()> ok) {
    // The flags have to be read before the callbacks are moved away below, since a moved-from
    // std::function may or may not be empty.
    const std::pair<Ref<SceneObject>, bool> buttons[] = {
        {Retry, static_cast<bool>(retry)}, {Reboot, static_cast<bool>(reboot)}, {Ok, static_cast<bool>(ok)}};
    for (const auto& [button, isThere] : buttons)
        if (button) button->SetActive(isThere);
    m_Retry = std::move(retry);
    m_Reboot = std::move(reboot);
    m_Ok = std::move(ok);
    if (RetryCount) RetryCount->SetText("");
    // If another dialog replaces this one, the caller must not hang.
    OnClose.Append(this, [this] { Choose(m_Retry ? m_Retry : m_Ok); });
}

void NetworkErrorPopup::Choose(const std::function<void()>& choice) {
    // The argument can be a reference to one of the members cleared on the next line, hence the
    // copy. Clearing before the call also keeps a callback that closes this dialog from running
    // again through OnClose.
    const std::function<void()> chosen = choice;
    m_Retry = m_Reboot = m_Ok = {};
    if (chosen) chosen();
}

void NetworkErrorPopup::InitPopup(int32_t retrycount, const Text& message, std::function<void()> retry,
                                  std::function<void()> reboot) {
    Fill(std::move(retry), std::move(reboot), {});
    if (Body && !message.IsEmpty()) Body->SetText(message);
    // With a count of 0 or less, the label keeps the empty text set by Fill.
    if (RetryCount && retrycount > 0)
        RetryCount->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("NETWORK_ERROR_RETRYCOUNT"), retrycount,
                                                    tavro_App_API::ApiRequest::ShowRebootRetryCount));
}

void NetworkErrorPopup::InitPopupInAssetsDLPopup(std::function<void()> reboot) { Fill({}, std::move(reboot), {}); }
void NetworkErrorPopup::InitPopupCommonNetworkError(std::function<void()> ok) { Fill({}, {}, std::move(ok)); }

Task<> NetworkErrorPopup::Tell() {
    if (tavro_App_API::ApiRequest::Rebooting()) co_return; // the request was cancelled because the game is restarting
    const Ref<PopupManager> popups = PopupManager::Instance();
    if (popups->IsDisplayConnectionErrorPopup()) { // the failure of another request is being shown already
        co_await Until([=] { return !popups || !popups->IsDisplayConnectionErrorPopup(); });
        co_return;
    }
    // The lambda does nothing, but it isn't an empty std::function, so Fill shows the OK button.
    const auto fill = [](const Ref<NetworkErrorPopup>& popup) { popup->InitPopupCommonNetworkError([] {}); };
    co_await popups->ShowAndWait<NetworkErrorPopup>(PopupManager::CloseType::Back, fill);
}

Task<> NetworkErrorPopup::LeadToTitle() {
    const auto fill = [](const Ref<NetworkErrorPopup>& popup) {
        popup->InitPopupInAssetsDLPopup([] { GameStateTransition::Restart(); });
    };
    co_await PopupManager::Instance()->ShowAndWait<NetworkErrorPopup>("NetworkErrorRebootPopup",
                                                                      PopupManager::CloseType::Back, fill);
}

void NetworkErrorPopup::ShowFor(const Ref<PopupBase>& popup) {
    // Holds its own reference to the dialog, because ShowFor doesn't wait for the player.
    const auto close = [popup] {
        if (popup) popup->Close();
    };
    const auto fill = [close](const Ref<NetworkErrorPopup>& error) { error->InitPopupCommonNetworkError(close); };
    PopupManager::Instance()->Show<NetworkErrorPopup>("NetworkErrorPopup", PopupManager::CloseType::Back,
                                                      {Process, fill}, {Process, close});
}

// Presses OK if there is such a button. The player has to choose between retrying and restarting themselves.
void NetworkErrorPopup::PushBackKey() {
    if (m_Ok) OnClick_Ok();
}

void NetworkErrorPopup::OnClick_Retry() {
    Choose(m_Retry);
    Close();
}

void NetworkErrorPopup::OnClick_Reboot() {
    // Runs before CloseAll, so that the OnClose handler finds no callback and doesn't retry as
    // well.
    Choose(m_Reboot);
    PopupManager::Instance()->CloseAll();
}

void NetworkErrorPopup::OnClick_Ok() {
    Choose(m_Ok);
    Close();
}

/*
 * Fills the offline dialog from a table with one row per mode, and restarts the game or lets it go
 * on. Show waits for the dialog, while ShowAbove opens it and returns. Both end up in InitPopup,
 * which in the mode NORMAL also starts a check for the server. If the server answers, the check
 * calls InitPopup again on the open dialog to replace its texts.
 */
#include "ui/dialogs/OfflineWarningPopup.h"

#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "assets/TMPFontSetter.h"
#include "core/device/ZUNBridge.h"
#include "engine/ui/Label.h"
#include "server/ApiRequest.h"
#include "server/records/SessionRecords.h"
#include "session/ServiceState.h"

COMPONENT(OfflineWarningPopup, BASE(PopupBase), FIELD(CancelButton), FIELD(Title), FIELD(Body), FIELD(RebootText),
          OPERATION(OnClick_Cancel), OPERATION(OnClick_Reboot));

namespace {

// By MODE. Empty texts keep those of the template.
constexpr struct {
    // The rows must stay in the order of the enumerators, because InitPopup uses the mode as an
    // index. AB_FAILED is 3, for example, and gets the fourth row, whose CanCancel is false.
    const char *Title, *Body;
    bool CanCancel;
} Modes[] = {
    {"COMMON_OfflineWarningPopup_Title", "COMMON_OfflineWarningPopup_Desc", true},
    {"COMMON_OfflineWarningPopup_Title2", "COMMON_OfflineWarningPopup_Desc2", true},
    {"COMMON_OfflineWarningPopup_Title", "", true},
    {"COMMON_OfflineWarningPopup_Title", "COMMON_OfflineWarningPopup_Desc", false},
    {"", "", true},
    {"COMMON_OfflineWarningPopup_Title2", "NETWORK_ERROR_FIRST_BODY", false},
    {"COMMON_OfflineWarningPopup_Title2", "NETWORK_ERROR_FIRST_BODY", false},
};

} // namespace

Task<> OfflineWarningPopup::Show(MODE mode, PopupManager::CloseType closeType, const Text& wordingkey) {
    // Captures copies of the mode and the key, so the function doesn't depend on the caller's
    // text.
    const auto fill = [=](const Ref<OfflineWarningPopup>& popup) { popup->InitPopup({}, {}, mode, wordingkey); };
    co_await PopupManager::Instance()->ShowAndWait<OfflineWarningPopup>(closeType, fill);
}

void OfflineWarningPopup::ShowAbove(const Callback<>& ok) {
    const auto fill = [ok](const Ref<OfflineWarningPopup>& popup) { popup->InitPopup({}, ok); };
    PopupManager::Instance()->Show<OfflineWarningPopup>("OfflineWarningPopup", PopupManager::CloseType::Back,
                                                        {Process, fill});
}

void OfflineWarningPopup::InitPopup(const Callback<>& cancel, const Callback<>& ok, MODE mode, const Text& wordingkey) {
    m_Cancel = cancel;
    m_Ok = ok;
    const auto& texts = Modes[static_cast<int>(mode)];
    // Only CUSTOM uses the key that was passed; the other modes ignore it.
    const Text body = mode == MODE::CUSTOM ? wordingkey : Text(texts.Body);
    // The news that the server is back isn't a warning, so it gets a neutral title instead of the
    // one in the row.
    const char* title = body == ServerIsBack ? "COMMON_INFORMATION" : texts.Title;
    if (*title) Title->SetText(LocalizeManager::GetWording(title));
    if (!body.IsEmpty()) Body->SetText(LocalizeManager::GetWording(body));
    CancelButton->SetActive(texts.CanCancel);
    // On the title screen, the button says "retry" instead of "back to the title".
    const bool isAtTitle = GameStateManager::IsExist() &&
                           GameStateManager::Instance()->CurrentState == GameStateManager::GameStateType::Title;
    RebootText->SetText(LocalizeManager::GetWording(isAtTitle ? "NETWORKERROR_RETRY_BTN" : "NETWORKERROR_REBOOT_BTN"));
    // LookForServer calls this method again, but with CUSTOM, so the check isn't started a second
    // time.
    if (mode == MODE::NORMAL && !isAtTitle) StartTask(this, LookForServer());
}

Task<bool> OfflineWarningPopup::IsServerBack() {
    using tavro_App_API::MaintenanceResponse, tavro_App_API::ApiRequest::GetMaintenanceCheck;
    // No request is sent unless the game is in offline mode, its version is supported and there is
    // a connection.
    if (!GetService().OfflineMode || !GetService().IsSupportVersion || !ZUNBridge::IsInternetReachable())
        co_return false;
    const Shared<MaintenanceResponse> answer = co_await GetMaintenanceCheck.Ask({.Mute = true});
    // No answer at all counts as "not back", just like the maintenance code.
    co_return answer && answer->Code != tavro_App_API::ApiRequest::MAINTENANCE_CODE;
}

Task<> OfflineWarningPopup::LookForServer() {
    const bool isBack = co_await IsServerBack();
    // The player may have closed the dialog during the request.
    if (!isBack || HasClosed()) co_return;
    // Passes the present callbacks on, since InitPopup overwrites both and its defaults would drop
    // them.
    InitPopup(m_Cancel, m_Ok, MODE::CUSTOM, ServerIsBack);
}

void OfflineWarningPopup::PushBackKey() {
    // Without a cancel button, restarting is the only way out, so the back key does that.
    if (CancelButton->IsActive()) OnClick_Cancel();
    else OnClick_Reboot();
}

void OfflineWarningPopup::OnClick_Cancel() {
    m_Cancel();
    Close();
}

void OfflineWarningPopup::OnClick_Reboot() {
    // The order matters: the callback runs while the dialog is still open, then all dialogs close,
    // and the restart comes after everything has been reset.
    m_Ok();
    PopupManager::Instance()->CloseAll();
    // The catalogs, fonts and texts are loaded again after the restart.
    AddressablePseudo::Instance()->Reset();
    AddressablePseudo::Instance()->ClearDownloadSize();
    TMPFontSetter::ClearCurrentKey();
    TMPFontSetter::Reset();
    LocalizeManager::ClearWordingDict();
    LocalizeManager::SetDownlodedFontDataFlag(false);
    LocalizeManager::Reset();
    GameStateTransition::Restart();
}

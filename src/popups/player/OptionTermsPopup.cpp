/*
 * Opens the legal documents in a web view, and the form for advert consent. The document buttons
 * differ only in the address and title that they give to ShowPage. OnEnable decides whether the
 * consent button is there at all, and LogConsent is called back with whether the form was shown.
 */
#include "popups/player/OptionTermsPopup.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ShopLogs.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/device/ZUNBridge.h"
#include "engine/platform/Consent.h"
#include "save/UserData.h"
#include "save/shop/Ad.h"
#include "session/ServiceState.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(OptionTermsPopup, BASE(PopupBase), FIELD(PrivacyOption), OPERATION(OnClick_Terms),
          OPERATION(OnClick_PrivacyPolicy), OPERATION(OnClick_TransactionLaw), OPERATION(OnClick_RightsNotation),
          OPERATION(OnClick_PrivacyOption));

namespace {

void ShowPage(const Text& url, const char* title) { WebViewDialog::Show(url, LocalizeManager::GetWording(title)); }

void LogConsent(bool hasShown) {
    constexpr int32_t FromMenu = 99;
    // A form that wasn't shown leaves no entry in the log.
    if (!hasShown) return;
    const Ref<ActionLogManager> log = ActionLogManager::Instance();
    // The ID is updated first, so that the entry below carries the present one.
    log->UpdateAdMediaID();
    ActionLog::Send_admob_dialog({.media_id = log->mediaid, .type = FromMenu});
}

} // namespace

Task<> OptionTermsPopup::Show(PopupManager::CloseType closeType) {
    co_await PopupManager::Instance()->ShowAndWait<OptionTermsPopup>(closeType, [](const Ref<OptionTermsPopup>&) {});
}

void OptionTermsPopup::OnEnable() {
    PopupBase::OnEnable();
    // The hook can be empty, and OnClick_PrivacyOption calls it without a test, so the button
    // mustn't show without it. The form and the player's need to agree are the other two
    // conditions.
    PrivacyOption->SetActive(UiHooks::ShowAdConsent && Consent::Get().HasForm &&
                             Data::UserData::Instance()->mAd->IsNeedAgreementGDPR());
}

void OptionTermsPopup::OnClick_Terms() { ShowPage(Define::Common::TermOfServiceURL(1), "OPTIONTERMS_SERVICE"); }
void OptionTermsPopup::OnClick_PrivacyPolicy() {
    ShowPage(Define::Common::PrivacyPolicyURL(1), "OPTIONTERMS_PRIVACYPOLICY");
}
void OptionTermsPopup::OnClick_TransactionLaw() { ShowPage(Define::Common::SCT_URL_JP(), "OPTIONTERMS_LEGAL"); }
void OptionTermsPopup::OnClick_RightsNotation() {
    ShowPage(Define::Common::RightsNotationURL(1), "OPTIONTERMS_RIGHTS");
}

void OptionTermsPopup::OnClick_PrivacyOption() {
    // Offline mode is tested before the connection. If the game is online but the device has no
    // connection, the press does nothing.
    if (GetService().OfflineMode) {
        // OnClose is cleared, so that a caller who is waiting for this page doesn't open the next one while the game
        // restarts.
        OfflineWarningPopup::ShowAbove({this, [this] { OnClose = nullptr; }});
    } else if (ZUNBridge::IsInternetReachable()) {
        UiHooks::ShowAdConsent({this, LogConsent});
    }
}

/*
 * Compares the version of the terms stored with the player to the one in the settings manifest,
 * and stores the current number when the player agrees. Show takes no answer from the closed
 * dialog itself: it asks NeedToShow again, so the stored number is the only record of consent.
 */
#include "popups/player/SetUpTermsOfServicePopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(SetUpTermsOfServicePopup, BASE(PopupBase), OPERATION(OnClick_ShowTOS), OPERATION(OnClick_ShowPrivacy),
          OPERATION(OnClick_Agree));

namespace {

// Gives at least 1, also while there is no manifest or if it holds 0, so a player with a stored
// version of 0 has to be asked in either case.
int32_t CurrentVersion() {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    return settings ? std::max(settings->terms_of_service_version, 1) : 1;
}

} // namespace

bool SetUpTermsOfServicePopup::NeedToShow() {
    return Data::UserData::Instance()->mPlayer->mTermsOfServiceVersion < CurrentVersion();
}

Task<bool> SetUpTermsOfServicePopup::Show() {
    const auto fill = [](const Ref<SetUpTermsOfServicePopup>&) {};
    co_await PopupManager::Instance()->ShowAndWait<SetUpTermsOfServicePopup>(PopupManager::CloseType::Close, fill);
    co_return !NeedToShow();
}

void SetUpTermsOfServicePopup::OnClick_ShowTOS() {
    WebViewDialog::Show(Define::Common::TermOfServiceURL(1), LocalizeManager::GetWording("OPTIONTERMS_SERVICE"));
}

void SetUpTermsOfServicePopup::OnClick_ShowPrivacy() {
    WebViewDialog::Show(Define::Common::PrivacyPolicyURL(1), LocalizeManager::GetWording("OPTIONTERMS_PRIVACYPOLICY"));
}

void SetUpTermsOfServicePopup::OnClick_Agree() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Must be stored before Close, because Show compares the numbers once the dialog has closed.
    data->mPlayer->mTermsOfServiceVersion = CurrentVersion();
    data->SavePlayerData();
    Close();
}

/*
 * Edits one consent flag of the saved player through a toggle. OnEnable loads the flag into the
 * toggle, and later changes of the toggle rerun UpdateAgree, which compares the two. The agree
 * button starts Save, which writes the flag, saves the user data and updates the ads before it
 * tells the player and closes the popup.
 */
#include "popups/player/AgreementGDPRChangePopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(AgreementGDPRChangePopup, BASE(PopupBase), FIELD(Advertisement), FIELD(Agree), OPERATION(OnClick_Agree),
          OPERATION(OnClick_Summary), OPERATION(OnClick_AboutAds));

namespace {

constexpr auto Consent = Define::OtherFlag::Id::GDPR_Advertisement;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

} // namespace

void AgreementGDPRChangePopup::OnEnable() {
    PopupBase::OnEnable();
    Advertisement->OnChanged.Set(this, [this] { UpdateAgree(); });
    // Set quietly, so the handler above doesn't run; UpdateAgree is called by hand instead.
    Advertisement->SetCheckedQuietly(ThePlayer().OtherFlag.IsOn(Consent));
    UpdateAgree();
}

void AgreementGDPRChangePopup::UpdateAgree() {
    // With the flag stored as on, the button starts disabled, is enabled when the toggle is
    // cleared, and is disabled again when the toggle is set back.
    Agree->SetInteractable(Advertisement->IsChecked() != ThePlayer().OtherFlag.IsOn(Consent));
}

Routine AgreementGDPRChangePopup::Save() {
    // Has to come before the save, which would otherwise store the old choice.
    ThePlayer().OtherFlag.Set(Consent, Advertisement->IsChecked());
    UserDataManager::Instance()->Save();
    UiHooks::UpdateAds();
    const Text text = LocalizeManager::GetWording("LAW_GDPR_Optout_Success");
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "", text);
    Close();
}

void AgreementGDPRChangePopup::OnClick_Summary() {
    WebViewDialog::Show(ThePlayer().CountryIsJapanese() ? Define::Common::GDPR_INFO_JP()
                                                        : Define::Common::GDPR_INFO_EN());
}

void AgreementGDPRChangePopup::OnClick_AboutAds() {
    WebViewDialog::Show(ThePlayer().CountryIsJapanese() ? Define::Common::GDPR_AD_JP() : Define::Common::GDPR_AD_EN());
}

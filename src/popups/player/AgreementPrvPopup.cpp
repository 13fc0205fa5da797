/*
 * Keeps the agree button disabled until the player ticks the age toggle, and opens the terms and
 * the privacy policy in a web view. Each time it is enabled, the popup starts afresh, whatever was
 * ticked before. Cancel only shows a message and doesn't pass the call on to the base class.
 */
#include "popups/player/AgreementPrvPopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(AgreementPrvPopup, BASE(PopupBase), FIELD(Age), FIELD(AgreeButton), FIELD(BodyScroll),
          OPERATION(OnClick_Kiyaku), OPERATION(OnClick_Prv));

void AgreementPrvPopup::OnEnable() {
    PopupBase::OnEnable();
    Age->OnChanged.Set(this, [this](bool isChecked) { AgreeButton->SetInteractable(isChecked); });
    Age->SetCheckedQuietly(false);
    // The quiet change above doesn't run the handler, so the button has to be disabled separately.
    AgreeButton->SetInteractable(false);
    BodyScroll->SetVerticalPosition(1);
}

void AgreementPrvPopup::Cancel() {
    StartTask(this, CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {},
                                     LocalizeManager::GetWording("LAW_Description_Agreement_TOS_PRV")));
}

void AgreementPrvPopup::OnClick_Kiyaku() { WebViewDialog::Show(Define::Common::TermOfServiceURL(1)); }
void AgreementPrvPopup::OnClick_Prv() { WebViewDialog::Show(Define::Common::PrivacyPolicyURL(1)); }

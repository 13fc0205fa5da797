/*
 * Sets up the button under BtnLow for players who pay in yen: InitBtnLow wires it to open a web
 * page, and FinishBtnLow undoes that when the dialog closes.
 */
#include "core/define/Common.h"
#include "engine/ui/Button.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/dialogs/WebViewDialog.h"

bool PopupBase::CanShowBtnLow() {
    return UiHooks::IsJapaneseYenPayment() ||
           Data::UserData::Instance()->mActionLogSaves->m_Store_CurrencyCode_Google == "JPY";
}

void PopupBase::InitBtnLow() {
    // FinishBtnLow uses BtnLow unchecked, which works because it is only appended to OnClose after
    // this check.
    if (!BtnLow || !CanShowBtnLow()) return;
    BtnLow->SetActive(isShowBtnLow);
    if (const Ref<Button> button = BtnLow->GetComponent<Button>(Search::Below, true))
        button->OnClick.Set(this, [this] { OnClick_SCTBtn(); });
    OnClose.AppendOnce(this, &PopupBase::FinishBtnLow);
}

void PopupBase::FinishBtnLow() {
    BtnLow->SetActive(false);
    if (const Ref<Button> button = BtnLow->GetComponent<Button>(Search::Below, true)) button->OnClick.RemoveListeners();
}

void PopupBase::OnClick_SCTBtn() { WebViewDialog::Show(Define::Common::SCTLawURL()); }

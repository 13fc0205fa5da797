/*
 * Shows BtnLow to players whose stored currency code is JPY and opens a web page when it is
 * clicked. InitBtnLow and FinishBtnLow are a pair: the first shows the button and sets its
 * handler, the second hides it and removes the listeners.
 */
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Button.h"
#include "save/ActiionLogSaves.h"
#include "save/UserData.h"
#include "ui/PopupBase.h"

bool PopupBase::CanShowBtnLow() {
    return Data::UserData::Instance()->mActionLogSaves->m_Store_CurrencyCode_Google == "JPY";
}

void PopupBase::InitBtnLow() {
    if (!BtnLow || !CanShowBtnLow()) return;
    BtnLow->SetActive(true);
    BtnLow->GetComponent<Button>(Search::Below, true)->OnClick.Set(this, [this] { OnClick_SCTBtn(); });
}

void PopupBase::FinishBtnLow() {
    // The currency isn't checked here, so the button is also cleared if the code has changed since
    // InitBtnLow.
    if (!BtnLow) return;
    BtnLow->SetActive(false);
    BtnLow->GetComponent<Button>(Search::Below, true)->OnClick.RemoveListeners();
}

void PopupBase::OnClick_SCTBtn() {
    const bool isJapanese = LocalizeManager::Language() == LANGUAGE::JAPANESE;
    Desktop::Get().Browse(isJapanese ? Define::Common::SCT_URL_JP() : Define::Common::SCT_URL_EN());
}

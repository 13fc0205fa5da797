/*
 * Shows a failed purchase with buttons that fit the case, and returns whether to try again.
 * InitPopup selects the buttons and texts; only OnClick_Retry sets m_TriesAgain, which Show reads
 * after closing.
 */
#include "popups/shop/PurchaseErrorPopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PurchaseErrorPopup, BASE(PopupBase), FIELD_AS(mTitle, "Title"), FIELD_AS(mErrorCode, "ErrorCode"),
          FIELD_AS(mMessage, "Message"), FIELD_AS(mBtnClose, "Close"), FIELD_AS(mBtnRetry, "Retry"),
          FIELD_AS(mBtnCancel, "Cancel"), OPERATION(OnClick_Retry));

Task<bool> PurchaseErrorPopup::Show(ButtonType buttons, Case error) {
    const auto fill = [=](const Ref<PurchaseErrorPopup>& popup) { popup->InitPopup(buttons, error); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<PurchaseErrorPopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_TriesAgain;
}

Task<> PurchaseErrorPopup::TellOver() {
    // The code of -1 hides the code label, since the end of a sale has none.
    co_await Show(ButtonType::CLOSE, {-1, "PURCHASE_TIMEOVER", "PURCHASE_ERROR_MSG23"});
}

void PurchaseErrorPopup::InitPopup(ButtonType buttons, const Case& error) {
    m_TriesAgain = false;
    // Exactly one of Close and Retry is active, and Cancel only accompanies Retry. PushBackKey
    // relies on these states.
    mBtnClose->SetActive(buttons == ButtonType::CLOSE);
    mBtnRetry->SetActive(buttons != ButtonType::CLOSE);
    mBtnCancel->SetActive(buttons == ButtonType::RETRY_CANCEL);
    mErrorCode->GetSceneObject()->SetActive(error.Code != -1);
    mErrorCode->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("SYSTEM_ERRORCODE_FORMAT2"), error.Code));
    // Looks at the first character, so Title may be empty but must not be null.
    mTitle->SetText(LocalizeManager::GetWording(*error.Title ? error.Title : "PURCHASE_ERROR_TITLE"));
    mMessage->SetText(LocalizeManager::GetWording(error.Message));
}

// Closes the dialog if it can be closed, and tries again otherwise.
void PurchaseErrorPopup::PushBackKey() {
    // With RETRY alone, neither button is active, and so the back key tries again.
    if (mBtnClose->IsActive() || mBtnCancel->IsActive()) Close();
    else OnClick_Retry();
}

void PurchaseErrorPopup::OnClick_Retry() {
    m_TriesAgain = true;
    Close();
}

/*
 * Shows two codes in labels and copies one to the clipboard when its button is pressed. The labels
 * are the only place where the popup keeps the codes: Show writes them and the copy buttons read
 * them back. Their text must therefore stay the bare code, without a caption.
 */
#include "popups/player/DataTransferOutputPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(DataTransferOutputPopup, BASE(PopupBase), FIELD(SupportId), FIELD(PassCode), OPERATION(OnClick_CopySupportId),
          OPERATION(OnClick_CopyPassCode));

namespace {

void Copy(const Text& code, const char* wording) {
    Desktop::Get().SetClipboard(code.View());
    // Nothing waits for this message, so the click handler returns at once.
    StartProcessTask(CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {},
                                      LocalizeManager::GetWording(wording), PopupManager::CloseType::Hide));
}

} // namespace

Task<> DataTransferOutputPopup::Show(Text supportId, Text passCode) {
    const auto fill = [=](const Ref<DataTransferOutputPopup>& popup) {
        popup->SupportId->SetText(supportId);
        popup->PassCode->SetText(passCode);
    };
    co_await PopupManager::Instance()->ShowAndWait<DataTransferOutputPopup>(PopupManager::CloseType::Close, fill);
}

void DataTransferOutputPopup::OnClick_CopySupportId() { Copy(SupportId->GetText(), "COMMON_ID_COPIED2"); }
void DataTransferOutputPopup::OnClick_CopyPassCode() { Copy(PassCode->GetText(), "MIGRATE_CODE_COPIED"); }

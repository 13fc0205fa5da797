/*
 * Fills the label with the player's support id whenever the dialog is enabled, so the text is up
 * to date on each showing. The copy button takes the id from the label, so the clipboard gets
 * exactly what is displayed.
 */
#include "popups/player/SupportIDPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(SupportIDPopup, BASE(PopupBase), FIELD(SupportID), OPERATION(OnClick_Copy));

Task<> SupportIDPopup::Show(PopupManager::CloseType closeType) {
    co_await PopupManager::Instance()->ShowAndWait<SupportIDPopup>(closeType, [](const Ref<SupportIDPopup>&) {});
}

void SupportIDPopup::OnEnable() {
    PopupBase::OnEnable();
    SupportID->SetText(Data::UserData::Instance()->mPlayer->SupportID);
}

void SupportIDPopup::OnClick_Copy() {
    Desktop::Get().SetClipboard(SupportID->GetText().View());
    // The id is already on the clipboard when this notice opens, so its answer isn't needed.
    StartTask(this, CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {},
                                     LocalizeManager::GetWording("COMMON_ID_COPIED2"), PopupManager::CloseType::Hide));
}

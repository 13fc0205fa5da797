#include "popups/player/SupportIDPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(SupportIDPopup, BASE(PopupBase), FIELD(SupportID), OPERATION(OnClick_Copy));

void SupportIDPopup::OnEnable() {
    PopupBase::OnEnable();
    SupportID->SetText(Data::UserData::Instance()->mPlayer->SupportID);
}

void SupportIDPopup::OnClick_Copy() {
    Desktop::Get().SetClipboard(SupportID->GetText().View());
    const auto fill = [](const Ref<CommonPopup>& popup) {
        popup->InitPopup(CommonPopup::ButtonType::Ok, "", LocalizeManager::GetWording("COMMON_ID_COPIED2"));
    };
    PopupManager::Instance()->Show<CommonPopup>("CommonPopupMini", PopupManager::CloseType::Hide, {this, fill});
}

/*
 * Opens a popup that explains one medal, and fills it with the medal's name, description and icon;
 * the task of Show lasts until the popup is closed.
 */
#include "popups/player/MedalDescriptionPopup.h"

#include "assets/LocalizeManager.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(MedalDescriptionPopup, BASE(PopupBase), FIELD(MedalIcon), FIELD(MedalName), FIELD(MedalDetail));

Task<> MedalDescriptionPopup::Show(int32_t medal) {
    const auto fill = [medal](const Ref<MedalDescriptionPopup>& popup) { popup->InitPopup(medal); };
    co_await PopupManager::Instance()->ShowAndWait<MedalDescriptionPopup>(PopupManager::CloseType::Back, fill);
}

void MedalDescriptionPopup::InitPopup(int32_t medal) {
    MedalName->SetText(ItemHelper::GetName(medal));
    // The number is padded to three digits, so medal 7 uses the key MEDAL_DESCRIPTION_007.
    MedalDetail->SetText(LocalizeManager::GetWording(Format("MEDAL_DESCRIPTION_{0:D3}", medal)));
    // The icon comes through a callback, so the image stays off until its sprite is set.
    MedalIcon->SetEnabled(false);
    const auto show = [this](const Shared<Sprite>& icon) {
        MedalIcon->SetSprite(icon);
        MedalIcon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(medal, {this, show});
}

/*
 * Asks the player to confirm a purchase and returns the answer; the price is neither checked nor
 * paid here, which is left to the caller. The button sets m_IsWanted before it closes the dialog,
 * and Show reads it afterwards.
 */
#include "popups/island/ObjectBuyPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(ObjectBuyPopup, BASE(PopupBase), FIELD(ImageItem), FIELD(Jewel), FIELD(DescribeText), FIELD(Price),
          OPERATION(OnClick_Buy));

Task<bool> ObjectBuyPopup::Show(Shared<Design> design) {
    // Captures the shared pointer by value, so the design lives until the dialog is filled.
    const auto fill = [design](const Ref<ObjectBuyPopup>& popup) { popup->InitPopup(*design); };
    const Ref<ObjectBuyPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<ObjectBuyPopup>(PopupManager::CloseType::Close, fill);
    co_return closed && closed->m_IsWanted;
}

void ObjectBuyPopup::InitPopup(const Design& design) {
    m_IsWanted = false;
    const auto load = [](const Ref<Image>& place, int32_t item) {
        // The icon may arrive later, so the callback holds the image and nothing of the design.
        ItemHelper::GetIconSprite(item, {place, [place](const Shared<Sprite>& icon) { place->SetSprite(icon); }});
    };
    load(ImageItem, design.id);
    // The cost type is itself an item id, so the currency's icon loads like that of the design.
    load(Jewel, design.costtype);
    DescribeText->SetText(design.LocalizedName());
    Price->SetText(Format("{0}", design.cost));
    InitBtnLow();
}

void ObjectBuyPopup::OnClick_Buy() {
    m_IsWanted = true;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018, {.Port = Define::Common::Port::SE3});
    Close();
}

/*
 * Shows a building's name and picture, and resumes the caller after closing; without a picture
 * URL, the picture is derived from the item.
 */
#include "popups/shop/SaleBuildingDetailsPopup.h"

#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/shop/SalePicture.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(SaleBuildingDetailsPopup, BASE(PopupBase), FIELD(BuildingName), FIELD(BuildingImage));

Task<> SaleBuildingDetailsPopup::Show(ShopItemDatas::Item building, Text picture) {
    // Capturing by reference works because the parameters live in the coroutine's frame, which
    // lasts until the popup has closed.
    const auto fill = [&](const Ref<SaleBuildingDetailsPopup>& popup) {
        popup->BuildingName->SetText(ItemHelper::GetName(building.itemid));
        if (picture.IsEmpty()) SalePicture::Show(popup->BuildingImage, building);
        else SalePicture::Show(popup->BuildingImage, picture);
    };
    co_await PopupManager::Instance()->ShowAndWait<SaleBuildingDetailsPopup>(PopupManager::CloseType::Back, fill);
}

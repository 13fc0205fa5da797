#pragma once

#include "design/shop/ShopItemDatas.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Shows a large picture of a building that is for sale, with its name.
class SaleBuildingDetailsPopup : public PopupBase {
public:
    static Task<> Show(ShopItemDatas::Item building, Text picture); // the picture's URL, or empty

private:
    Ref<Label> BuildingName;
    Ref<Image> BuildingImage;
    DESCRIBED(SaleBuildingDetailsPopup);
};

#pragma once

#include "design/shop/ShopItemDatas.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A building that is for sale, large and with its name.
class SaleBuildingDetailsPopup : public PopupBase {
public:
    static Task<> Show(ShopItemDatas::Item building, Text picture); // on the web, or empty

private:
    Ref<Label> BuildingName;
    Ref<Image> BuildingImage;
    DESCRIBED(SaleBuildingDetailsPopup);
};

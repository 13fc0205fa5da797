#pragma once

#include "design/island/IslandSelectBuildingData.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Asks whether to buy a design that the player can afford.
class ObjectBuyPopup : public PopupBase {
public:
    using Design = IslandSelectBuildingData::IslandSelectBuildingInfo;

    static Task<bool> Show(Shared<Design> design);

private:
    void InitPopup(const Design& design);
    void OnClick_Buy();

    Ref<Image> ImageItem, Jewel;
    Ref<Label> DescribeText, Price;
    bool m_IsWanted = false;
    DESCRIBED(ObjectBuyPopup);
};

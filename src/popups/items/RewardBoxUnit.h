#pragma once

#include "design/shop/ShopItemDatas.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A box that fills up with each won stage, and whose contents the player can buy.
class RewardBoxUnit : public Component {
public:
    void Init(const ShopItemDatas::BoxData& size, int32_t item, int32_t num);
    // Shows the box as it was before the stage, and lets the new contents fly in.
    Task<> OpenBox(Shared<ShopItemDatas::BoxData> size, int32_t item, int32_t num, int32_t added);

private:
    Task<> FlyIn(int32_t icon);
    void ShowSteps(const ShopItemDatas::BoxData& size, int32_t num) const;

    List<Ref<SceneObject>> Steps; // shown if the box has any contents, enough to buy, and if it is full
    Ref<Label> TotalNum, AddNum;
    Ref<Image> Icon;
    int32_t m_Arrived = 0;
    DESCRIBED(RewardBoxUnit);
};

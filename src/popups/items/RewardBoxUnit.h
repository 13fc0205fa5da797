#pragma once

#include "design/shop/ShopItemDatas.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A box that stages fill for the player, who can buy what is in it.
class RewardBoxUnit : public Component {
public:
    void Init(const ShopItemDatas::BoxData& size, int32_t item, int32_t num);
    // It pops up as it was before the stage, and what that has brought flies in.
    Task<> OpenBox(Shared<ShopItemDatas::BoxData> size, int32_t item, int32_t num, int32_t added);

private:
    Task<> FlyIn(int32_t icon);
    void ShowSteps(const ShopItemDatas::BoxData& size, int32_t num) const;

    List<Ref<SceneObject>> Steps; // with something in it, with enough, and full
    Ref<Label> TotalNum, AddNum;
    Ref<Image> Icon;
    int32_t m_Arrived = 0;
    DESCRIBED(RewardBoxUnit);
};

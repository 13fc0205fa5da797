#pragma once

#include "core/Prelude.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// One of the things that a product contains, and how many there are. Clothes and companions open their preview.
class SaleThing : public Component {
public:
    void Show(const Shared<ShopItemDatas::Item>& item, const Text& picture = ""); // nothing for none

private:
    Ref<Image> Icon, Mark;
    Ref<Label> Number;
    Ref<SceneObject> Amount, Jewel; // the tag with the number, and its sign for jewels
    DESCRIBED(SaleThing);
};

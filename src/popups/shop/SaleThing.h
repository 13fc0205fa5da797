#pragma once

#include "core/Prelude.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// An item of a sale, with its quantity. A tap on clothes or companions opens a preview.
class SaleThing : public Component {
public:
    void Show(const Shared<ShopItemDatas::Item>& item, const Text& picture = ""); // null hides it

private:
    Ref<Image> Icon, Mark;
    Ref<Label> Number;
    Ref<SceneObject> Amount, Jewel; // the quantity's tag, and the jewel sign on it
    DESCRIBED(SaleThing);
};

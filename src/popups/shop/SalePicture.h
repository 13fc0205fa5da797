#pragma once

#include "design/shop/ShopItemDatas.h"

namespace engine {
class Image;
}

// Shows the pictures of sales. Each picture is scaled to fit its parent, and stands on its lower edge.
namespace SalePicture {

using Item = ShopItemDatas::Item;

// The address is a URL, or the name of a sprite in the market's atlas.
void Show(const Ref<engine::Image>& image, const Text& address);
void Show(const Ref<engine::Image>& image, const Item& item);
bool IsJewel(const Item& item);
// Returns the quantity with "times" before it, which jewels go without, or the duration. Returns an empty text for
// unique items.
Text CountOf(const Item& item, const char* times);
// Shows a mark for clothes, companions and buildings, since their pictures don't tell what they are.
void ShowMark(const Ref<engine::Image>& mark, const Item* item);

// Returns the ids for a preview: clothes by item id, companions as 200000 plus their id. All other items are left out.
List<int32_t> PreviewOf(const List<Shared<Item>>& items);

} // namespace SalePicture

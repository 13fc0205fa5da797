#pragma once

#include "design/shop/ShopItemDatas.h"

namespace engine {
class Image;
}

// The pictures of what is sold. Each fills the room of its parent as far as its shape lets it, and stands on the
// ground.
namespace SalePicture {

using Item = ShopItemDatas::Item;

// By the name that the server gives: an address on the web, or one of the market's drawings.
void Show(const Ref<engine::Image>& image, const Text& address);
void Show(const Ref<engine::Image>& image, const Item& item);
bool IsJewel(const Item& item);
// How many there are, after a sign unless they are jewels, or how long it lasts. Empty for what nobody has twice.
Text CountOf(const Item& item, const char* times);
// Which kind of thing it is, where the picture alone doesn't tell: clothes, a companion or a building.
void ShowMark(const Ref<engine::Image>& mark, const Item* item);

// For a preview: clothes by their ids, companions as 200000 and theirs. Empty for what can't be looked at.
List<int32_t> PreviewOf(const List<Shared<Item>>& items);

} // namespace SalePicture

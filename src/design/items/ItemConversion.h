#pragma once

#include "design/items/ConversionItemData.h"

namespace ItemHelper {

// Returns what the player gets instead of a companion, creature, building of the heroine's home or piece of clothing
// that they already own. Returns null for all other items.
Shared<ConversionItemData::ConversionItemInfo> GetConversionItemInfo(int32_t itemId);

struct Conversion {
    bool IsConverted = false;
    ItemNum Item; // the first of the items that replace it, or the original one
};
Conversion GetConversionItem(int32_t itemId, int32_t itemNum);
// Returns what the player really gets: the item itself, or the items into which it is converted.
List<ItemNum> GetConversionItems(int32_t itemId, int32_t itemNum);

} // namespace ItemHelper

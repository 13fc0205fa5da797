#pragma once

#include "design/items/ConversionItemData.h"

namespace ItemHelper {

// What a companion, creature, building or piece of clothing turns into that the player has already; none for all else.
Shared<ConversionItemData::ConversionItemInfo> GetConversionItemInfo(int32_t itemId);

struct Conversion {
    bool IsConverted = false;
    ItemNum Item; // the given one, if it is not converted
};
Conversion GetConversionItem(int32_t itemId, int32_t itemNum);
// What the player gets for it: the item itself, or all that it turns into.
List<ItemNum> GetConversionItems(int32_t itemId, int32_t itemNum);

} // namespace ItemHelper

/*
 * Indexes the conversion rows by id and reads the items of a row by position. Initialize must run
 * after infolist is filled and before either lookup, because both look only in the dictionary.
 */
#include "design/items/ConversionItemData.h"

#include "engine/files/Log.h"
#include "engine/text/Format.h"

DESCRIBE(ConversionItemData::ConversionItemInfo, FIELD(id), FIELD(item1_id), FIELD(item1_num), FIELD(item2_id),
         FIELD(item2_num), FIELD(item3_id), FIELD(item3_num), FIELD(item4_id), FIELD(item4_num), FIELD(item5_id),
         FIELD(item5_num));
DESCRIBE(ConversionItemData, FIELD(version), FIELD(infolist));

ItemHelper::ItemNum ConversionItemData::ConversionItemInfo::GetItemData(int32_t index) const {
    const ItemHelper::ItemNum slots[] = {{item1_id, item1_num},
                                         {item2_id, item2_num},
                                         {item3_id, item3_num},
                                         {item4_id, item4_num},
                                         {item5_id, item5_num}};
    // The bounds are tested before the slot is read, so an index of -1 or 5 gives {-1, -1} just as
    // a slot with id 0 does.
    const bool isFilled = index >= 0 && index < static_cast<int32_t>(std::size(slots)) && slots[index].Id >= 1;
    return isFilled ? slots[index] : ItemHelper::ItemNum{-1, -1};
}

void ConversionItemData::Initialize() {
    // Clearing first lets Initialize run again without reporting the rows of the previous run as
    // duplicates.
    ConversionItemInfoDict.Clear();
    for (const Shared<ConversionItemInfo>& info : infolist) {
        if (!ConversionItemInfoDict.TryAdd(info->id, info))
            Log::Warning(Format("Conversion {0} has more than one row; the first counts.", info->id));
    }
}

Shared<ConversionItemData::ConversionItemInfo> ConversionItemData::GetConversionItemInfoFromDictWithId(
    int32_t id) const {
    return ConversionItemInfoDict.Get(id);
}

int32_t ConversionItemData::GetConversionItemId(int32_t id) const {
    return ConversionItemInfoDict.Contains(id) ? id : -1;
}

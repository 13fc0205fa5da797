#pragma once

#include "design/DesignTable.h"
#include "design/items/ItemHelper.h"

// The items that players get instead of something that they already own.
struct ConversionItemData : DesignTable<ConversionItemData> {
    struct ConversionItemInfo {
        int32_t id = 0; // used in the tables of companions, creatures, buildings and clothes
        // Up to five items. An id below 1 means none.
        int32_t item1_id = 0, item1_num = 0;
        int32_t item2_id = 0, item2_num = 0;
        int32_t item3_id = 0, item3_num = 0;
        int32_t item4_id = 0, item4_num = 0;
        int32_t item5_id = 0, item5_num = 0;

        // Returns an item by its index from 0. Returns {-1, -1} if there is none.
        ItemHelper::ItemNum GetItemData(int32_t index) const;
        DESCRIBED(ConversionItemInfo);
    };

    int32_t version = 0;
    List<Shared<ConversionItemInfo>> infolist;
    // By id. Made by Initialize.
    Dict<int32_t, Shared<ConversionItemInfo>> ConversionItemInfoDict =
        Dict<int32_t, Shared<ConversionItemInfo>>::Empty();

    void Initialize();
    Shared<ConversionItemInfo> GetConversionItemInfoFromDictWithId(int32_t id) const;
    int32_t GetConversionItemId(int32_t id) const; // returns the same id, or -1 if it is unknown
    DESCRIBED(ConversionItemData);
};

#pragma once

#include "design/DesignTable.h"
#include "design/items/ItemHelper.h"

// What players get in place of something that they have already.
struct ConversionItemData : DesignTable<ConversionItemData> {
    struct ConversionItemInfo {
        int32_t id = 0; // companions, creatures, buildings and clothes name it
        // Slots without an item have an id below 1.
        int32_t item1_id = 0, item1_num = 0;
        int32_t item2_id = 0, item2_num = 0;
        int32_t item3_id = 0, item3_num = 0;
        int32_t item4_id = 0, item4_num = 0;
        int32_t item5_id = 0, item5_num = 0;

        // Slots count from 0. -1 and -1 for one without an item.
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
    int32_t GetConversionItemId(int32_t id) const; // the same id, or -1 when it is unknown
    DESCRIBED(ConversionItemData);
};

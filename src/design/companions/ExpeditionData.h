#pragma once

#include "design/DesignTable.h"

// The rewards of the companions' expeditions. They are drawn from limited stocks, which are kept in the companions'
// section of the save. Not used.
struct ExpeditionData : DesignTable<ExpeditionData> {
    struct NormalReward {
        int32_t id = 0;
        int32_t itemid = 0;
        int32_t itemamount = 0;
        int32_t iteminventorynum = 0; // number in a full stock
        DESCRIBED(NormalReward);
    };

    struct PointItem {
        int32_t id = 0;
        int32_t rarity = 0;
        int32_t iconid = 0;
        int32_t point = 0;
        int32_t inventorynum = 0; // number in a full stock
        Text name;
        DESCRIBED(PointItem);
    };

    struct PointItemInventory {
        int32_t amount = 0;
        int32_t inventorynum = 0;
        DESCRIBED(PointItemInventory);
    };

    int32_t version = 0;
    List<Shared<NormalReward>> normalrewardlist;
    List<Shared<PointItem>> pointitemlist;
    List<Shared<PointItemInventory>> pointiteminventorylist;

    void Initialize() {}
    DESCRIBED(ExpeditionData);
};

#pragma once

#include "design/DesignTable.h"

// The presents that the player gets at steps of the island.
struct IslandRewardData : DesignTable<IslandRewardData> {
    struct ItemData {
        int32_t itemid = 0;
        int32_t itemnum = 0;
        DESCRIBED(ItemData);
    };

    struct RewardData {
        int32_t id = 0; // the parameter of the step's event
        Text progresstextkey;
        List<Shared<ItemData>> itemlist;

        Text LocalizeProgressText() const;
        DESCRIBED(RewardData);
    };

    int32_t version = 0;
    List<Shared<RewardData>> rewardlist = List<Shared<RewardData>>::Empty();

    Shared<RewardData> GetRewardData(int32_t id) const;
    DESCRIBED(IslandRewardData);
};

/*
 * Holds, for each reward id, a list of items from which one is drawn by weight. The rows are in
 * rewardlist, and Initialize builds the dictionary that the draw uses.
 */
#pragma once

#include "design/DesignTable.h"

// The rewards of IslandTapEventData.
struct IslandTapEventRewardData : DesignTable<IslandTapEventRewardData> {
    struct ItemData {
        int32_t itemid = 0;
        int32_t itemnum = 0;
        // With weights 1 and 3, the second item comes up three times in four on average.
        int32_t itemratio = 0; // weight in the draw
        int32_t itemrare = 0;
        DESCRIBED(ItemData);
    };

    struct RewardData {
        int32_t id = 0;
        List<Shared<ItemData>> itemlist;
        DESCRIBED(RewardData);
    };

    int32_t version = 0;
    List<Shared<RewardData>> rewardlist = List<Shared<RewardData>>::Empty();
    Dict<int32_t, Shared<RewardData>> TapEventRewardDic = Dict<int32_t, Shared<RewardData>>::Empty(); // by id

    void Initialize();
    Shared<RewardData> GetTapEventReward(int32_t id) const { return TapEventRewardDic.Get(id); }
    // Searches rewardlist and so doesn't need Initialize, unlike GetTapEventReward.
    Shared<RewardData> GetRewardData(int32_t id) const;
    Shared<ItemData> GetRewarItem(int32_t id) const; // draws an item by weight
    DESCRIBED(IslandTapEventRewardData);
};

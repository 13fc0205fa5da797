#pragma once

#include "design/DesignTable.h"

// Groups of rewards for the bonus of a stage. The reward is drawn from a group by weight.
struct PuzzleRewardLotteryData : DesignTable<PuzzleRewardLotteryData> {
    struct ItemRewardGroupData {
        int32_t groupid = 0;
        Text groupname; // not used
        int32_t itemid = 0;
        int32_t itemnum = 0;
        int32_t probability = 0;
        DESCRIBED(ItemRewardGroupData);
    };
    struct MewkinRewardGroupData {
        ENUM(Type, int32_t, Mewkin, EnvironmentBiology);

        int32_t groupid = 0;
        Text groupname;   // not used
        int32_t id = 0;   // id of the companion or creature; 0 or less for no reward
        int32_t type = 0; // a Type
        int32_t probability = 0;
        Text releaseprogressid; // the step of the island's progress that unlocks the row
        DESCRIBED(MewkinRewardGroupData);
    };

    int32_t version = 0;
    List<Shared<ItemRewardGroupData>> itemdatalist;
    List<Shared<MewkinRewardGroupData>> mewkindatalist;

    // By group; made by Initialize.
    Dict<int32_t, List<Shared<MewkinRewardGroupData>>> MewkinRewardGroupDict =
        Dict<int32_t, List<Shared<MewkinRewardGroupData>>>::Empty();
    Dict<int32_t, List<Shared<ItemRewardGroupData>>> ItemRewardGroupDict =
        Dict<int32_t, List<Shared<ItemRewardGroupData>>>::Empty();

    void Initialize();
    // Returns null if the group has no rows.
    List<Shared<MewkinRewardGroupData>> GetMewkinRewardGroupList(int32_t groupId) const {
        return MewkinRewardGroupDict.Get(groupId);
    }
    List<Shared<ItemRewardGroupData>> GetItemRewardGroupList(int32_t groupId) const {
        return ItemRewardGroupDict.Get(groupId);
    }
    DESCRIBED(PuzzleRewardLotteryData);
};

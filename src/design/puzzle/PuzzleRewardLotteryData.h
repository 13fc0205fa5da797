#pragma once

#include "design/DesignTable.h"

// The groups of rewards from which a stage's bonus is drawn, each row as often as its probability is high.
struct PuzzleRewardLotteryData : DesignTable<PuzzleRewardLotteryData> {
    struct ItemRewardGroupData {
        int32_t groupid = 0;
        Text groupname;
        int32_t itemid = 0;
        int32_t itemnum = 0;
        int32_t probability = 0;
        DESCRIBED(ItemRewardGroupData);
    };
    struct MewkinRewardGroupData {
        ENUM(Type, int32_t, Mewkin, EnvironmentBiology);

        int32_t groupid = 0;
        Text groupname;
        int32_t id = 0;   // of the companion or creature; 0 or less for a blank
        int32_t type = 0; // a Type
        int32_t probability = 0;
        Text releaseprogressid; // the step of the island's progress that releases the row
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
    // Absent for a group without rows.
    List<Shared<MewkinRewardGroupData>> GetMewkinRewardGroupList(int32_t groupId) const {
        return MewkinRewardGroupDict.Get(groupId);
    }
    List<Shared<ItemRewardGroupData>> GetItemRewardGroupList(int32_t groupId) const {
        return ItemRewardGroupDict.Get(groupId);
    }
    DESCRIBED(PuzzleRewardLotteryData);
};

#pragma once

#include "design/DesignTable.h"

// The groups of rewards for the ranks of the master quest.
struct MasterQuestRankingRewardData : DesignTable<MasterQuestRankingRewardData> {
    struct Data {
        int32_t rankstartid = 0;
        int32_t rankendid = 0; // inclusive
        int32_t rewardgroupid = 0;
        DESCRIBED(Data);
    };
    struct RewardData {
        int32_t rewardid = 0;
        List<Shared<Data>> datalist;
        DESCRIBED(RewardData);
    };

    int32_t version = 0;
    List<Shared<RewardData>> datalist;
    // The first entry for each id. Made by Initialize.
    Dict<int32_t, Shared<RewardData>> DataDict = Dict<int32_t, Shared<RewardData>>::Empty();

    void Initialize();
    Shared<RewardData> GetDataFromDict(int32_t rewardId) const { return DataDict.Get(rewardId); }
    DESCRIBED(MasterQuestRankingRewardData);
};

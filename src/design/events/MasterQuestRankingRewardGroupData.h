#pragma once

#include "design/DesignTable.h"

// The items in the groups of rewards for the master quest's ranking.
struct MasterQuestRankingRewardGroupData : DesignTable<MasterQuestRankingRewardGroupData> {
    struct ItemData {
        int32_t itemid = 0;
        int32_t num = 0;
        DESCRIBED(ItemData);
    };
    struct Data {
        int32_t groupid = 0;
        List<Shared<ItemData>> itemlist;
        DESCRIBED(Data);
    };

    int32_t version = 0;
    List<Shared<Data>> datalist;
    // The first entry for each id. Made by Initialize.
    Dict<int32_t, Shared<Data>> DataDict = Dict<int32_t, Shared<Data>>::Empty();

    void Initialize();
    Shared<Data> GetDataFromDict(int32_t groupid) const { return DataDict.Get(groupid); }
    DESCRIBED(MasterQuestRankingRewardGroupData);
};

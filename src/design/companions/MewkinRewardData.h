#pragma once

#include "design/DesignTable.h"

// The rewards for filling the companions' picture book.
struct MewkinRewardData : DesignTable<MewkinRewardData> {
    struct RewardInfo {
        int32_t clearnum = 0; // required number of companions and creatures
        int32_t groupid = 0;
        DESCRIBED(RewardInfo);
    };

    struct RewardGroupInfo {
        int32_t groupid = 0;
        int32_t itemid = 0;
        int32_t num = 0;
        DESCRIBED(RewardGroupInfo);
    };

    int32_t version = 0;
    List<Shared<RewardInfo>> rewardlist;
    List<Shared<RewardGroupInfo>> rewardgroupinfolist; // each row is one item
    Dict<int32_t, List<Shared<RewardGroupInfo>>> RewardGroupInfoDict =
        Dict<int32_t, List<Shared<RewardGroupInfo>>>::Empty(); // by group; made by Initialize

    void Initialize();
    List<Shared<RewardGroupInfo>> GetRewardGroupInfoListFromGroupId(int32_t groupId) const {
        return RewardGroupInfoDict.Get(groupId);
    }
    DESCRIBED(MewkinRewardData);
};

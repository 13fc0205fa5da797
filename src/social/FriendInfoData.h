#pragma once

#include "server/records/FriendRecords.h"

// The data of another player.
struct FriendInfoData {
    Text Name = "";
    int32_t StageID = 0;   // display number of the latest stage that they have cleared
    int32_t LastLogin = 0; // Unix seconds
    int32_t AppVersion = 0;
    int32_t MasterRankingRibbonID = 0; // item id, or 0 for none
    int64_t MasterRankingRibbonLimitedAt = 0;
    bool IsFriend = false; // false for players known from a contest or a search
    int32_t RirePower = 0;
    List<tavro_App_API::HonorReward> HonerRewardList;
    int32_t MemoryCrystalShard = 0;

    // Takes over the data of a response. Missing values, and numbers that are lower than the known ones, are ignored.
    void Merge(const FriendInfoData& answer);
};

#pragma once

#include "server/records/FriendRecords.h"

// What the game knows of another player.
struct FriendInfoData {
    Text Name = "";
    int32_t StageID = 0;   // the display number of the latest stage cleared
    int32_t LastLogin = 0; // Unix seconds
    int32_t AppVersion = 0;
    int32_t MasterRankingRibbonID = 0; // an item, 0 for none
    int64_t MasterRankingRibbonLimitedAt = 0;
    bool IsFriend = false; // else known from a contest or a search
    int32_t RirePower = 0;
    List<tavro_App_API::HonorReward> HonerRewardList;
    int32_t MemoryCrystalShard = 0;

    // Takes over what an answer tells. Its gaps and older numbers leave what is known.
    void Merge(const FriendInfoData& answer);
};

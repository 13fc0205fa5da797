#pragma once

#include "core/Prelude.h"

struct VisitMyMewkinData;

// A friend who visits the player's island.
struct VisitorInfo {
    Text FriendID;
    Text Name;
    int32_t Level = 0;      // display number of the latest cleared stage
    int32_t AppVersion = 0; // of the friend's game
    int32_t MasterRankingRibbonID = 0;
    int32_t MasterRankingRibbonLimitedAt = 0; // Unix seconds
    Shared<VisitMyMewkinData> MewkinData;
    int32_t RirePower = 0;
    int32_t MemoryCrystalShardNum = 0;
    DESCRIBED(VisitorInfo);
};

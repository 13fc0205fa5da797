#pragma once

#include "core/Prelude.h"

// The design of one bingo event.
struct EventBingoData {
    // What a space of the sheet may hold. The higher its rate, the more often it comes.
    struct EventBingoSpaceRewardLotteryData {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        int32_t Rate = 0;
        DESCRIBED(EventBingoSpaceRewardLotteryData);
    };

    List<Shared<EventBingoSpaceRewardLotteryData>> SpaceRewardLotteryDataList =
        List<Shared<EventBingoSpaceRewardLotteryData>>::Empty();
    DESCRIBED(EventBingoData);
};

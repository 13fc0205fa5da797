#pragma once

#include "core/Prelude.h"

// When the server wants adverts shown before a stage.
struct InterstitialManifest {
    // Who has seen more than this percentage of that many recent offers is left alone.
    int32_t NumOfJudgeOffer = 0;
    int32_t NumOfJudgeViewedRate = 0;
    int32_t DaysOfJudgeNewUserPlay = 0; // since the first log-in
    // Who comes back after so many days is left alone for some more.
    int32_t DaysOfJudgeReturnFromLastLogin = 0;
    int32_t DaysOfPeriodExcludeReturnUser = 0;
    int32_t HoursOfPeriodExcludeAfterAdsViewed = 0;
    int32_t NumOfJudgeOpenLotteryRate = 0; // the percentage of players who see any
    DESCRIBED(InterstitialManifest);
};

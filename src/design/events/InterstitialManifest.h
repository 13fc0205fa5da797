#pragma once

#include "core/Prelude.h"

// The server's rules for adverts before a stage.
struct InterstitialManifest {
    // Players see no adverts if they have watched more than NumOfJudgeViewedRate percent of the last NumOfJudgeOffer
    // ones that were offered.
    int32_t NumOfJudgeOffer = 0;
    int32_t NumOfJudgeViewedRate = 0;
    int32_t DaysOfJudgeNewUserPlay = 0; // since the first log-in
    // Players who return after the first number of days see no adverts for the second number of days.
    int32_t DaysOfJudgeReturnFromLastLogin = 0;
    int32_t DaysOfPeriodExcludeReturnUser = 0;
    int32_t HoursOfPeriodExcludeAfterAdsViewed = 0;
    int32_t NumOfJudgeOpenLotteryRate = 0; // percentage of players who see adverts at all
    DESCRIBED(InterstitialManifest);
};

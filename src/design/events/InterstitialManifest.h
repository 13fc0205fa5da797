#pragma once

#include "core/Prelude.h"

// The server's rules for adverts before a stage.
struct InterstitialManifest {
    // Players in the segment Unpaid see adverts only if they have been offered at least NumOfJudgeOffer, and have
    // watched at most NumOfJudgeViewedRate percent of the last NumOfJudgeOffer ones.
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

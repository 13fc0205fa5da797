/*
 * Describes the counts, periods and percentages that decide about adverts before a stage.
 */
#include "design/events/InterstitialManifest.h"

DESCRIBE(InterstitialManifest, FIELD(NumOfJudgeOffer), FIELD(NumOfJudgeViewedRate), FIELD(DaysOfJudgeNewUserPlay),
         FIELD(DaysOfJudgeReturnFromLastLogin), FIELD(DaysOfPeriodExcludeReturnUser),
         FIELD(HoursOfPeriodExcludeAfterAdsViewed), FIELD(NumOfJudgeOpenLotteryRate));

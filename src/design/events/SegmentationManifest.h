#pragma once

#include "core/Prelude.h"

// How the server wants players told apart by what they spend.
struct SegmentationManifest {
    // Windows in days.
    int32_t DaysOfPaidOrUnPaid = 0;
    int32_t DaysOfAdsViewed = 0;
    int32_t DaysOfPaidBreakAway = 0;
    int32_t DaysOfPaidGood = 0;
    int32_t DaysOfPaidSemiGood = 0;
    // What a good customer spends: yen, or hundredths of the unit of the player's own currency.
    int32_t IsUse_JP_Yen = 0;
    int32_t PriceOfJudge_JP_Yen = 0;
    int32_t PriceOfJudge_Us_Doller = 0;
    DESCRIBED(SegmentationManifest);
};

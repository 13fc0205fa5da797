#pragma once

#include "core/Prelude.h"

// The server's rules for classifying players by their spending.
struct SegmentationManifest {
    // How many of the last days count in each test.
    int32_t DaysOfPaidOrUnPaid = 0;
    int32_t DaysOfAdsViewed = 0;
    int32_t DaysOfPaidBreakAway = 0;
    int32_t DaysOfPaidGood = 0;
    int32_t DaysOfPaidSemiGood = 0;
    // The limits for players who spend much: in yen, or in hundredths of the player's own currency.
    int32_t IsUse_JP_Yen = 0;
    int32_t PriceOfJudge_JP_Yen = 0;
    int32_t PriceOfJudge_Us_Doller = 0;
    DESCRIBED(SegmentationManifest);
};

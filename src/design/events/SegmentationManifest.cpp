/*
 * Describes the classification rules by their members' own names, so renaming a member changes the
 * key that is read.
 */
#include "design/events/SegmentationManifest.h"

DESCRIBE(SegmentationManifest, FIELD(DaysOfPaidOrUnPaid), FIELD(DaysOfAdsViewed), FIELD(DaysOfPaidBreakAway),
         FIELD(DaysOfPaidGood), FIELD(DaysOfPaidSemiGood), FIELD(IsUse_JP_Yen), FIELD(PriceOfJudge_JP_Yen),
         FIELD(PriceOfJudge_Us_Doller));

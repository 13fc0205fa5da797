/*
 * Sorts the player into a segment by money spent and adverts watched within the periods of the
 * server's manifest. JudgeSegment reads the logs of the current user's record, stores the result
 * as a number and reports it with the conditions used. It has to run after the logs change, as the
 * methods that add purchases and offers do. GetSegment only reads the stored result.
 */
#include "save/analytics/ActRecordUserSegment.h"

#include "analytics/SessionLogs.h"
#include "core/define/Ad.h"
#include "design/DesignTables.h"
#include "design/events/SegmentationManifest.h"
#include "engine/text/Format.h"
#include "save/UserData.h"

namespace Data::User {
namespace {

using Segment = ActRecord::UserSegment::eUserSegment;

// Returns how much a good customer spends within the manifest's periods.
float GoodPrice(const SegmentationManifest& manifest) {
    // The dollar price is given in hundredths, so 999 means 9.99.
    return manifest.IsUse_JP_Yen != 0 ? static_cast<float>(manifest.PriceOfJudge_JP_Yen)
                                      : static_cast<float>(manifest.PriceOfJudge_Us_Doller) / 100;
}

// Tests run from no spending to the highest, and the first match wins. Both good segments need the
// same price and differ only in the period. At a price of 10, a player with 4 in the PaidGood
// period and 12 in the PaidSemiGood period becomes PaidSemiGood.
Segment Judge(const ActRecord& record, const SegmentationManifest& manifest, int32_t adsWatched) {
    const auto spent = [&](int32_t days) { return record.GetPurchaseAmount(days, manifest.IsUse_JP_Yen != 0); };
    if (spent(manifest.DaysOfPaidOrUnPaid) <= 0) return adsWatched <= 0 ? Segment::UnpaidPerfectly : Segment::Unpaid;
    if (spent(manifest.DaysOfPaidBreakAway) <= 0) return Segment::PaidBreakaway;
    if (spent(manifest.DaysOfPaidGood) >= GoodPrice(manifest)) return Segment::PaidGood;
    return spent(manifest.DaysOfPaidSemiGood) >= GoodPrice(manifest) ? Segment::PaidSemiGood : Segment::Paid;
}

} // namespace

DESCRIBE(ActRecord::UserSegment, FIELD(mSegment));

void ActRecord::UserSegment::JudgeSegment() {
    const Shared<SegmentationManifest> manifest = GetTables().mSegmantationManifest;
    // Without a manifest the earlier segment stays and nothing is reported.
    if (!manifest) return;
    const ActRecord& record = *UserData::Instance()->mActRecord;
    const auto watched = [&](int32_t adsId) {
        return record.GetAdvertisementViewedCountWithinPeriod(adsId, manifest->DaysOfAdsViewed);
    };
    // Adverts of the type ForceUnpaid are left out, so watching only those keeps a player without
    // spending in UnpaidPerfectly.
    const int32_t adsWatched = watched(-1) - watched(static_cast<int32_t>(Define::Ad::UseType::ForceUnpaid));
    mSegment = static_cast<int32_t>(Judge(record, *manifest, adsWatched));
    // Reported at every judgement, even if the segment is unchanged.
    ActionLog::Send_user_segment(
        {.seg = mSegment, .seg_condition = GetJsonStringSegmentJudgeCondition(), .watch_cnt = adsWatched});
}

ActRecord::UserSegment::eUserSegment ActRecord::UserSegment::GetSegment() const {
    // The number comes from the save, so it is checked before the cast; one outside the range
    // gives None.
    const bool isKnown = mSegment >= 0 && mSegment <= static_cast<int32_t>(Segment::PaidGood);
    return isKnown ? static_cast<Segment>(mSegment) : Segment::None;
}

Text ActRecord::UserSegment::GetJsonStringSegmentJudgeCondition() {
    const Shared<SegmentationManifest> manifest = GetTables().mSegmantationManifest;
    if (!manifest) return "{}";
    // Doubled braces stand for single ones in the text. The dollar price is divided by 100 as in
    // GoodPrice, so the report shows the amount that was compared.
    return Format(
        "{{\"DaysOfPaidOrUnPaid\":{0},\"DaysOfAdsViewed\":{1},\"DaysOfPaidBreakAway\":{2},"
        "\"DaysOfPaidGood\":{3},\"DaysOfPaidSemiGood\":{4},\"IsUse_JP_Yen\":{5},"
        "\"PriceOfJudge_JP_Yen\":{6},\"PriceOfJudge_Us_Doller\":{7}}}",
        manifest->DaysOfPaidOrUnPaid, manifest->DaysOfAdsViewed, manifest->DaysOfPaidBreakAway,
        manifest->DaysOfPaidGood, manifest->DaysOfPaidSemiGood, manifest->IsUse_JP_Yen != 0 ? 1 : 0,
        manifest->PriceOfJudge_JP_Yen, static_cast<float>(manifest->PriceOfJudge_Us_Doller) / 100);
}

} // namespace Data::User

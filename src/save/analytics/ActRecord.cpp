/*
 * Lists the fields of the activity record and of its log entries, makes the parts that may be
 * absent, and finds the second at which a period of days begins. The logging and counting methods
 * use the logs, dictionaries and segment without null checks, so they depend on the constructor
 * and AfterRead. GetLogLimit is the common boundary for dropping old entries and for counting
 * recent ones.
 */
#include "save/analytics/ActRecord.h"

#include "core/DateTimeUtil.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/analytics/ActRecordInterstitial.h"
#include "save/analytics/ActRecordUserSegment.h"

namespace Data::User {

DESCRIBE(ActRecord::PurchaseRec, FIELD(mTime, Past), FIELD(mShopId), FIELD(mPrice), FIELD(mPrice_JP_Yen));
DESCRIBE(ActRecord::JewelConsumeRec, FIELD(mTime, Past), FIELD(mShopId), FIELD(mPrice));
DESCRIBE(ActRecord::AdvertisementOfferRec, FIELD(mTime, Past), FIELD(mAdsId), FIELD(mIsViewed));
DESCRIBE(ActRecord::ItemConsumeRec, FIELD(mTime, Past), FIELD(mItemId), FIELD(mNum));
DESCRIBE(ActRecord::StagePlayRec, FIELD(mTime, Past), FIELD(mStageId), FIELD(mMode), FIELD(mWin), FIELD(mStarNum));
DESCRIBE(ActRecord::ProgressRec, FIELD(mDay, Past), FIELD(mPlayCnt), FIELD(mStageNum), FIELD(mStarNum));
DESCRIBE(ActRecord::GetPartnerRec, FIELD(mTime, Past), FIELD(mPartnerId));

// mExcludeTimeViewedSaleDiscount normally lies ahead, since AddViewdSaleDiscountCount sets it to a
// day from now. So it is marked Within(Day), not Past.
DESCRIBE(ActRecord, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag), FIELD(mUserSegment),
         FIELD(mBuyDict), FIELD(mPurchaseLog), FIELD(mPurchaseAmount), FIELD(mPurchaseCount), FIELD(mJewelConsumeLog),
         FIELD(mJewelConsumeAmount), FIELD(mJewelConsumeCount), FIELD(mViewedSaleDiscountCount),
         FIELD(mExcludeTimeViewedSaleDiscount, Within(Day)), FIELD(mAdvertisementOfferLog),
         FIELD(mAdvertisementOfferCount), FIELD(mAdvertisementViewedCount), FIELD(mItemConsumeDict),
         FIELD(mItemConsumeLog), FIELD(mFirstLoginTime, Past), FIELD(mStagePlayLog), FIELD(mProgressLog),
         FIELD(mGetPartnerLog), FIELD(mInterstitial));

// The lists and dictionaries already start as empty objects in the header, so just these two are
// left to make.
ActRecord::ActRecord() { MakeMissing(mUserSegment, mInterstitial); }

void ActRecord::AfterRead() {
    MakeMissing(mUserSegment, mBuyDict, mPurchaseLog, mJewelConsumeLog, mViewedSaleDiscountCount,
                mAdvertisementOfferLog, mItemConsumeDict, mItemConsumeLog, mStagePlayLog, mProgressLog, mGetPartnerLog,
                mInterstitial);
}

// Don't pass -1: it would give a day in the future, so callers handle all time first.
int64_t ActRecord::GetLogLimit(int32_t days) {
    constexpr int32_t Month = 30;
    const DateTime today = DateTimeUtil::Now().Date();
    // On 10 May, 7 gives the start of 4 May, 30 gives 10 April, and 0 gives today.
    return (days % Month == 0 ? today.AddMonths(-days / Month) : today.AddDays(1 - days)).UnixSeconds();
}

} // namespace Data::User

#include "save/analytics/ActRecord.h"

#include "core/DateTimeUtil.h"
#include "save/MakeMissing.h"
#include "save/analytics/ActRecordInterstitial.h"
#include "save/analytics/ActRecordUserSegment.h"

namespace Data::User {

DESCRIBE(ActRecord::PurchaseRec, FIELD(mTime), FIELD(mShopId), FIELD(mPrice), FIELD(mPrice_JP_Yen));
DESCRIBE(ActRecord::JewelConsumeRec, FIELD(mTime), FIELD(mShopId), FIELD(mPrice));
DESCRIBE(ActRecord::AdvertisementOfferRec, FIELD(mTime), FIELD(mAdsId), FIELD(mIsViewed));
DESCRIBE(ActRecord::ItemConsumeRec, FIELD(mTime), FIELD(mItemId), FIELD(mNum));
DESCRIBE(ActRecord::StagePlayRec, FIELD(mTime), FIELD(mStageId), FIELD(mMode), FIELD(mWin), FIELD(mStarNum));
DESCRIBE(ActRecord::ProgressRec, FIELD(mDay), FIELD(mPlayCnt), FIELD(mStageNum), FIELD(mStarNum));
DESCRIBE(ActRecord::GetPartnerRec, FIELD(mTime), FIELD(mPartnerId));

DESCRIBE(ActRecord, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mFileCheckFlag), FIELD(mUserSegment), FIELD(mBuyDict),
         FIELD(mPurchaseLog), FIELD(mPurchaseAmount), FIELD(mPurchaseCount), FIELD(mJewelConsumeLog),
         FIELD(mJewelConsumeAmount), FIELD(mJewelConsumeCount), FIELD(mViewedSaleDiscountCount),
         FIELD(mExcludeTimeViewedSaleDiscount), FIELD(mAdvertisementOfferLog), FIELD(mAdvertisementOfferCount),
         FIELD(mAdvertisementViewedCount), FIELD(mItemConsumeDict), FIELD(mItemConsumeLog), FIELD(mFirstLoginTime),
         FIELD(mStagePlayLog), FIELD(mProgressLog), FIELD(mGetPartnerLog), FIELD(mInterstitial));

ActRecord::ActRecord() { MakeMissing(mUserSegment, mInterstitial); }

void ActRecord::AfterRead() {
    MakeMissing(mUserSegment, mBuyDict, mPurchaseLog, mJewelConsumeLog, mViewedSaleDiscountCount,
                mAdvertisementOfferLog, mItemConsumeDict, mItemConsumeLog, mStagePlayLog, mProgressLog, mGetPartnerLog,
                mInterstitial);
}

int64_t ActRecord::GetLogLimit(int32_t days) {
    constexpr int32_t Month = 30;
    const DateTime today = DateTimeUtil::Now().Date();
    return (days % Month == 0 ? today.AddMonths(-days / Month) : today.AddDays(1 - days)).UnixSeconds();
}

} // namespace Data::User

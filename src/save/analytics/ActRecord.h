#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// What the player has done recently and in total: purchases, spent jewels and items, adverts, stages and companions. It
// decides about offers, adverts and the player's segment.
//
// Times are Unix seconds of the server's clock. Queries take a number of days, including today; multiples of 30 mean
// calendar months, and -1 all time. The section is only saved by methods that say so.
class ActRecord : public SaveSection {
public:
    class UserSegment;  // ActRecordUserSegment.h
    class Interstitial; // ActRecordInterstitial.h

    struct PurchaseRec {
        int64_t mTime = 0;
        int32_t mShopId = 0;
        float mPrice = 0; // in the store's currency
        float mPrice_JP_Yen = 0;
        DESCRIBED(PurchaseRec);
    };
    struct JewelConsumeRec {
        int64_t mTime = 0;
        int32_t mShopId = 0;
        int32_t mPrice = 0;
        DESCRIBED(JewelConsumeRec);
    };
    struct AdvertisementOfferRec {
        int64_t mTime = 0;
        int32_t mAdsId = 0; // a Define::Ad::UseType
        bool mIsViewed = false;
        DESCRIBED(AdvertisementOfferRec);
    };
    struct ItemConsumeRec {
        int64_t mTime = 0;
        int32_t mItemId = 0;
        int16_t mNum = 0;
        DESCRIBED(ItemConsumeRec);
    };
    struct StagePlayRec {
        int64_t mTime = 0;
        int32_t mStageId = 0;
        uint8_t mMode = 0;
        uint8_t mWin = 0;
        uint8_t mStarNum = 0;
        DESCRIBED(StagePlayRec);
    };
    struct ProgressRec {
        int64_t mDay = 0; // the start of the day in UTC
        int16_t mPlayCnt = 0;
        int16_t mStageNum = 0; // stages cleared for the first time
        int16_t mStarNum = 0;  // new stars
        DESCRIBED(ProgressRec);
    };
    struct GetPartnerRec {
        int64_t mTime = 0;
        int32_t mPartnerId = 0;
        DESCRIBED(GetPartnerRec);
    };

    static constexpr int32_t mPurchaseLogMax = 100, mJewelConsumeLogMax = 200, mAdvertisementOfferLogMax = 100;
    static constexpr int32_t mItemConsumeLogMax = 200, mStagePlayLogMax = 20, mProgressLogMax = 65;
    static constexpr int32_t mGetPartnerLogMax = 20;
    static constexpr int32_t mJewelConsumeLogPeriod = 90, mItemConsumeLogPeriod = 90; // days

    ActRecord();

    Shared<UserSegment> mUserSegment;
    Dict<int32_t, int16_t> mBuyDict = Dict<int32_t, int16_t>::Empty(); // how often each shop item was bought
    // Each log has its oldest entry first.
    List<PurchaseRec> mPurchaseLog = List<PurchaseRec>::Empty();
    float mPurchaseAmount = 0;
    int32_t mPurchaseCount = 0;
    List<JewelConsumeRec> mJewelConsumeLog = List<JewelConsumeRec>::Empty();
    int32_t mJewelConsumeAmount = 0;
    int32_t mJewelConsumeCount = 0;
    Dict<int32_t, int32_t> mViewedSaleDiscountCount = Dict<int32_t, int32_t>::Empty(); // by offer id
    int64_t mExcludeTimeViewedSaleDiscount = 0; // no sale discount is shown until then
    List<AdvertisementOfferRec> mAdvertisementOfferLog = List<AdvertisementOfferRec>::Empty();
    int32_t mAdvertisementOfferCount = 0;
    int32_t mAdvertisementViewedCount = 0;
    Dict<int32_t, int16_t> mItemConsumeDict = Dict<int32_t, int16_t>::Empty();
    List<ItemConsumeRec> mItemConsumeLog = List<ItemConsumeRec>::Empty();
    int64_t mFirstLoginTime = 0;
    List<StagePlayRec> mStagePlayLog = List<StagePlayRec>::Empty();
    List<ProgressRec> mProgressLog = List<ProgressRec>::Empty(); // one for each day with a stage played
    List<GetPartnerRec> mGetPartnerLog = List<GetPartnerRec>::Empty();
    Shared<Interstitial> mInterstitial;

    void AddPurchaseLog(int32_t shopId, float price, float price_jp_yen);
    void AddJewelConsumeLog(int32_t shopId, int32_t price);
    int32_t GetBuyCount(int32_t shopId) const { return mBuyDict.Get(shopId); }
    int32_t GetBuyCount(int32_t shopId, int32_t days) const;
    int32_t GetPurchaseCount(int32_t shopId, int32_t days) const;
    int32_t GetPurchaseCount(int32_t days) const;
    float GetPurchaseAmount(int32_t days, bool isUse_JP_yen) const; // for all time, only in the store's currency
    float GetPurchaseARPPU(int32_t days) const;                     // the average purchase
    float GetPurchaseMax(int32_t days, bool isUse_jp_yen) const;    // 0 if days is -1, which means all time
    int64_t GetLastPurchaseTime() const;                            // -1 for none
    int32_t GetJewelConsumeCount(int32_t shopId, int32_t days) const;
    int32_t GetJewelConsumeCount(int32_t days) const;
    int32_t GetJewelConsumeAmount(int32_t days) const;
    float GetJewelConsumeARPPU(int32_t days) const;
    int32_t GetJewelConsumeMax(int32_t days) const; // 0 if days is -1, which means all time

    // Counts that the player has closed the dialog of a discount, hides other discounts for a day, and saves the
    // section.
    void AddViewdSaleDiscountCount(int32_t offerId);
    void ForgetViewedSaleDiscount(int32_t offerId); // call it when the sale starts again
    int32_t GetViewdSaleDiscountCount(int32_t offerId) const { return mViewedSaleDiscountCount.Get(offerId); }
    bool IsEnableShowSaleDiscount() const;

    // Returns the index of the entry, which is valid until the next one is added.
    int32_t AddAdvertisementOfferLog(int32_t adsId, bool isViewed);
    void SetViewedFlagInAdvertisementOfferLog(int32_t adsLogIndex, bool flag);
    // These take -1 for all adverts, and for the whole log.
    int32_t GetAdvertisementOfferCountWithinPeriod(int32_t adsId, int32_t days) const;
    int32_t GetAdvertisementViewedCountWithinPeriod(int32_t adsId, int32_t days) const;
    int32_t GetAdvertisementOfferCountWithinTimes(int32_t adsId, int32_t times) const;
    int32_t GetAdvertisementViewedCountWithinTimes(int32_t adsId, int32_t times) const;
    int64_t GetLastAdvertisementOfferTime() const; // -1 for none
    int64_t GetLastAdvertisementViewedTime() const;

    void AddItemConsumeLog(int32_t itemId, int32_t num);
    int32_t GetItemConsumeCount(int32_t itemId, int32_t days) const;

    void AddStagePlayLog(int32_t stageId, int32_t mode, bool win, int32_t star);
    void AddProgressLog(bool isWin, bool isNewClear, int32_t starNew);
    void AddGetPartnerLog(int32_t partnerId);
    // These return 0 for all time.
    int32_t GetProgressPlayCnt(int32_t days) const;
    int32_t GetProgressStage(int32_t days) const;
    int32_t GetProgressStar(int32_t days) const;

    // Returns the first second of a period of so many days that ends today. Multiples of 30 count as calendar months.
    static int64_t GetLogLimit(int32_t days);

    void AfterRead();

private:
    void AddBuyDict(int32_t shopId);
    int32_t SumProgress(int32_t days, int16_t ProgressRec::*field) const;

    DESCRIBED(ActRecord);
};

} // namespace Data::User

#pragma once

#include "save/analytics/ActRecord.h"

namespace Data::User {

// Decides whether an advert may be shown before a stage.
class ActRecord::Interstitial {
public:
    Interstitial();

    int64_t mLastLoginTimeForInterstitial = 0; // the log-in before the current one; 0 until the player logs in
    int64_t mEndTimeOfExcludeReturnUser = 0;
    int64_t mEndTimeOfExcludeAfterAdsViewed = 0;
    int32_t mOpenLotteryNumber; // 0 to 99; only players below the server's limit see these adverts
    bool mIsExcludeBoosterChance = false;

    bool IsEnableInterstitialAds(bool isDebug);

    // These check the player's segment, and which share of the adverts they watch.
    bool IsTargetSegment() const;
    bool IsMeetAdsViewedRate() const;
    float GetViewedRate(int32_t numOfJudgeOffer) const;

    // True if the player is spared for now. If they return after a long break, a period without adverts starts and is
    // saved, unless isDebug.
    bool IsJudgeExclude(bool isDebug);
    bool IsJudgeExclude_NewUser() const;
    bool IsJudgeExclude_ReturnUser(bool isDebug);
    bool IsJudgeExclude_Heart() const;
    bool IsJudgeExclude_AdsViewed() const;
    bool IsJudgeExclude_OpenRate() const;

    // Both methods save the section. After an advert the next stage doesn't offer a booster for another one.
    void OnViewedInterstitialAds();
    void RevertExcludeBoosterChance();
    bool IsExcludeBoosterChance() const { return mIsExcludeBoosterChance; }

private:
    DESCRIBED(Interstitial);
};

} // namespace Data::User

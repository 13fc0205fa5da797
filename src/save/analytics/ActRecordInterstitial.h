#pragma once

#include "save/analytics/ActRecord.h"

namespace Data::User {

// Whether an advert may be shown before a stage.
class ActRecord::Interstitial {
public:
    Interstitial();

    int64_t mLastLoginTimeForInterstitial = 0; // the log-in before the current one; 0 until the player logs in
    int64_t mEndTimeOfExcludeReturnUser = 0;
    int64_t mEndTimeOfExcludeAfterAdsViewed = 0;
    int32_t mOpenLotteryNumber; // 0 to 99: who is among the players who see any
    bool mIsExcludeBoosterChance = false;

    bool IsEnableInterstitialAds(bool isDebug);

    // By segment and by the share of adverts that the player watches.
    bool IsTargetSegment() const;
    bool IsMeetAdsViewedRate() const;
    float GetViewedRate(int32_t numOfJudgeOffer) const;

    // Who is left alone for now. Coming back after a long time starts such a period and saves it, unless isDebug.
    bool IsJudgeExclude(bool isDebug);
    bool IsJudgeExclude_NewUser() const;
    bool IsJudgeExclude_ReturnUser(bool isDebug);
    bool IsJudgeExclude_Heart() const;
    bool IsJudgeExclude_AdsViewed() const;
    bool IsJudgeExclude_OpenRate() const;

    // After an advert the next stage offers no booster for another one. Both save.
    void OnViewedInterstitialAds();
    void RevertExcludeBoosterChance();
    bool IsExcludeBoosterChance() const { return mIsExcludeBoosterChance; }

private:
    DESCRIBED(Interstitial);
};

} // namespace Data::User

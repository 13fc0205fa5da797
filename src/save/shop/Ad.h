#pragma once

#include "core/define/Ad.h"
#include "save/SaveSection.h"

namespace Data::User {

// How many adverts the player has watched today, by use. Nothing here saves:
//     ad->UpdateViewCountDay();
//     ad->GotFreeHeart();
//     UserData::Instance()->SaveViewedAdCount();
class Ad : public SaveSection {
public:
    using UseType = Define::Ad::UseType;

    struct WatchData {
        int32_t mUseType = 0;
        int32_t mCountDay = 0;
        DateTime mLastTime; // UTC; DateTime::Min for never
        DESCRIBED(WatchData);
    };

    Ad();

    int32_t mCreateVersion;                  // the data version when the player started the game for the first time
    Dict<int32_t, Shared<WatchData>> mDatas; // one for each use type

    void GotPresent() { Got(UseType::Present); }
    void GotBeforePlay() { Got(UseType::BoosterBeforePlay); }
    void GotInterstitial() { Got(UseType::Interstitial); }
    void GotFreeHeart() { Got(UseType::FreeHeart); }
    void GotJewel() { Got(UseType::Jewel); }
    void ClearPresent() { Clear(UseType::Present); }
    void ClearBeforePlay() { Clear(UseType::BoosterBeforePlay); }
    void ClearInterstitial() { Clear(UseType::Interstitial); }
    void ClearFreeHeart() { Clear(UseType::FreeHeart); }
    void ClearJewel() { Clear(UseType::Jewel); }

    // Resets counts from before the last change of day, at 18:00 UTC.
    void UpdateViewCountDay();
    // These return how many adverts were watched today, by the date in Japan.
    int32_t GetViewCountDay() const;
    int32_t GetViewCountDay_Type(int32_t _type) const; // -1 for unknown types
    int32_t GetViewCountDay_Present() const { return CountToday(UseType::Present); }
    int32_t GetViewCountDay_BeforePlay() const { return CountToday(UseType::BoosterBeforePlay); }
    int32_t GetViewCountDay_Interstitial() const { return CountToday(UseType::Interstitial); }
    int32_t GetViewCountDay_FreeHeart() const { return CountToday(UseType::FreeHeart); }
    void ResetAdViewCount();

    // Returns whether the player must be asked for consent before adverts are shown.
    bool IsNeedAgreementGDPR() const;

    void AfterRead() { InitWork(); }

private:
    void InitWork();
    void Got(UseType type);
    void Clear(UseType type);
    int32_t CountToday(UseType type) const { return GetViewCountDay_Type(static_cast<int32_t>(type)); }

    DESCRIBED(Ad);
};

} // namespace Data::User

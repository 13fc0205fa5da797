/*
 * Decides whether the player gets an advert, from the segment, the share of adverts watched, and
 * several reasons to spare them. The limits come from the server's manifest, and without it no
 * advert is allowed. Asking can change and save state, because a returning player starts a pause.
 * Showing an advert starts another pause, through OnViewedInterstitialAds.
 */
#include "save/analytics/ActRecordInterstitial.h"

#include "core/DateTimeUtil.h"
#include "core/define/Ad.h"
#include "core/define/Common.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/events/InterstitialManifest.h"
#include "engine/values/Random.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/analytics/ActRecordUserSegment.h"
#include "save/items/Item.h"

namespace Data::User {
namespace {

using namespace Define::Common;

Shared<InterstitialManifest> Rules() { return GetTables().mInterstitialManifest; }
const ActRecord& Record() { return *UserData::Instance()->mActRecord; }

// Counts full days and rounds down, so 47 hours are 1 day.
int64_t DaysSince(int64_t time) { return (DateTimeUtil::NowSeconds() - time) / DAY_TO_SECOND; }

} // namespace

DESCRIBE(ActRecord::Interstitial, FIELD(mEndTimeOfExcludeReturnUser, Anytime),
         FIELD(mEndTimeOfExcludeAfterAdsViewed, Anytime), FIELD(mOpenLotteryNumber), FIELD(mIsExcludeBoosterChance));

// The number is drawn once and is among the described fields, so a player keeps their place in the
// lottery.
ActRecord::Interstitial::Interstitial() : mOpenLotteryNumber(Random::Range(0, 100)) {}

bool ActRecord::Interstitial::IsEnableInterstitialAds(bool isDebug) {
    // The segment is checked first, so a player outside the target never starts a pause for
    // returning.
    return IsTargetSegment() && !IsJudgeExclude(isDebug);
}

bool ActRecord::Interstitial::IsTargetSegment() const {
    const UserSegment::eUserSegment segment = Record().mUserSegment->GetSegment();
    return segment == UserSegment::eUserSegment::UnpaidPerfectly ||
           (segment == UserSegment::eUserSegment::Unpaid && IsMeetAdsViewedRate());
}

// Passes players who watch few of their adverts, once enough offers are logged to judge. The log
// holds at most 100 offers, so a larger NumOfJudgeOffer is never reached.
bool ActRecord::Interstitial::IsMeetAdsViewedRate() const {
    const Shared<InterstitialManifest> rules = Rules();
    return rules && Record().GetAdvertisementOfferCountWithinTimes(-1, -1) >= rules->NumOfJudgeOffer &&
           GetViewedRate(rules->NumOfJudgeOffer) <= static_cast<float>(rules->NumOfJudgeViewedRate) / 100;
}

float ActRecord::Interstitial::GetViewedRate(int32_t numOfJudgeOffer) const {
    const auto watched = [&](int32_t adsId) {
        return Record().GetAdvertisementViewedCountWithinTimes(adsId, numOfJudgeOffer);
    };
    // Adverts of the type ForceUnpaid don't count as watched, but still take up places among the
    // offers. With 8 watched of the last 20, 3 of them of this type, the rate is 5 / 20 = 0.25.
    const int32_t count = watched(-1) - watched(static_cast<int32_t>(Define::Ad::UseType::ForceUnpaid));
    return static_cast<float>(count) / static_cast<float>(numOfJudgeOffer);
}

bool ActRecord::Interstitial::IsJudgeExclude(bool isDebug) {
    // The order matters: a new user is spared before the check for returning could start and save
    // a pause.
    return IsJudgeExclude_NewUser() || IsJudgeExclude_ReturnUser(isDebug) || IsJudgeExclude_Heart() ||
           IsJudgeExclude_AdsViewed() || IsJudgeExclude_OpenRate();
}

bool ActRecord::Interstitial::IsJudgeExclude_NewUser() const {
    const Shared<InterstitialManifest> rules = Rules();
    // With a limit of 3, the player counts as new until 4 full days have passed.
    return !rules || DaysSince(Record().mFirstLoginTime) <= rules->DaysOfJudgeNewUserPlay;
}

bool ActRecord::Interstitial::IsJudgeExclude_ReturnUser(bool isDebug) {
    const Shared<InterstitialManifest> rules = Rules();
    const int64_t now = DateTimeUtil::NowSeconds();
    if (!rules || now <= mEndTimeOfExcludeReturnUser) return true;
    // A last log-in of 0 gives a huge number of days, and so counts as a long break.
    if (DaysSince(mLastLoginTimeForInterstitial) < rules->DaysOfJudgeReturnFromLastLogin) return false;
    // Debug calls get the same answer, but leave the pause and the save untouched.
    if (isDebug) return true;
    // Widened to 64 bits before multiplying, so a long period can't overflow.
    mEndTimeOfExcludeReturnUser = now + int64_t(rules->DaysOfPeriodExcludeReturnUser) * DAY_TO_SECOND;
    UserData::Instance()->SaveActRecord();
    return true;
}

bool ActRecord::Interstitial::IsJudgeExclude_Heart() const {
    return UserData::Instance()->mItem->GetItemNum(static_cast<int32_t>(Define::Item::Id::Life)) < 1;
}

bool ActRecord::Interstitial::IsJudgeExclude_AdsViewed() const {
    return mEndTimeOfExcludeAfterAdsViewed >= DateTimeUtil::NowSeconds();
}

bool ActRecord::Interstitial::IsJudgeExclude_OpenRate() const {
    const Shared<InterstitialManifest> rules = Rules();
    // With a rate of 30, the numbers 0 to 29 may see adverts; 0 spares everybody.
    return !rules || mOpenLotteryNumber >= rules->NumOfJudgeOpenLotteryRate;
}

void ActRecord::Interstitial::OnViewedInterstitialAds() {
    const Shared<InterstitialManifest> rules = Rules();
    // Without a manifest the pause ends in the current second.
    const int64_t hours = rules ? rules->HoursOfPeriodExcludeAfterAdsViewed : 0;
    mIsExcludeBoosterChance = true;
    mEndTimeOfExcludeAfterAdsViewed = DateTimeUtil::NowSeconds() + hours * HOUR_TO_SECOND;
    UserData::Instance()->SaveActRecord();
}

void ActRecord::Interstitial::RevertExcludeBoosterChance() {
    mIsExcludeBoosterChance = false;
    UserData::Instance()->SaveActRecord();
}

} // namespace Data::User

/*
 * Decides whether a sale may start, continue or appear by itself for this player. Each public
 * check first compares the A/B test group, then looks up the sale's conditions in the Rules table
 * and applies those that belong to its moment; segments are drawn at the start and, for some
 * offers, again later. Checks read the save through Test, which wraps the parameters from the
 * server. They aren't pure queries: some draw random numbers, and some reset counters or set
 * pauses in the save, so a second call can answer differently.
 */
#include "shop/sales/SaleConditions.h"

#include "core/DateTimeUtil.h"
#include "design/events/ABTestManager.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/values/Numbers.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActRecordUserSegment.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/OstrelEngineSaves.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "save/shop/Ad.h"
#include "save/shop/ShopVip.h"
#include "shop/sales/SpendSegments.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace SaleConditions {
namespace {

constexpr int32_t Any = -1;
constexpr int64_t SecondsPerHour = 3600, SecondsPerDay = 86400;

// A condition that is being checked. Parameters that the server has left out allow any value.
struct Test {
    const Condition& Of;
    int32_t OfferId;
    // Lets HasChance and the AdRatio rule pass without a draw, as long as the percentage is above
    // zero.
    bool IgnoresChance;

    // A short parameter list is valid: with two parameters, index 2 reads as Any.
    int32_t operator[](int32_t index) const { return index < Of.param.Count() ? Of.param[index] : Any; }
    // Returns whether the value is in the range between two parameters. The second one is excluded.
    bool IsWithin(double value, int32_t from) const {
        // With 3 and 7, the values 3 to 6 pass and 7 doesn't. With Any and 7, everything below 7
        // passes.
        const int32_t least = (*this)[from], most = (*this)[from + 1];
        return (least == Any || value >= least) && (most == Any || value < most);
    }
    // Rounds prices such as 4.99, which are slightly less in binary and would miss the range.
    bool IsWithinCents(float dollars, int32_t from) const {
        // The parameters are in cents. A float of 4.99 is about 4.9899998; times 10,000 it rounds
        // to 49,900, and divided by 100 it gives exactly 499. Averages keep two decimals of a cent
        // this way: 3.3333 dollars become 333.33.
        return IsWithin(std::round(double{dollars} * 10'000) / 100, from);
    }
};

const Data::UserData& Save() { return *Data::UserData::Instance(); }
Data::User::ActRecord& Record() { return *Save().mActRecord; }
DateTime At(int64_t seconds) { return DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(seconds)); }
// Counts spans of 24 hours from the given moment, not changes of date: 23 hours later it is still
// 0, and after 25 hours it is 1.
int64_t DaysSince(int64_t seconds) { return Div(DateTimeUtil::NowSeconds() - seconds, SecondsPerDay); }

// The smallest draw is 1, so 0 percent never passes.
bool IsDrawn(int32_t percent) { return Random::Range(1, 101) <= percent; }

bool HasChance(const List<int8_t>& percents, int32_t segment, bool ignoresChance) {
    // An empty list means no restriction, but a list that is too short excludes: with two entries,
    // segment 2 gets 0 percent.
    if (percents.IsEmpty()) return true;
    const int32_t percent = segment >= 0 && segment < percents.Count() ? percents[segment] : 0;
    // Ignoring chance doesn't open a segment with 0 percent, because that one still goes to the
    // draw and fails.
    return (ignoresChance && percent >= 1) || IsDrawn(percent);
}

bool IsForSegments(const Setting& setting, bool ignoresChance) {
    // The list starts at the segment with value 1. Value 0 becomes -1, which HasChance treats as 0
    // percent unless the list is empty.
    const int32_t users = static_cast<int32_t>(Record().mUserSegment->GetSegment()) - 1;
    // The two lists are drawn separately, so 50 percent in both lets about a quarter of the
    // players through.
    return HasChance(setting.segments, SpendSegments::GetMySegmentARPPU(), ignoresChance) &&
           HasChance(setting.newsegments, users, ignoresChance);
}

bool IsInTest(const Setting& setting) { return setting.IsABTypeNone() || setting.IsABTypeMatch(GetMyABType()); }

// --- Longer checks

bool CheckEventStageClear(const Test& test) {
    const auto isCleared = [&](int32_t order) {
        const auto stage = Save().mStages->GetPuzzleStageSave(StageIDHelper::OrderIDToStageID(test[0], order));
        return stage && stage->IsClear();
    };
    // With 5 and 10, this holds from the moment stage 5 is cleared until stage 10 is. A stage
    // without a save counts as not cleared.
    return (test[2] == Any || isCleared(test[2])) && (test[3] == Any || !isCleared(test[3]));
}

bool CheckStarGet(const Test& test) {
    const bool ofAll = test[0] == Any;
    int32_t stars = 0;
    // For a single city, parameter 1 must be 0 or 1. Otherwise the sum stays 0, and the condition
    // holds only if the range admits 0.
    if (ofAll || test[1] == 0 || test[1] == 1)
        for (const auto& [id, stage] : Save().mStages->mStageSaveDict)
            if (stage->mPuzzleStage && (ofAll || StageIDHelper::ExtractionCityIDFromStageID(id) == test[0]))
                stars += stage->mPuzzleStage->Star();
    return test.IsWithin(stars, 2);
}

template <Define::Ad::UseType Use>
bool CheckAdCount(const Test& test) {
    const auto watched = Save().mAd->mDatas[static_cast<int32_t>(Use)];
    // The count belongs to the day of the last advert, so it must be cleared before it is
    // compared. This changes the save even if the condition has no limit. The last time stays as
    // it is, so later calls on the same day clear the count again until that time is updated.
    if (DateTimeUtil::IsNextDayRocket(watched->mLastTime, DateTimeUtil::Now())) {
        watched->mCountDay = 0;
        if (Use == Define::Ad::UseType::Present) Save().mPlayer->IsShowAdPresentNotice = true;
    }
    // A limit of 3 holds for 0 to 2 adverts and fails from the third on.
    return test[0] == Any || watched->mCountDay < test[0];
}

bool CheckVipExpiredDays(const Test& test) {
    const auto vip = Save().mShop->VIP();
    // A time that was never set must be refused here: counted from 1970 it would give many
    // thousands of days and pass any range without an upper end.
    if (Save().mShop->IsVipValid() || vip->Purchasecount() == 0 || vip->showexpiretime < 1) return false;
    return test.IsWithin(static_cast<double>(DaysSince(vip->showexpiretime)), 0);
}

bool CheckDayPeriod(const Test& test) {
    const int32_t day = DateTimeUtil::Now().Day();
    // Unlike in IsWithin, the last day is included: 5 and 10 cover the 5th to the 10th.
    return (test[0] == Any || day >= test[0]) && (test[1] == Any || day <= test[1]);
}

bool CheckExceptDayPeriod(const Test& test) {
    const int32_t day = DateTimeUtil::Now().Day();
    // Without this line, a condition with neither day set would always fail, as both halves below
    // need a parameter.
    if (test[0] == Any && test[1] == Any) return true;
    // The opposite of CheckDayPeriod: 5 and 10 leave the 1st to the 4th and everything from the
    // 11th on.
    return (test[0] != Any && day < test[0]) || (test[1] != Any && day > test[1]);
}

bool CheckExceptOffer(const Test& test) {
    // A range that is incomplete or reversed excludes nothing. With 100 and 199, one recorded
    // offer with an id in between is enough to fail.
    if (test[0] == Any || test[1] == Any || test[1] < test[0]) return true;
    for (const auto& [offer, sale] : Save().mShop->mSaleInfoDict)
        if (offer >= test[0] && offer <= test[1]) return false;
    return true;
}

// Hides all offers of a group for some hours, if the player has closed them too often.
bool CheckExcludeMultiCanceler(const Test& test) {
    Data::User::Shop& shop = *Save().mShop;
    const int32_t group = test[0], limit = test[1], hours = test[2];
    const auto sale = shop.GetSaleInfo(test.OfferId);
    if (group < 0 || hours <= 0 || !sale) return true;
    // Must be set before GetSaleInfoByExcludeId below, which looks offers up by their group.
    sale->excludeid = group;
    // Clears the mark of an earlier check, which would otherwise survive the return during a
    // pause.
    sale->HasDoubtRestrictHour = 0;
    const int64_t now = DateTimeUtil::NowSeconds();
    if (DateTimeUtil::IsServerTimeKnown()) // restricttime is too late if the clock was ahead
        sale->restricttime = std::min(sale->restricttime, now + hours * SecondsPerHour);
    // The pause is tested before the count, so refusals have no effect on the answer until it is
    // over.
    if (now < sale->restricttime) return false;
    // Notes the length of the pause if one more refusal would reach the limit. With a limit of 3,
    // that is from the second refusal on.
    if (sale->cancelnum + 1 >= limit) sale->HasDoubtRestrictHour = hours;
    if (sale->cancelnum < limit) return true;
    for (const auto& other : shop.GetSaleInfoByExcludeId(group)) {
        // The count starts again from zero, so that the offers can come back after the pause. If
        // it stayed at the limit, the first check afterwards would start the next pause at once.
        other->cancelnum = 0;
        other->restricttime = now + hours * SecondsPerHour;
    }
    return false;
}

bool CheckOfferLimit(const Test& test) {
    const auto sale = Save().mShop->GetSaleInfo(test.OfferId);
    // An offer that has no record yet, or has appeared less often than the limit, may appear.
    if (test[0] == Any || !sale || sale->popcount < test[0]) return true;
    // With a limit of 2 and 1 day, the offer stays away after two appearances until more than one
    // day lies between. Without a number of days it never comes back through this check.
    if (test[1] == Any || DateTimeUtil::BetweenDays0_Rocket(At(sale->poptime), DateTimeUtil::Now()) <= test[1])
        return false;
    // Starts a new round of appearances. This check only resets the count and never raises it.
    sale->popcount = 0;
    sale->poptime = 0;
    return true;
}

bool CheckEventOpen(const Test& test) {
    using enum SaleSettingDatas::EventType;
    static constexpr SaleSettingDatas::EventType WithSales[] = {
        SeasonPassES, CoopMonsterBattleES, SearchEvent, FashionFortune, SeasonPassNS, CoopMonsterBattleNS};
    // Compares only the type with the list; the state of the event isn't looked at here.
    return std::ranges::count(WithSales, static_cast<SaleSettingDatas::EventType>(test[0])) > 0;
}

// The rank must match exactly. The draw follows only then, and only if a percentage was sent.
bool IsOfRank(const Test& test, int32_t rank) { return rank == test[0] && (test[1] == Any || IsDrawn(test[1])); }

// When a condition is checked: when a sale starts, while it continues, or when it appears by itself.
enum Moment { Begin = 1, GoOn = 2, Appear = 4 };

// Conditions without a row always hold here, because other code checks them.
const struct {
    Type Of;
    // A sum of Moment bits. At other moments the condition counts as fulfilled: Begin and GoOn
    // make 3, which shares no bit with Appear, 4, so such a row can't stop an offer from
    // appearing.
    int Moments;
    // A plain function pointer, so the lambdas below can't capture anything; whatever a check
    // needs about the sale must be in Test.
    bool (*Holds)(const Test& test);
} Rules[] = {
    // The player's payments.
    {Type::PurchaseAmount, Begin,
     [](const Test& t) { return t.IsWithinCents(Record().GetPurchaseAmount(t[2], false), 0); }},
    {Type::PurchaseMax, Begin, [](const Test& t) { return t.IsWithinCents(Record().GetPurchaseMax(t[2], false), 0); }},
    {Type::PurchaseARPPU, Begin, [](const Test& t) { return t.IsWithinCents(Record().GetPurchaseARPPU(t[2]), 0); }},
    {Type::PurchaseCount, Begin, [](const Test& t) { return t.IsWithin(Record().GetPurchaseCount(t[2]), 0); }},
    {Type::BuyCount, Begin, [](const Test& t) { return t.IsWithin(Record().GetBuyCount(t[0], t[3]), 1); }},
    {Type::PurchaseFrequency, Begin,
     [](const Test& t) {
         const int64_t last = Record().GetLastPurchaseTime();
         // A negative time means that there was no payment. Such players fail, even if the range
         // has no bounds.
         return last >= 0 && t.IsWithin(static_cast<double>(DaysSince(last)), 0);
     }},
    {Type::DayAfterLastPurchase, Begin,
     [](const Test& t) {
         // Here a missing payment counts as one in 1970, so players who never paid pass any
         // realistic number of days, unlike in PurchaseFrequency.
         return t[0] == Any || DaysSince(std::max<int64_t>(0, Record().GetLastPurchaseTime())) >= t[0];
     }},
    {Type::PurchaseARPPURank, Begin, [](const Test& t) { return IsOfRank(t, SpendSegments::GetMySegmentARPPU()); }},
    {Type::PurchaseSumRank, Begin, [](const Test& t) { return IsOfRank(t, SpendSegments::GetMySegment()); }},
    {Type::SubscriptionContinue, Begin, [](const Test&) { return false; }},
    {Type::VipBuyCount, Begin | GoOn,
     [](const Test& t) { return t.IsWithin(Save().mShop->VIP()->Purchasecount(), 0); }},
    {Type::VipExpiredDays, Begin | GoOn, CheckVipExpiredDays},
    {Type::VipOfferPassedDays, Begin | GoOn,
     [](const Test& t) { return t.IsWithin(static_cast<double>(DaysSince(Save().mShop->VIP()->showoffertime)), 0); }},

    // What the player owns and uses.
    {Type::UniqueItem, Begin, [](const Test& t) { return Save().mItem->CheckHaveUniqueItem(t[0]); }},
    {Type::ConsumeJewel, Begin, [](const Test& t) { return t.IsWithin(Record().GetJewelConsumeAmount(t[2]), 0); }},
    {Type::ConsumeJewelARPPU, Begin, [](const Test& t) { return t.IsWithin(Record().GetJewelConsumeARPPU(t[2]), 0); }},
    {Type::ConsumeJewelCount, Begin, [](const Test& t) { return t.IsWithin(Record().GetJewelConsumeCount(t[2]), 0); }},
    {Type::ConsumeItem, Begin, [](const Test& t) { return t.IsWithin(Record().GetItemConsumeCount(t[0], t[3]), 1); }},
    {Type::SellHeartSingle, Begin, [](const Test&) { return Save().mItem->LifeCount() == 0; }},
    {Type::HeartBargain, Begin, [](const Test&) { return Save().mItem->LifeCount() == 0; }},
    {Type::JewelNum, Begin, [](const Test& t) { return t.IsWithin(Save().mItem->Jewel(), 0); }},
    {Type::HeartNum, Begin, [](const Test& t) { return t.IsWithin(Save().mItem->LifeCount(), 0); }},
    {Type::ItemNum, Begin, [](const Test& t) { return t.IsWithin(Save().mItem->GetItemNum(t[0]), 1); }},
    {Type::BoosterNum, Begin,
     [](const Test& t) { return t.IsWithin(Save().mItem->GetBooster(static_cast<Define::Item::BoosterId>(t[0])), 1); }},

    // The player's progress.
    {Type::EventStageClear, Begin, CheckEventStageClear},
    {Type::StageClear, Begin,
     [](const Test& t) {
         const int32_t latest = Save().mPlayer->mLatestClearStageID;
         // Players who haven't cleared a stage fail, whatever the range is.
         return latest > 0 && t.IsWithin(StageIDHelper::StageIDToDisplayID(latest), 0);
     }},
    {Type::StarGet, Begin, CheckStarGet},
    {Type::LatelyStageClear, Begin, [](const Test& t) { return t.IsWithin(Record().GetProgressStage(t[2]), 0); }},
    {Type::LatelyStarGet, Begin, [](const Test& t) { return t.IsWithin(Record().GetProgressStar(t[2]), 0); }},
    {Type::StayCity, Begin, [](const Test& t) { return t[0] == Any || Save().mPlayer->mCurrentCityID == t[0]; }},
    {Type::IslandProgress, Begin,
     [](const Test& t) { return t[0] == Any || Save().mIsland->IsPassedProgressId(t[0]); }},
    {Type::IslandProgressAfterCheckTime, Begin,
     [](const Test& t) { return t[0] == Any || t[1] == Any || Save().mIsland->IsClearTimeAfterCheckTime(t[0], t[1]); }},
    {Type::OstrelEngine_PuzzleLoseCount, Begin,
     [](const Test& t) { return Save().mOstrelEngineSaves->mNo1ConsecutiveLoseCount >= t[0]; }},
    {Type::OstrelEngine_DayOnce, Begin,
     [](const Test&) {
         // Holds from the next day on. The time isn't updated here, so the condition goes on
         // holding until something else sets it.
         return DateTimeUtil::IsNextDayRocket(Save().mOstrelEngineSaves->No1OnceExecuteTime, DateTimeUtil::Now());
     }},

    // The player and the date.
    {Type::ElapsedDays, Begin,
     [](const Test& t) { return t.IsWithin(static_cast<double>(DaysSince(Save().mPlayer->StartTime)), 0); }},
    {Type::SelectCountry, Begin, [](const Test& t) { return Save().mPlayer->Country == t[0]; }},
    {Type::ExceptSelectCountry, Begin, [](const Test& t) { return Save().mPlayer->Country != t[0]; }},
    {Type::DayPeriod, Begin, CheckDayPeriod},
    {Type::ExceptDayPeriod, Begin, CheckExceptDayPeriod},
    {Type::EventOpen, Begin, CheckEventOpen},

    // Adverts watched today
    {Type::AdPresentCountDay, Begin, CheckAdCount<Define::Ad::UseType::Present>},
    {Type::AdBeforePuzzleCountDay, Begin, CheckAdCount<Define::Ad::UseType::BoosterBeforePlay>},
    {Type::AdMewkinCountDay, Begin, CheckAdCount<Define::Ad::UseType::Jewel>},
    {Type::AdPuzzleForceCountDay, Begin, CheckAdCount<Define::Ad::UseType::Interstitial>},
    {Type::AdFreeHeartCountDay, Begin, CheckAdCount<Define::Ad::UseType::FreeHeart>},
    {Type::AdRatio, Begin,
     [](const Test& t) {
         return t[0] == Any || (t.IgnoresChance && t[0] > 0) || Random::Range(0.0f, 100.0f) < static_cast<float>(t[0]);
     }},

    // The history of this and other offers.
    {Type::ExceptOffer, Begin, CheckExceptOffer},
    {Type::ExcludeMultiCanceler, Begin | GoOn, CheckExcludeMultiCanceler},
    {Type::OfferLimit, Appear, CheckOfferLimit},
    {Type::BuyCountOffer, Begin,
     [](const Test& t) {
         const auto sale = Save().mShop->GetSaleInfo(t[0]);
         // Without a record of the other offer this fails, even if the range would admit zero
         // purchases.
         return sale && t.IsWithin(sale->buycount, 1);
     }},
    {Type::ViewedSaleDiscountCount, Begin,
     [](const Test& t) { return t[0] == Any || Record().GetViewdSaleDiscountCount(t.OfferId) < t[0]; }},
};

bool Check(const Setting& setting, const Condition& condition, Moment moment, bool ignoresChance) {
    const auto* rule =
        std::ranges::find(Rules, static_cast<Type>(condition.type), [](const auto& row) { return row.Of; });
    // The lookup takes the first row of a type, so a second row for the same type would have no
    // effect. Another moment needs another bit in the existing row.
    return rule == std::end(Rules) || !(rule->Moments & moment) ||
           rule->Holds({condition, setting.offerid, ignoresChance});
}

bool CheckAll(const Setting& setting, Moment moment, bool ignoresChance) {
    // Looks for a condition that fails, so a sale without conditions passes. The entries
    // themselves must not be null.
    return !setting.conditions.Find(
        [&](const auto& condition) { return !Check(setting, *condition, moment, ignoresChance); });
}

} // namespace

SaleSettingDatas::ABType GetMyABType() {
    using enum SaleSettingDatas::ABType;
    const Data::User::Player& player = *Save().mPlayer;
    // Must come first, since the group is read from an entry of the dictionary that a player
    // outside the test may not have.
    if (!player.IsValidABTest(ABTestManager::Kind::Sale)) return NONE;
    const auto group = static_cast<int32_t>(player.ABTestInfoDic[ABTestManager::Kind::Sale]->Group);
    // A is also the answer for group numbers other than 2 and 3.
    return group == 2 ? B : group == 3 ? C : A;
}

bool CheckSaleConditions(const Setting& setting, bool ignoresChance) {
    // The order matters: players outside the test or the segments never reach the conditions, so
    // these leave their save untouched.
    return IsInTest(setting) && IsForSegments(setting, ignoresChance) && CheckAll(setting, Begin, ignoresChance);
}

bool CheckOnSaleConditions(const Setting& setting, bool ignoresChance) {
    // Offers that can pause after refusals are drawn again each time.
    if (HaveConditionType(setting, Type::ExcludeMultiCanceler) && !IsForSegments(setting, ignoresChance)) return false;
    return IsInTest(setting) && CheckAll(setting, GoOn, ignoresChance);
}

bool CheckOfferConditions(const Setting& setting, bool ignoresChance) {
    // Segments and starting conditions aren't repeated here. The limit of appearances may be reset
    // by this call, even if the caller then doesn't show the offer.
    return IsInTest(setting) && CheckAll(setting, Appear, ignoresChance);
}

// Returns the first condition of the type, with its parameters, or null; several callers use it
// only as a yes or no.
Shared<Condition> HaveConditionType(const Setting& setting, Type type) {
    const auto isOfType = [=](const auto& condition) { return condition->type == static_cast<int32_t>(type); };
    const auto* found = setting.conditions.Find(isOfType);
    return found ? *found : nullptr;
}

// Checking one of these two conditions can change the sale's own record, such as its count of
// appearances or its pause, so the save must be written afterwards.
bool NeedSaveConditions(const Setting& setting) {
    return HaveConditionType(setting, Type::OfferLimit) || HaveConditionType(setting, Type::ExcludeMultiCanceler);
}

bool CheckCondition_Interval(const Condition& condition, int64_t startTime) {
    // Needs a start time, which Test doesn't carry, so this check is called directly instead of
    // through Rules. The offer id 0 and the false are never read, because only the parameter is
    // used.
    const int32_t days = Test{condition, 0, false}[0];
    return days == Any || DateTimeUtil::BetweenDays0_Rocket(At(startTime), DateTimeUtil::Now()) >= days;
}

} // namespace SaleConditions

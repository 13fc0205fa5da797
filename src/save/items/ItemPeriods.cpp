#include "core/DateTimeUtil.h"
#include "design/items/ItemHelper.h"
#include "engine/frame/Time.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/player/Player.h"

// Periods with endless lives and boosters.
namespace Data::User {
namespace {

using InfinityBoosterData = Item::InfinityBoosterData;

constexpr int32_t SecondsOfMinute = 60;
// Seconds by which the clock may still be corrected after the end of a period.
constexpr int64_t Slack = 60;

// In the order of the item ids from 11001 to 11008.
constexpr struct {
    Item::BoosterId Booster;
    Shared<InfinityBoosterData> Item::*Data;
} Periods[] = {
    {Item::BoosterId::BoosterMissile, &Item::InfinityBoosterMissileData},
    {Item::BoosterId::BoosterBomb, &Item::InfinityBoosterBombData},
    {Item::BoosterId::BoosterRainbow, &Item::InfinityBoosterRainbowData},
    {Item::BoosterId::BoosterPointCrush, &Item::InfinityBoosterPointCrushData},
    {Item::BoosterId::BoosterCrossCrush, &Item::InfinityBoosterCrossCrushData},
    {Item::BoosterId::BoosterSwap, &Item::InfinityBoosterSwapData},
    {Item::BoosterId::BoosterBoomerang, &Item::InfinityBoosterBoomerangData},
    {Item::BoosterId::BoosterMissilexBomb, &Item::InfinityBoosterMissilexBombData},
};

const auto* FindPeriod(int32_t itemId) {
    const Item::BoosterId booster = Define::Item::ItemIdToBoosterIdTbl.Get(static_cast<Item::Id>(itemId));
    const auto* period = std::ranges::find(Periods, booster, [](const auto& row) { return row.Booster; });
    return period == std::end(Periods) ? nullptr : period;
}

Shared<InfinityBoosterData> Find(const Item& item, int32_t itemId) {
    const auto* period = FindPeriod(itemId);
    return period ? item.*period->Data : nullptr;
}

int64_t SecondsTo(DateTime moment) { return DateTimeUtil::BetweenSeconds(DateTimeUtil::Now(), moment); }

// The end of a period while the server's time is unknown. The device's clock may be wrong, and must not end what the
// player has bought, so only the play time counts until then.
constexpr DateTime NoEnd = Item::NotRunning;

// Adds time to a period. Endless lives use the same values as boosters, but they are fields of the section.
void Add(DateTime& start, DateTime& expire, double& playTime, bool& state, int64_t seconds) {
    const DateTime now = DateTimeUtil::Now();
    const bool isServerTime = DateTimeUtil::IsServerTimeKnown();
    if (isServerTime && expire.Year() == NoEnd.Year()) expire = now.AddSeconds(playTime);
    const bool isOver = isServerTime ? expire < now : !state || playTime <= 0;
    // Starts no earlier than the last save. If the clock is behind, the period would otherwise be over as soon as it is
    // corrected.
    const DateTime begin = std::max(now, UserData::Instance()->mPresent->LastSaved());
    expire = isServerTime ? std::max(expire, begin).AddSeconds(static_cast<double>(seconds)) : NoEnd;
    playTime = std::max(0.0, (isOver ? 0 : playTime) + static_cast<double>(seconds));
    // Compares only the year, since files from other devices contain NotRunning in another time zone.
    if (start.Year() == Item::NotRunning.Year()) start = now;
    if (seconds > 0) state = true;
}

int64_t SecondsLeft(DateTime expire, double playTime, bool state) {
    if (!DateTimeUtil::IsServerTimeKnown()) return state ? static_cast<int64_t>(playTime) : 0;
    return std::max<int64_t>(0, std::min(static_cast<int64_t>(playTime), SecondsTo(expire)));
}

// Counts down the play time in real time. The clock may be wrong during this run, so it changes neither the end nor the
// play time. Both limits apply, so setting the clock back doesn't extend the period.
void CountDown(DateTime& start, DateTime& expire, double& playTime, bool& state) {
    const DateTime now = DateTimeUtil::Now();
    const bool isServerTime = DateTimeUtil::IsServerTimeKnown();
    if (isServerTime && expire.Year() == NoEnd.Year()) expire = now.AddSeconds(std::floor(playTime));
    if (SecondsLeft(expire, playTime, state) <= 0) return;
    playTime = std::max(0.0, playTime - Time::RealDelta());
    if (!isServerTime && playTime <= 0) expire = std::min(expire, now);
    if (state) return;
    state = true; // the clock was ahead when its end was handled
    start = now;
}

void Clear(DateTime& start, DateTime& expire, double& playTime) {
    start = Item::NotRunning;
    // If play time is left long after the end, the clock may be ahead. The period then continues when the clock is
    // right again.
    if (DateTimeUtil::IsServerTimeKnown() && SecondsTo(expire) < -Slack) return;
    expire = DateTimeUtil::Now();
    playTime = 0;
}

int32_t EndType(DateTime expire) {
    const auto now = static_cast<int64_t>(DateTimeUtil::realtimeSinceStartup());
    const int64_t sinceStart = now - UserData::Instance()->mPlayer->LatestStartUpTime;
    return expire >= DateTimeUtil::Now().AddSeconds(static_cast<double>(-sinceStart)) ? 1 : 2;
}

} // namespace

int64_t Item::GetInfinityLifeTime(int32_t itemid, int32_t itemnum) const {
    return int64_t{ItemHelper::InfinityHeartSecond(itemid)} * SecondsOfMinute * itemnum;
}

int64_t Item::GetInfinityBoosterTime(int32_t itemid, int32_t itemnum) const {
    if (ItemHelper::IsInfinityHeart(itemid)) return 0;
    return int64_t{ItemHelper::InfinityBoosterSecond(static_cast<Id>(itemid), 1)} * SecondsOfMinute * itemnum;
}

int32_t Item::RemoveInfinityTime(int32_t itemid, int32_t num) {
    const bool isLife = ItemHelper::IsInfinityHeart(itemid);
    const int64_t unit = isLife ? GetInfinityLifeTime(itemid, 1) : GetInfinityBoosterTime(itemid, 1);
    const int64_t left = isLife ? GetInfinityLifeRemineSec() : GetInfinityBoosterRemineSec(itemid);
    const auto taken = static_cast<int32_t>(std::min<int64_t>(num, (left + unit - 1) / unit));
    if (taken < 1) return 0;
    if (isLife) AddInfinityLifeTime(-unit * taken);
    else AddInfinityBoosterTime(itemid, -unit * taken);
    return taken;
}

// --- Lives

void Item::AddInfinityLifeTime(int64_t sec) {
    Add(mInfilintyLifeStartDate, mInfilintyLifeExpireDate, mInfilintyLifeReminingPlayTime, mIsInfinityLifeState, sec);
}
int64_t Item::GetInfinityLifeRemineSec() const {
    return SecondsLeft(mInfilintyLifeExpireDate, mInfilintyLifeReminingPlayTime, mIsInfinityLifeState);
}
void Item::UpdateInfinityLifeReminingPlayTime() {
    CountDown(mInfilintyLifeStartDate, mInfilintyLifeExpireDate, mInfilintyLifeReminingPlayTime, mIsInfinityLifeState);
}
void Item::ClearInfinityLifeTime() {
    Clear(mInfilintyLifeStartDate, mInfilintyLifeExpireDate, mInfilintyLifeReminingPlayTime);
}
int64_t Item::GetInfinityHeartEffectTime() const {
    return DateTimeUtil::BetweenSeconds(mInfilintyLifeStartDate, mInfilintyLifeExpireDate);
}
int32_t Item::GetInfinityHeartEndType() const { return EndType(mInfilintyLifeExpireDate); }

// --- Boosters

int32_t Item::GetInfinityBoosterId(int32_t itemId) const {
    const auto* period = FindPeriod(itemId);
    return period ? static_cast<int32_t>(Id::BoosterMissileInfiniteLife_15) + static_cast<int32_t>(period - Periods)
                  : 0;
}

void Item::AddInfinityBoosterTime(int32_t itemId, int64_t sec) {
    if (const auto data = Find(*this, itemId))
        Add(data->mInfinityBoosterStartDate, data->mInfinityBoosterExpireDate, data->mInfinityBoosterReminingPlayTime,
            data->mIsInfinityBoosterState, sec);
}

int64_t Item::GetInfinityBoosterRemineSec(int32_t itemId) const {
    const auto data = Find(*this, itemId);
    return data ? SecondsLeft(data->mInfinityBoosterExpireDate, data->mInfinityBoosterReminingPlayTime,
                              data->mIsInfinityBoosterState)
                : 0;
}

bool Item::IsInfinityBoosterState(int32_t itemId) const {
    const auto data = Find(*this, itemId);
    return data && data->mIsInfinityBoosterState;
}

void Item::SetInfinityBoosterState(int32_t itemId, bool state) {
    if (const auto data = Find(*this, itemId)) data->mIsInfinityBoosterState = state;
}

void Item::UpdateInfinityBoosterReminingPlayTime(int32_t itemId) {
    if (const auto data = Find(*this, itemId))
        CountDown(data->mInfinityBoosterStartDate, data->mInfinityBoosterExpireDate,
                  data->mInfinityBoosterReminingPlayTime, data->mIsInfinityBoosterState);
}

void Item::ClearInfinityBoosterTime(int32_t itemId) {
    if (const auto data = Find(*this, itemId))
        Clear(data->mInfinityBoosterStartDate, data->mInfinityBoosterExpireDate,
              data->mInfinityBoosterReminingPlayTime);
}

int64_t Item::GetInfinityBoosterEffectTime(int32_t itemId) const {
    const auto data = Find(*this, itemId);
    return data ? DateTimeUtil::BetweenSeconds(data->mInfinityBoosterStartDate, data->mInfinityBoosterExpireDate) : 0;
}

int32_t Item::GetInfiniteBoosterEndType(int32_t itemId) const {
    const auto data = Find(*this, itemId);
    return data ? EndType(data->mInfinityBoosterExpireDate) : 0;
}

} // namespace Data::User

/*
 * Keeps two pools of lives: normal ones that come back with time, and extended ones that don't.
 * Spending drains the extended pool first, while gains fill the normal pool first.
 * OldestLifeUseTime is the start of the running recovery interval. UpdateLifeCount turns elapsed
 * intervals into lives, and the getters derive the remaining times from it.
 */
#include "core/DateTimeUtil.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

namespace Data::User {
namespace {

constexpr TimeSpan Interval(Item::LifeRecoverSec* TimeSpan::TicksPerSecond);

} // namespace

// With 2 extended lives, a num of 3 takes both of them and leaves fromNormal at 1.
void Item::SubLifeCount(int32_t num) {
    const int32_t fromNormal = num - std::min(num, ExtendLifeCount);
    ExtendLifeCount -= num - fromNormal;
    if (fromNormal == 0) return;
    // Must precede the subtraction: only the first life missing from a full pool starts the
    // interval, and later ones leave it running.
    if (IsNormalLifeFull()) OldestLifeUseTime = DateTimeUtil::Now();
    NormalLifeCount = std::max(0, NormalLifeCount - fromNormal);
}

void Item::AddLifeCount(int32_t num) {
    const int32_t toNormal = std::min(num, std::max(0, MaxNormalLifeCount - NormalLifeCount));
    NormalLifeCount += toNormal;
    ExtendLifeCount = std::min(MaxExtendLifeCount, Sum(ExtendLifeCount, num - toNormal));
}

void Item::UpdateLifeCount() {
    if (IsNormalLifeFull()) return;
    const DateTime now = DateTimeUtil::Now();
    OldestLifeUseTime = std::min(OldestLifeUseTime, now); // it is later if the device's clock was ahead
    // Lives that are due within a second are refilled now.
    const TimeSpan passed = now - OldestLifeUseTime + TimeSpan(TimeSpan::TicksPerSecond - 1);
    const int64_t due = passed.Ticks() / Interval.Ticks();
    if (due < 1) return;
    // Moves on by whole intervals, not to now, so time already passed towards the next life is
    // kept.
    OldestLifeUseTime = OldestLifeUseTime + TimeSpan(due * Interval.Ticks());
    NormalLifeCount += static_cast<int32_t>(std::min<int64_t>(due, MaxNormalLifeCount - NormalLifeCount));
    LastPlayTime = now;
    UserData::Instance()->SaveAll();
}

bool Item::IsNormalLifeFullRemainCheck() const {
    const int32_t onTheWay = UserDataManager::IsExist() ? UserDataManager::Instance()->mGainHeartRemain : 0;
    return NormalLifeCount - onTheWay >= MaxNormalLifeCount;
}

int64_t Item::GetLifeRecoverSec() const {
    return DateTimeUtil::BetweenSeconds(DateTimeUtil::Now(), OldestLifeUseTime + Interval);
}

DateTime Item::GetFullRecoverDateTime() const {
    if (IsNormalLifeFull()) return DateTime::UnixEpoch;
    return OldestLifeUseTime + TimeSpan((MaxNormalLifeCount - NormalLifeCount) * Interval.Ticks());
}

} // namespace Data::User

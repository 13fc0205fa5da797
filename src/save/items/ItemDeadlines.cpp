/*
 * Tracks when single units of an item run out, and keeps a history of units that were used or
 * expired. Each id has a sorted list with one deadline per unit, so the first entry is the next to
 * end. EndEarliest moves that entry into the history, for spending as well as for expiry. The
 * check over all items first gives back units that expired too early, then expires those now due,
 * and both wait until the server's time is known.
 */
#include "core/DateTimeUtil.h"
#include "save/items/Item.h"

#include <tuple>

// Items with deadlines.
namespace Data::User {

using Define::Item::FREE_BOOSTER_LIFETIME_DAYS_SEC;
using Define::Item::FREE_BOOSTER_NOTIFICATION_DIFF;
using Define::Item::ITEM_RECORD_LIFETIME_DAYS;

// Gives back units that have expired too early, because the clock was ahead.
static void BringBackEnded(Item& items, int64_t now) {
    constexpr int64_t Slack = 60; // seconds by which responses may correct the clock
    using Record = Item::DeadlineItemRecord;
    items.mDeadlineItemRecList.RemoveIf([&](const Record& record) {
        // With now at 1000, an expired unit with a deadline of 1100 comes back, while one with
        // 1050 stays expired because it lies within the slack.
        if (record.mType != Record::Type::Expired || record.mDeadline <= now + Slack) return false;
        items.PutItemInventry(record.mId, items.GetItemInventry(record.mId) + 1);
        // The deadline has to return with the count, or the restored unit would never expire.
        items.AddItemDeadline(record.mId, 1, record.mDeadline);
        return true;
    });
}

bool operator<(const Item::DeadlineItemRecord& a, const Item::DeadlineItemRecord& b) {
    // The operands are swapped on purpose of order: records with a later date sort first, which
    // matches EndEarliest inserting at the front. Ties fall to the deadline, then the id.
    return std::tie(b.mDate, b.mDeadline, b.mId) < std::tie(a.mDate, a.mDeadline, a.mId);
}

bool Item::LockSourvenirBox::CanOpen() const { return CanOpen(DateTimeUtil::NowSeconds()); }

void Item::AddItemDeadline(int32_t id, int32_t num, int64_t deadline) {
    List<int64_t>& deadlines = mItemDeadlineDict.GetOrAdd(id);
    for (int32_t i = 0; i < num; ++i) deadlines.Add(deadline);
    // Reading and deleting the earliest deadline both just take the first entry, so the list must
    // be sorted after every addition.
    deadlines.Sort();
}

List<int64_t> Item::GetDeadlineList(int32_t id) const { return mItemDeadlineDict.Get(id, List<int64_t>::Empty()); }

int64_t Item::GetEarliestItemDeadline(int32_t itemid) const {
    const List<int64_t>* deadlines = mItemDeadlineDict.Find(itemid);
    // An unknown id and a list that has been emptied give the same answer.
    return deadlines && !deadlines->IsEmpty() ? deadlines->First() : NoDeadline;
}

int64_t Item::GetEarliestItemDeadline() const {
    // The minimum works because NoDeadline has to compare greater than any real deadline.
    int64_t earliest = NoDeadline;
    for (const Id id : {Id::FreeLimitedBoosterMissile, Id::FreeLimitedBoosterBomb, Id::FreeLimitedBoosterRainbow,
                        Id::FreeLimitedBoosterPointCrush, Id::FreeLimitedBoosterCrossCrush,
                        Id::FreeLimitedBoosterSwapCrush, Id::FreeLimitedBoosterShuffle, Id::FreeLimitedBoosterAllCrush,
                        Id::FreeLimitedBoosterBoomerang, Id::FreeLimitedBoosterMissilexBomb})
        earliest = std::min(earliest, GetEarliestItemDeadline(static_cast<int32_t>(id)));
    return earliest;
}

void Item::DeleteEarliestItemDeadline(int32_t id) {
    List<int64_t>* deadlines = mItemDeadlineDict.Find(id);
    if (deadlines && !deadlines->IsEmpty()) deadlines->RemoveAt(0);
}

void Item::EndEarliest(int32_t id, DeadlineItemRecord::Type type, int64_t time) {
    // Read before the deletion, since the history entry needs the deadline that is about to be
    // dropped.
    const int64_t deadline = GetEarliestItemDeadline(id);
    if (deadline == NoDeadline) return;
    DeleteEarliestItemDeadline(id);
    mDeadlineItemRecList.Insert(0, {time, type, id, deadline});
}

int32_t Item::CheckItemDeadline(int32_t id, int64_t time) {
    int32_t ended = 0;
    // A deadline equal to time has already ended: of 100, 200 and 300, a time of 200 ends two
    // units. Each round removes the first deadline through EndEarliest, which is what lets the
    // loop finish.
    for (int64_t next; (next = GetEarliestItemDeadline(id)) != NoDeadline && next <= time; ++ended) {
        PutItemInventry(id, std::max(0, GetItemInventry(id) - 1));
        DeleteItemGetTime(id, 1);
        EndEarliest(id, DeadlineItemRecord::Type::Expired, time);
    }
    return ended;
}

int32_t Item::CheckItemDeadline(int32_t id) {
    // Without the server's time nothing expires, so a wrong device clock alone can't take units
    // away.
    return DateTimeUtil::IsServerTimeKnown() ? CheckItemDeadline(id, DateTimeUtil::NowSeconds()) : 0;
}

Dict<int32_t, int32_t> Item::CheckAllItemDeadline() {
    const int64_t now = DateTimeUtil::NowSeconds();
    auto ended = Dict<int32_t, int32_t>::Empty();
    if (!DateTimeUtil::IsServerTimeKnown()) return ended;
    // This can add ids to the deadline dictionary, so it must be done before the loop below walks
    // through it.
    BringBackEnded(*this, now);
    for (const auto& [id, deadlines] : mItemDeadlineDict)
        if (const int32_t num = CheckItemDeadline(id, now)) ended.Add(id, num);
    return ended;
}

void Item::DeleteOldDeadlineItemRecord() {
    const int64_t limit = DateTimeUtil::Now().AddDays(-ITEM_RECORD_LIFETIME_DAYS).UnixSeconds();
    // The history runs from newest to oldest, so trimming from the end can stop at the first
    // record that is recent enough.
    while (!mDeadlineItemRecList.IsEmpty() && mDeadlineItemRecList.Last().mDate < limit)
        mDeadlineItemRecList.RemoveAt(mDeadlineItemRecList.Count() - 1);
}

Set<int64_t> Item::GetBoosterLimitNotificationTimes() const {
    auto times = Set<int64_t>::Empty();
    // Units with the same deadline fall together in the set and give one notification time.
    for (const auto& [id, deadlines] : mItemDeadlineDict)
        for (const int64_t deadline : deadlines) times.Add(deadline + FREE_BOOSTER_NOTIFICATION_DIFF);
    return times;
}

Item::BOOSTER_TIMER_DISPLAY Item::GetItemDeadlineIconTimerStatus(int64_t deadline) const {
    if (deadline == NoDeadline) return BOOSTER_TIMER_DISPLAY::NONE;
    const int64_t left = deadline - DateTimeUtil::NowSeconds();
    // The lifetime is split into thirds. If it were 900 seconds, up to 300 left would show TIMER1,
    // up to 600 TIMER2 and more TIMER_FULL. A deadline already past also shows TIMER1.
    if (left <= FREE_BOOSTER_LIFETIME_DAYS_SEC / 3) return BOOSTER_TIMER_DISPLAY::TIMER1;
    return left <= FREE_BOOSTER_LIFETIME_DAYS_SEC / 3 * 2 ? BOOSTER_TIMER_DISPLAY::TIMER2
                                                          : BOOSTER_TIMER_DISPLAY::TIMER_FULL;
}

} // namespace Data::User

/*
 * Counts a player's boosters, picks the stock to draw on and spends it. Items turns a booster id
 * into its three item ids, and counting, choosing and spending work through it. Adding units
 * raises the count and notes when they were received; units with a deadline also get one deadline
 * apiece. Spending has to take the deadline along with the count, or the later expiry check would
 * take the same unit a second time.
 */
#include "core/DateTimeUtil.h"
#include "save/items/Item.h"

namespace Data::User {
namespace {

using BoosterId = Item::BoosterId;

constexpr int32_t MaxGetTimes = 50;

// A booster consists of three items, which are spent in this order: with a deadline, free, paid.
struct Items {
    int32_t Limited, Free, Paid;
    explicit Items(BoosterId booster)
        : Limited(Of(Item::Id::FreeLimitedBoosterMissile, booster)),
          Free(Of(Item::Id::FreeBoosterMissile, booster)),
          Paid(Of(Item::Id::PaidBoosterMissile, booster)) {}

private:
    static int32_t Of(Item::Id first, BoosterId booster) {
        // The ids of one kind follow each other in booster order, so booster 1 gives first itself
        // and booster 3 gives first + 2.
        return static_cast<int32_t>(first) + static_cast<int32_t>(booster) - 1;
    }
};

bool IsBooster(BoosterId id) { return id >= BoosterId::BoosterMissile && id < BoosterId::Booster_Max; }

} // namespace

int32_t Item::GetBooster(BoosterId bid) const {
    if (!IsBooster(bid)) return 0;
    const Items items(bid);
    return Sum(GetItemInventry(items.Limited), Sum(GetItemInventry(items.Free), GetItemInventry(items.Paid)));
}

int32_t Item::GetBoosterItemId(BoosterId bid) const {
    const Items items(bid);
    if (GetItemInventry(items.Limited) > 0) return items.Limited;
    // The paid id is also the answer when none of the three is held.
    return GetItemInventry(items.Free) > 0 ? items.Free : items.Paid;
}

int32_t Item::UseBooster(BoosterId boosterId, int32_t num) {
    const Items items(boosterId);
    const int64_t now = DateTimeUtil::NowSeconds();
    int32_t last = items.Limited;
    for (const int32_t id : {items.Limited, items.Free, items.Paid}) {
        const int32_t held = std::max(0, GetItemInventry(id));
        // With 2 limited and 1 free held, a num of 5 takes 2, then 1, then the remaining 2 from
        // the paid item.
        const int32_t taken = id == items.Paid ? num : std::min(num, held);
        if (taken < 1) continue;
        AddToCount(id, -taken);
        DeleteItemGetTime(id, taken);
        // EndEarliest returns at once for an id without deadlines, so this matters just for units
        // that carry one.
        for (int32_t i = 0; i < taken; ++i) EndEarliest(id, DeadlineItemRecord::Type::Used, now);
        num -= taken;
        last = id;
    }
    return last;
}

bool Item::CheckHaveFreeLimitedBooster() const {
    for (BoosterId id = BoosterId::BoosterMissile; IsBooster(id); id = static_cast<BoosterId>(static_cast<int>(id) + 1))
        if (GetItemInventry(Items(id).Limited) > 0) return true;
    return false;
}

void Item::AddPaidBooster(int32_t id, int32_t num, int64_t gettime) {
    AddToCount(id, num);
    AddItemGetTime(id, num, gettime);
}

void Item::AddFreeLimitedBooster(int32_t id, int32_t num, int64_t deadline, int64_t gettime) {
    AddPaidBooster(id, num, gettime);
    AddItemDeadline(id, num, deadline);
}

// --- Get times

void Item::AddItemGetTime(int32_t id, int32_t num, int64_t time) {
    List<int64_t>& times = mItemGetTimeDict.GetOrAdd(id);
    for (int32_t i = 0; i < std::min(num, MaxGetTimes); ++i) times.Add(time);
    // The cap drops times from the front: 48 stored plus 5 new make 53, so the 3 oldest go. At 50
    // or fewer the argument is zero or negative and nothing is removed.
    DeleteItemGetTime(id, times.Count() - MaxGetTimes);
}

List<int64_t> Item::GetItemGetTime(int32_t id, int32_t num) const {
    List<int64_t> times = mItemGetTimeDict.Get(id);
    times.Resize(std::max(0, num));
    return times;
}

void Item::DeleteItemGetTime(int32_t id, int32_t num) {
    List<int64_t>* times = mItemGetTimeDict.Find(id);
    for (int32_t i = 0; times && i < num && !times->IsEmpty(); ++i) times->RemoveAt(0);
}

} // namespace Data::User

/*
 * Orders deadline records from newest to oldest, finds when an item ends, and trims records past
 * their lifetime from the end of the list.
 */
#include "core/DateTimeUtil.h"
#include "save/Item.h"

#include <tuple>

// What ends, and when.
namespace Data::User {

using Define::Item::ITEM_RECORD_LIFETIME_DAYS;

// The operands are swapped, so the later mDate sorts first. This puts the oldest record last,
// where DeleteOldDeadlineItemRecord looks for it.
bool operator<(const Item::DeadlineItemRecord& a, const Item::DeadlineItemRecord& b) {
    return std::tie(b.mDate, b.mDeadline, b.mId) < std::tie(a.mDate, a.mDeadline, a.mId);
}

bool Item::LockSourvenirBox::CanOpen() const { return CanOpen(DateTimeUtil::NowSeconds()); }

// Takes the first entry without comparing, so each list must be in ascending order.
int64_t Item::GetEarliestItemDeadline(int32_t itemid) const {
    const List<int64_t>* deadlines = mItemDeadlineDict.Find(itemid);
    return deadlines && !deadlines->IsEmpty() ? deadlines->First() : NoDeadline;
}

void Item::DeleteOldDeadlineItemRecord() {
    const int64_t limit = DateTimeUtil::Now().AddDays(-ITEM_RECORD_LIFETIME_DAYS).UnixSeconds();
    // Stops at the first record that is young enough; one dated exactly at the limit stays.
    while (!mDeadlineItemRecList.IsEmpty() && mDeadlineItemRecList.Last().mDate < limit)
        mDeadlineItemRecList.RemoveAt(mDeadlineItemRecList.Count() - 1);
}

} // namespace Data::User

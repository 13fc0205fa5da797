/*
 * Lists the stored fields of the player's items, and answers how many of an item there are and
 * when the first of them ends.
 */
#include "save/Item.h"

#include "core/define/Item.h"

namespace Data::User {

DESCRIBE(Item, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mFileCheckFlag), FIELD(NormalLifeCount),
         FIELD(ExtendLifeCount), FIELD(mItemInventry), FIELD(mItemDeadlineDict));

int32_t Item::GetItemNum(int32_t itemid) const {
    const bool isLife = itemid == static_cast<int32_t>(Define::Item::Id::Life);
    // Lives are held in two counters outside the inventory: 5 normal and 2 extended ones make 7.
    return isLife ? NormalLifeCount + ExtendLifeCount : mItemInventry.Get(itemid);
}

int64_t Item::GetEarliestItemDeadline(int32_t itemid) const {
    const List<int64_t>* deadlines = mItemDeadlineDict.Find(itemid);
    // The list is kept with the earliest deadline first, so its first entry is the answer; a
    // missing or empty list means NoDeadline.
    return deadlines && !deadlines->IsEmpty() ? deadlines->First() : NoDeadline;
}

} // namespace Data::User

#include "save/Item.h"

#include "core/define/Item.h"

namespace Data::User {

DESCRIBE(Item, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mFileCheckFlag), FIELD(NormalLifeCount),
         FIELD(ExtendLifeCount), FIELD(mItemInventry));

int32_t Item::GetItemNum(int32_t itemid) const {
    const bool isLife = itemid == static_cast<int32_t>(Define::Item::Id::Life);
    return isLife ? NormalLifeCount + ExtendLifeCount : mItemInventry.Get(itemid);
}

} // namespace Data::User

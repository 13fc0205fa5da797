#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// What the player owns, by item.
class Item : public SaveSection {
public:
    int32_t NormalLifeCount = 5;
    int32_t ExtendLifeCount = 0;
    Dict<int32_t, int32_t> mItemInventry = Dict<int32_t, int32_t>::Empty();

    int32_t GetItemNum(int32_t itemid) const;

private:
    DESCRIBED(Item);
};

} // namespace Data::User

#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// What the player owns, by item.
class Item : public SaveSection {
public:
    int32_t NormalLifeCount = 5;
    int32_t ExtendLifeCount = 0;
    Dict<int32_t, int32_t> mItemInventry = Dict<int32_t, int32_t>::Empty();

    // When each unit of an item ends that is kept for a limited time, in Unix seconds; the earliest first.
    Dict<int32_t, List<int64_t>> mItemDeadlineDict = Dict<int32_t, List<int64_t>>::Empty();

    static constexpr int64_t NoDeadline = std::numeric_limits<int64_t>::max();

    int32_t GetItemNum(int32_t itemid) const;
    int64_t GetEarliestItemDeadline(int32_t itemid) const; // NoDeadline when no unit ends

private:
    DESCRIBED(Item);
};

} // namespace Data::User

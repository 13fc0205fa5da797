#pragma once

#include "core/Prelude.h"

// Recommended products for players whose highest purchase is in a certain range.
struct SaleSettingRecommends {
    int32_t limit = 0; // number of days that count
    // The range in US cents; -1 for no limit.
    int32_t min = 0;
    int32_t max = 0;
    List<int32_t> lists; // not used

    // True if the value is in the range. Also replaces the value -1 of the limits permanently.
    bool CheckCondition(int32_t value);
    DESCRIBED(SaleSettingRecommends);
};

/*
 * Checks a value against a range that includes both of its bounds.
 */
#include "design/shop/SaleSettingRecommends.h"

#include <limits>

DESCRIBE(SaleSettingRecommends, FIELD(limit), FIELD(min), FIELD(max), FIELD(lists));

bool SaleSettingRecommends::CheckCondition(int32_t value) {
    // Must precede the comparison: with max still -1, no value from 0 up would pass.
    if (max == -1) max = std::numeric_limits<int32_t>::max();
    if (min == -1) min = 0;
    return min <= value && value <= max;
}

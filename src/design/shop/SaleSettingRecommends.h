#pragma once

#include "core/Prelude.h"

// What suits players whose highest purchase lies within a band.
struct SaleSettingRecommends {
    int32_t limit = 0; // how many days back
    // US cents; -1 leaves an end open.
    int32_t min = 0;
    int32_t max = 0;
    List<int32_t> lists;

    // Closes open ends for good.
    bool CheckCondition(int32_t value);
    DESCRIBED(SaleSettingRecommends);
};

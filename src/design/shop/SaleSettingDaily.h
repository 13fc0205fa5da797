#pragma once

#include "core/Prelude.h"

// Offers that take turns, and start again after the last.
struct SaleSettingDaily {
    struct DailyInfo {
        int32_t offerid = 0;
        int32_t days = 0; // for which it stays
        DESCRIBED(DailyInfo);
    };

    List<Shared<DailyInfo>> lists;
    DESCRIBED(SaleSettingDaily);
};

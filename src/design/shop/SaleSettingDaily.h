#pragma once

#include "core/Prelude.h"

// Offers that are shown one after the other. After the last, the first one follows.
struct SaleSettingDaily {
    struct DailyInfo {
        int32_t offerid = 0;
        int32_t days = 0; // number of days for which it is shown
        DESCRIBED(DailyInfo);
    };

    List<Shared<DailyInfo>> lists;
    DESCRIBED(SaleSettingDaily);
};

#pragma once

#include "core/Prelude.h"

// Clothes that are on sale for a limited time.
struct SaleDressupSettingDatas {
    struct SaleDressupSettingData {
        int32_t offerid = 0; // not used
        int32_t itemid = 0;
        int64_t starttime = 0; // Unix seconds
        int64_t endtime = 0;   // the first second after the sale
        int32_t duration = 0;  // not used
        DESCRIBED(SaleDressupSettingData);
    };

    List<Shared<SaleDressupSettingData>> datas = List<Shared<SaleDressupSettingData>>::Empty();
    DESCRIBED(SaleDressupSettingDatas);
};

#pragma once

#include "core/Prelude.h"

// The backgrounds of the home screen, by city. Not used.
struct HomeBGDatas {
    struct ProgressInfo {
        int32_t orderId = 0; // number of a stage in the city
        bool isPrev = false;
        DESCRIBED(ProgressInfo);
    };

    struct HomeBGData {
        int32_t cityId = 0;
        List<Shared<ProgressInfo>> progress = List<Shared<ProgressInfo>>::Empty();
        DESCRIBED(HomeBGData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<HomeBGData>> homebgdatas = Dict<int32_t, Shared<HomeBGData>>::Empty();

    Shared<HomeBGData> GetHomeBGData(int32_t cityid) const { return homebgdatas.Get(cityid); }
    DESCRIBED(HomeBGDatas);
};

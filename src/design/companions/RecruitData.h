#pragma once

#include "core/Prelude.h"

// The companions that can be recruited. Not used.
struct RecruitData {
    struct RecruitInfo {
        int32_t MewkinId = 0;
        int32_t Price = 0;
    };

    List<Shared<RecruitInfo>> RecruitableList = List<Shared<RecruitInfo>>::Empty();
};

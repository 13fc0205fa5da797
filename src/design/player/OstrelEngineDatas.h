#pragma once

#include "core/Prelude.h"

// Help for players who keep losing. A special offer of the shop switches it on.
struct OstrelEngineDatas {
    struct OstrelEngineBaseData {
        int32_t kind = 0;
        int32_t shopid = 0; // of the offer
        int32_t priority = 0;
        DESCRIBED(OstrelEngineBaseData);
    };
    // Fewer pieces of a colour that no goal needs.
    struct OstrelEngine1Data : OstrelEngineBaseData {
        int32_t ratio = 0;        // of that colour, where the others have 100
        int32_t losecountthr = 0; // after so many losses in a row
        int32_t interval = 0;     // seconds from one help to the next loss that counts
        DESCRIBED(OstrelEngine1Data);
    };

    int32_t version = 0;
    List<Shared<OstrelEngine1Data>> ae1datas;

    // Made by Initialize: the first entry of each offer, and these by priority, the highest first.
    Dict<int32_t, Shared<OstrelEngineBaseData>> datas = Dict<int32_t, Shared<OstrelEngineBaseData>>::Empty();
    List<Shared<OstrelEngineBaseData>> sortedlist = List<Shared<OstrelEngineBaseData>>::Empty();

    void Initialize();
    DESCRIBED(OstrelEngineDatas);
};

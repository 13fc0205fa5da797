#pragma once

#include "core/Prelude.h"

// Help for players who lose many times in a row. It is activated by a special offer in the shop.
struct OstrelEngineDatas {
    struct OstrelEngineBaseData {
        int32_t kind = 0;
        int32_t shopid = 0; // id of the offer
        int32_t priority = 0;
        DESCRIBED(OstrelEngineBaseData);
    };
    // Reduces the number of pieces of a colour that isn't needed for any goal.
    struct OstrelEngine1Data : OstrelEngineBaseData {
        int32_t ratio = 0;        // weight of that colour; the others have 100
        int32_t losecountthr = 0; // number of losses in a row after which the help starts
        int32_t interval = 0;     // seconds after the help in which losses don't count
        DESCRIBED(OstrelEngine1Data);
    };

    int32_t version = 0;
    List<Shared<OstrelEngine1Data>> ae1datas;

    // Made by Initialize: the first entry for each offer, and the entries by priority, the highest first.
    Dict<int32_t, Shared<OstrelEngineBaseData>> datas = Dict<int32_t, Shared<OstrelEngineBaseData>>::Empty();
    List<Shared<OstrelEngineBaseData>> sortedlist = List<Shared<OstrelEngineBaseData>>::Empty();

    void Initialize();
    DESCRIBED(OstrelEngineDatas);
};

#pragma once

#include "design/DesignTable.h"

// What tourists say after each step of the island. The texts are in MewkinReactionTableData. Not used.
struct MewkinTouristProgressData : DesignTable<MewkinTouristProgressData> {
    struct MewkinTouristProgressInfo {
        int32_t progressid = 0;
        int32_t tableid = 0;
        DESCRIBED(MewkinTouristProgressInfo);
    };

    int32_t version = 0;
    List<Shared<MewkinTouristProgressInfo>> mewkintouristprogressinfolist;
    Dict<int32_t, Shared<MewkinTouristProgressInfo>> MewkinReactionTableDict =
        Dict<int32_t, Shared<MewkinTouristProgressInfo>>::Empty(); // by step; made by Initialize

    void Initialize();
    Shared<MewkinTouristProgressInfo> GetMewkinTouristProgressInfoFromDictWithId(int32_t progressId) const {
        return MewkinReactionTableDict.Get(progressId);
    }
    DESCRIBED(MewkinTouristProgressData);
};

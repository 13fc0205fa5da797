#pragma once

#include "design/DesignTable.h"

// What companions say when they are touched.
struct MewkinReactionTableData : DesignTable<MewkinReactionTableData> {
    struct MewkinReactionTableInfo {
        int32_t tableid = 0;
        List<Text> wordkeylist; // one is chosen at random
        int32_t meowFlg = 0;    // 1 if a cat's voice is played
        DESCRIBED(MewkinReactionTableInfo);
    };

    int32_t version = 0;
    List<Shared<MewkinReactionTableInfo>> mewkinreactiontableinfolist;
    Dict<int32_t, Shared<MewkinReactionTableInfo>> MewkinReactionTableDict =
        Dict<int32_t, Shared<MewkinReactionTableInfo>>::Empty(); // made by Initialize

    void Initialize();
    Shared<MewkinReactionTableInfo> GetMewkinReactionTableInfoFromDictWithId(int32_t tableid) const {
        return MewkinReactionTableDict.Get(tableid);
    }
    DESCRIBED(MewkinReactionTableData);
};

#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"
#include "engine/values/DateTime.h"

// Changes to the moves of single stages, as the server publishes them.
struct StageAdjustData {
    struct AdjustData {
        int32_t stageid = 0;
        int32_t adjustmovenum = 0;          // added
        int32_t adjustmovenum_absolute = 0; // from 10 on, the moves themselves
        DateTime date;
        DESCRIBED(AdjustData);
    };

    List<Shared<AdjustData>> adjustlist = List<Shared<AdjustData>>::Empty();
    // The first entry of each stage; made by Init.
    Dict<int32_t, Shared<AdjustData>> AdjustDataDict = Dict<int32_t, Shared<AdjustData>>::Empty();

    void Init();
    static Bytes Serialize(const StageAdjustData& table);
    // Throws for bytes that hold no table, so that the caller can fall back on an older copy.
    static Shared<StageAdjustData> Deserialize(ByteView bytes);
    DESCRIBED(StageAdjustData);
};

#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"
#include "engine/values/DateTime.h"

// Changes to the number of moves in some stages, which the server publishes.
struct StageAdjustData {
    struct AdjustData {
        int32_t stageid = 0;
        int32_t adjustmovenum = 0;          // added to the number of moves
        int32_t adjustmovenum_absolute = 0; // if at least 10, replaces the number of moves
        DateTime date;                      // not used
        DESCRIBED(AdjustData);
    };

    List<Shared<AdjustData>> adjustlist = List<Shared<AdjustData>>::Empty();
    // The first entry for each stage. Made by Init.
    Dict<int32_t, Shared<AdjustData>> AdjustDataDict = Dict<int32_t, Shared<AdjustData>>::Empty();

    void Init();
    static Bytes Serialize(const StageAdjustData& table);
    // Throws if the bytes are no valid table, so that the caller can use an older copy.
    static Shared<StageAdjustData> Deserialize(ByteView bytes);
    DESCRIBED(StageAdjustData);
};

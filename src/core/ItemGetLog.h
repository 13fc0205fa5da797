#pragma once

#include "core/Prelude.h"

namespace Define::ActionLog {
enum class GET_SPOT : int32_t;
}

// An item that the player got.
struct ItemGetLog {
    int32_t ItemId = 0;
    int32_t Num = 0;
    int32_t NumBefore = 0;
    int32_t NumAfter = 0;
    Define::ActionLog::GET_SPOT Source{};
    int64_t GetId = 0; // the time, in Unix seconds
    int64_t SourceId1 = 0;
    int64_t SourceId2 = 0;
    bool HasPlayId = false;
    bool IsSentAtOnce = false;
};

#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"

// A rank of the cat's power in the list of them, with the skill that it brings.
struct RireRankVerticalViewData {
    ENUM(DispType, int32_t, None /* no skill */, Acquire, UnAcquire, ComingSoon);

    int32_t Rank = 0;
    int32_t Point = 0; // that it takes
    Text RankIconName, SkillIconName, SkillThumbName;
    DispType Type{};
    Text SkillNameWordingKey;
    Text SkillDetail; // in the player's language
    bool IsSelected = false;
    bool IsNext = false; // to be reached
    Callback<int32_t> OnClickedAction;
};

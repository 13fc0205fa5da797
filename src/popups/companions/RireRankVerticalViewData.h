#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"

// A row of the rank list: a rank of the cat's power with the skill that it unlocks.
struct RireRankVerticalViewData {
    ENUM(DispType, int32_t, None /* no skill */, Acquire, UnAcquire, ComingSoon);

    int32_t Rank = 0;
    int32_t Point = 0; // cat power needed for this rank
    Text RankIconName, SkillIconName, SkillThumbName;
    DispType Type{};
    Text SkillNameWordingKey;
    Text SkillDetail; // localized
    bool IsSelected = false;
    bool IsNext = false; // the next rank to reach
    Callback<int32_t> OnClickedAction;
};

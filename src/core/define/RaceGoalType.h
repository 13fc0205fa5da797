#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define {

// The state or result of a race or ranking battle.
ENUM(RaceGoalType, int32_t, Start, Running, Draw, Win, Lose, ByeWin);

} // namespace Define

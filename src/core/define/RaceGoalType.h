#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define {

// How a race or ranking battle ends.
ENUM(RaceGoalType, int32_t, Start, Running, Draw, Win, Lose, ByeWin);

} // namespace Define

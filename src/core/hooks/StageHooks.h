#pragma once

#include "core/hooks/Hook.h"
#include "engine/values/Random.h"

// The puzzle.
namespace StageHooks {

// A draw of the puzzle's seeded generator: from min up to, but not, end.
inline Hook<int(int min, int end)> PuzzleRandom{static_cast<int (*)(int, int)>(Random::Range)};
// How many frames a second it is set to.
inline Hook<int32_t()> PuzzleFrameRate{ToCome(), [] { return 60; }};
// The stage being played is tried out in the editor of stages.
inline Hook<bool()> IsStageEditorTestPlay{ToCome()};

} // namespace StageHooks

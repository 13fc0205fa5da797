#pragma once

#include "core/hooks/Hook.h"
#include "engine/async/Callback.h"
#include "engine/values/Random.h"

// The puzzle.
namespace StageHooks {

// A draw of the puzzle's seeded generator: from min up to, but not, end.
inline Hook<int(int min, int end)> PuzzleRandom{static_cast<int (*)(int, int)>(Random::Range)};
// The stage being played is only tried out: a first win pays nothing, no story comes and no next stage, and the
// analytics don't hear of it.
inline Hook<bool()> IsTestPlay;
// Plays a story, of which the island's progress knows by the second number. The answer always comes, and tells whether
// the story could be shown.
inline Hook<void(int32_t story, int32_t progress, const Callback<bool>& ended)> PlayStory{
    [](int32_t, int32_t, const Callback<bool>& ended) { ended(false); }};
// The next loading screen shows the tip that follows the lesson about diagonal moves, or the one about monsters.
inline Hook<void()> TellOfDiagonalsNext;
inline Hook<void()> TellOfMonstersNext;

} // namespace StageHooks

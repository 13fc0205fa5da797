#pragma once

#include "core/hooks/Hook.h"
#include "engine/async/Callback.h"
#include "engine/values/Random.h"

// Calls from other features to the puzzle.
namespace StageHooks {

// Draws a number from the puzzle's seeded generator, from min to end - 1.
inline Hook<int(int min, int end)> PuzzleRandom{static_cast<int (*)(int, int)>(Random::Range)};
// True while a developer tests a stage. Then a first win gives no reward, neither a story nor the next stage follows,
// and nothing is sent to the analytics.
inline Hook<bool()> IsTestPlay;
// Plays a story. The progress is the step under which the island's progress records it. The callback is always called,
// and tells whether the story could be shown.
inline Hook<void(int32_t story, int32_t progress, const Callback<bool>& ended)> PlayStory{
    [](int32_t, int32_t, const Callback<bool>& ended) { ended(false); }};
// These choose the tip on the next loading screen: the one after the tutorial about diagonal moves, or the one about
// monsters.
inline Hook<void()> TellOfDiagonalsNext;
inline Hook<void()> TellOfMonstersNext;

} // namespace StageHooks

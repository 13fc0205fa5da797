#pragma once

#include "engine/anim/AnimationId.h"

namespace engine {

// What a layer of an animator plays at this moment.
struct AnimatorState {
    int Layer = 0;
    int32_t ShortId = 0; // of the name alone; 0 when there is no state
    int32_t FullId = 0;  // of "Base Layer." and the name
    // Counts the passes of the clip and goes on past 1, also without a loop. What is missing is well past its end, so
    // that nobody waits for it.
    float NormalizedTime = 2;
    float Length = 0; // seconds of one pass
    bool Loops = false;

    // "Walk", "Base Layer.Walk" or the number of either.
    bool Is(AnimationId state) const { return state.Value != 0 && (state.Value == ShortId || state.Value == FullId); }
};

} // namespace engine

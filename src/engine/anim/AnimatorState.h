#pragma once

#include "engine/anim/AnimationId.h"

namespace engine {

// The state that a layer of an animator currently plays.
struct AnimatorState {
    int Layer = 0;
    int32_t ShortId = 0; // the CRC-32 of the name; 0 if there is no state
    int32_t FullId = 0;  // the CRC-32 of "Base Layer." and the name
    // The time in multiples of the clip's length. It keeps growing beyond 1, even without a loop. A missing state has
    // passed its end, so that nobody waits for it.
    float NormalizedTime = 2;
    float Length = 0; // of the clip at the state's speed, in seconds
    bool Loops = false;

    // Accepts "Walk", "Base Layer.Walk", or the number of either.
    bool Is(AnimationId state) const { return state.Value != 0 && (state.Value == ShortId || state.Value == FullId); }
};

} // namespace engine

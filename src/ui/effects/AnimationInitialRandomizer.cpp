/*
 * Restarts the current animation at a random point whenever its object is enabled.
 */
#include "ui/effects/AnimationInitialRandomizer.h"

#include "engine/anim/Animator.h"
#include "engine/values/Random.h"

COMPONENT(AnimationInitialRandomizer);

void AnimationInitialRandomizer::OnEnable() {
    // Plays the state that is already current on layer 0; only its normalized time changes,
    // between 0 and 1.
    if (const Ref<Animator> animator = GetComponent<Animator>())
        animator->Play(animator->CurrentState().ShortId, 0, Random::Range(0.0f, 1.0f));
}

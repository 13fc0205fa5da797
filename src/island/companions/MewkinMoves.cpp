/*
 * Passes requests for animations on to the companion's animator, by a cut or by a blend, and tells
 * whether a state is running or has ended. The routines start a state and then wait for its end.
 * All of it has to work without an animator: plays do nothing, and waits for an end are over.
 */
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorState.h"
#include "island/companions/MewkinBaseController.h"

// What a companion does: the states of its animator.

void MewkinBaseController::PlayAnimation(AnimationId state, int32_t layer, float normalizedTime) {
    if (mAnimator) mAnimator->Play(state, layer, normalizedTime);
}

Routine MewkinBaseController::PlayAnimationRoutine(Text stateName, int32_t layer, float normalizedTime) {
    PlayAnimation(stateName, layer, normalizedTime);
    // Lets the new state begin before the first check, which could otherwise still see the old one
    // at its end.
    co_await Seconds(0);
    co_await Until([this] { return IsEndAnimation(); });
}

void MewkinBaseController::CrossFadeAnimation(AnimationId state, float duration, int32_t layer, float timeOffset,
                                              bool isFixedTime) {
    if (!mAnimator) return;
    // With isFixedTime the duration is in seconds, otherwise it is a share of the state's length.
    if (isFixedTime) mAnimator->CrossFade(state, duration, layer, timeOffset);
    else mAnimator->CrossFadeShare(state, duration, layer, timeOffset);
}

Routine MewkinBaseController::CrossFadeAnimationRoutine(int32_t state, float seconds, int32_t layer, float timeOffset) {
    CrossFadeAnimation(state, seconds, layer, timeOffset, true);
    // The blend's time is waited out before the end is checked, so this lasts at least the given
    // seconds, even without an animator.
    co_await Seconds(seconds);
    co_await Until([this, layer] { return !mAnimator || mAnimator->HasEnded(layer); });
}

void MewkinBaseController::PlayWaitAnimation(float seconds) {
    if (!MewkinInfo) return;
    // The override replaces the wait state from the cat's record, but only for a cat that has a
    // record.
    const Text& state = OverrideWaitAnimName.IsEmpty() ? MewkinInfo->waitanimation : OverrideWaitAnimName;
    CrossFadeAnimation(state, seconds, 0, 0, true);
}

void MewkinBaseController::PlayWalkAnimation() {
    if (MewkinInfo) PlayAnimation(MewkinInfo->walkanimation);
}

bool MewkinBaseController::IsEndAnimation(int32_t layer) const {
    // A time of 1 is one full run. A looping state at 2.5 therefore counts as ended too.
    return !mAnimator || mAnimator->CurrentState(layer).NormalizedTime >= 1;
}

// False without an animator, so a caller that got true may use mAnimator.
bool MewkinBaseController::CheckAnimationName(const Text& name) const {
    return mAnimator && mAnimator->CurrentState().Is(name);
}

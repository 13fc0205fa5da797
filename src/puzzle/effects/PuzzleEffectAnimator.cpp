/*
 * Hands a request number to the animator at each use, and lets the effect end with its animation.
 */
#include "puzzle/effects/PuzzleEffectAnimator.h"

#include "engine/anim/Animator.h"
#include "ui/effects/AnimationEvents.h"

COMPONENT(PuzzleEffectAnimator, BASE(PuzzlePoolObject), FIELD(mAnim), FIELD(mAnimRequestNo));
COMPONENT(PuzzleEffectSmokeDrubbo, BASE(PuzzleEffectAnimator));

void PuzzleEffectAnimator::Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) {
    PuzzlePoolObject::Init(key, pool, finishcb);
    if (!mAnim) return;
    mAnim->SetInteger("AnimRequest", mAnimRequestNo);
    // Without AnimationEvents, EndWithAnimation would end the effect at once.
    if (GetComponent<AnimationEvents>()) EndWithAnimation();
}

/*
 * Ends an effect by a call to DestroyObject or by the event of its animation, and returns it to
 * the pool given to Init.
 */
#include "puzzle/effects/PuzzlePoolObject.h"

#include "engine/anim/Animator.h"
#include "puzzle/effects/PuzzleEffectPool.h"
#include "ui/effects/AnimationEvents.h"

COMPONENT(PuzzlePoolObject, OPERATION(DestroyObject));

void PuzzlePoolObject::Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) {
    mAddressKey = key;
    mPool = pool;
    mFinishCb = finishcb;
}

void PuzzlePoolObject::DestroyObject() {
    // The callback is taken out before it is called, so a second or nested call finds it empty.
    const Finish finished = std::exchange(mFinishCb, {});
    finished(this);
    OnEnd();
    // This comes last, because the pool deactivates the object.
    if (mPool) mPool->Set(mAddressKey, this);
    else Destroy(GetSceneObject());
}

void PuzzlePoolObject::EndWithAnimation() {
    if (EndsByItself()) return;
    const Ref<AnimationEvents> events = GetComponent<AnimationEvents>();
    const Ref<Animator> animator = GetComponent<Animator>();
    if (!events || (animator && !animator->Controller())) return DestroyObject();
    // The handler stays there for the next use of the effect.
    if (!events->mOnAnimationFinish.Contains(this, &PuzzlePoolObject::DestroyObject))
        events->mOnAnimationFinish.Set(this, &PuzzlePoolObject::DestroyObject);
}

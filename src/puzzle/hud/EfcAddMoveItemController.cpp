/*
 * Lets the events of the object's animation drive the item: the first starts the flight to the
 * counter, the second lets the waiting actions continue, the third plays a sound, and the end
 * destroys the object. Without AnimationEvents, Init ends the item at once.
 */
#include "puzzle/hud/EfcAddMoveItemController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/tween/TransformTweens.h"
#include "ui/effects/AnimationEvents.h"

COMPONENT(EfcAddMoveItemController);

void EfcAddMoveItemController::Init(Vector3 posMoveNum, const Callback<>& next) {
    m_Next = next;
    const Ref<AnimationEvents> events = GetComponent<AnimationEvents>();
    if (!events) return End();
    constexpr float Flight = 0.45f;
    events->mOnAnimationEvent1.Append(this, [this, posMoveNum] { TweenPosition(GetTransform(), posMoveNum, Flight); });
    events->mOnAnimationEvent2.Append(this, &EfcAddMoveItemController::GoOn);
    events->mOnAnimationEvent3.Append(this, [] { SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018); });
    events->mOnAnimationFinish.Append(this, &EfcAddMoveItemController::End);
}

void EfcAddMoveItemController::GoOn() {
    IsNextPerformance = true;
    // The second event and End both come here. m_Next is emptied before it is called, so the
    // caller's callback runs once, even if it leads back to this object.
    std::exchange(m_Next, {})();
}

void EfcAddMoveItemController::End() {
    GoOn();
    Destroy(GetSceneObject());
}

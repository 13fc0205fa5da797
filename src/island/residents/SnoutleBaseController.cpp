/*
 * Moves a pig about and plays its animations. Walking and running share Go, which blends to the
 * state, then turns and moves the pig at once, while a chair jump takes its progress from the
 * animation itself. The routines return when the movement is done, so that a caller can await one
 * after another.
 */
#include "island/residents/SnoutleBaseController.h"

#include "engine/anim/Animator.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"

#include <algorithm>

COMPONENT(SnoutleBaseController, FIELD(mAnimator), FIELD(mRenderer));

void SnoutleBaseController::Do(const char* state) {
    if (mAnimator) mAnimator->CrossFade(state, 0.4f);
}

void SnoutleBaseController::RandomTimingWaitSnoutle() {
    if (!mAnimator) return;
    const int32_t drawn = Random::Range(0, 100);
    // One draw picks both the clip and its starting point: 37 is odd and gives idle02 from 0.37,
    // 40 gives idle01 from 0.4.
    mAnimator->Play(drawn % 2 ? WAIT2_ANIMATION : WAIT1_ANIMATION, 0, static_cast<float>(drawn) / 100);
}

void SnoutleBaseController::SetRendererActive(bool isActive) {
    if (mRenderer) mRenderer->GetSceneObject()->SetActive(isActive);
}

Routine SnoutleBaseController::LookAtSnoutle(Vector3 point, float seconds) {
    const Vector3 at = GetTransform()->Position();
    point.y = at.y;
    // A point right above, below or at the pig gives no direction to turn to.
    if ((point - at).LengthSquared() < 1e-6f) co_return;
    co_await TweenLookAt(GetTransform(), point, seconds).SetEase(Ease::Linear);
}

Routine SnoutleBaseController::Go(Vector3 to, const char* state, float secondsToTurn, float speed) {
    Do(state);
    // Created before the turn is awaited, so that both overlap. The speed is a rate, not a
    // duration: 4.6 units at 2.3 take 2 seconds.
    const Tween move = TweenPosition(GetTransform(), to, speed).SetBySpeed().SetEase(Ease::Linear);
    co_await LookAtSnoutle(to, secondsToTurn);
    co_await move;
}

Routine SnoutleBaseController::WalkSnoutle(Vector3 to, float secondsToTurn, float speed) {
    return Go(to, WALK_ANIMATION, secondsToTurn, speed);
}
Routine SnoutleBaseController::RunSnoutle(Vector3 to, float secondsToTurn, float speed) {
    return Go(to, RUN_ANIMATION, secondsToTurn, speed);
}

// Moves with the animation, but fast at first.
Routine SnoutleBaseController::JumpChairInOut(Vector3 end, Quaternion rotation, const char* state) {
    const Vector3 begin = GetTransform()->Position();
    const Quaternion before = GetTransform()->Rotation();
    if (mAnimator) mAnimator->Play(state, 0, 0);
    for (float share = 0; share < 1 && mAnimator;) {
        // Lets a frame pass, so that the time read next belongs to the state just played.
        co_await Seconds(0);
        const float gone = std::clamp(mAnimator ? mAnimator->CurrentState().NormalizedTime : 1.0f, 0.0f, 1.0f);
        // Half of the clip gives 0.5 * 1.5 = 0.75 of the way, and the whole clip gives 1.
        share = gone * (2 - gone);
        GetTransform()->SetPosition(begin + (end - begin) * share);
        GetTransform()->SetRotation(Slerp(before, rotation, share));
    }
    // Also reached without an animator, and then the pig is put there at once.
    GetTransform()->SetPosition(end);
    GetTransform()->SetRotation(rotation);
}

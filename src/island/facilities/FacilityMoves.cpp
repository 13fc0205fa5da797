#include "island/facilities/FacilityMoves.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinBaseController.h"

#include <algorithm>

namespace FacilityMoves {

static constexpr float MomentToSlide = 0.2f;

Pose Pose::Of(const Transform& at) { return {at.Position(), at.Rotation()}; }

Routine AwaitEnd(Cat companion) {
    co_await Seconds(0); // the state begins with the next step of the animators
    co_await Until([companion] { return !companion || companion->IsEndAnimation(); });
}

Routine playAnimationSets(Cat companion, FacilityTargetPos::AnimationSets sets, bool isWait) {
    if (sets.IsEmpty() || !companion) co_return;
    const FacilityTargetPos::AnimationSet& set = sets[Random::Range(0, sets.Count())];
    companion->ChangeEmotion(set.EmotionType, false);
    if (companion->mAnimator) companion->mAnimator->SetSpeed(1);
    companion->CrossFadeAnimation(set.AnimationType, 0.2f);
    co_await Seconds(0.2f);
    if (isWait) co_await AwaitEnd(companion);
}

Routine Play(Cat companion, Text state, float speed) {
    if (!companion) co_return;
    if (companion->mAnimator) companion->mAnimator->SetSpeed(speed);
    companion->PlayAnimation(state);
    co_await AwaitEnd(companion);
}

Routine WalkMewkin(Cat companion, Vector3 to, float lookAtSpeed, float MoveSpeed, bool force) {
    if (!companion) co_return;
    const int32_t walk = companion->GetWalkAnimationHash();
    if (companion->mAnimator && (force || companion->mAnimator->CurrentState().ShortId != walk))
        companion->CrossFadeAnimation(walk, 0.1f, 0, 0, true);
    const Tween move = TweenPosition(companion->GetTransform(), to, MoveSpeed).SetBySpeed().SetEase(Ease::Linear);
    co_await LookAtMewkin(companion, to, lookAtSpeed);
    co_await move;
}

Routine WalkAlong(Cat companion, List<Vector3> way) {
    constexpr float SecondsToTurn = 0.4f, Speed = 2.3f;
    for (const Vector3& point : way) co_await WalkMewkin(companion, point, SecondsToTurn, Speed);
}

void WaitMewkin(const Cat& companion) {
    const int32_t wait = companion->GetWaitAnimationHash();
    if (companion->mAnimator && companion->mAnimator->CurrentState().ShortId != wait)
        companion->CrossFadeAnimation(wait, 0.1f, 0, 0, true);
}

Routine LookAtMewkin(Cat companion, Vector3 point, float lookAtSpeed) {
    if (!companion) co_return;
    const Vector3 at = companion->GetTransform()->Position();
    point.y = at.y;
    if ((point - at).LengthSquared() < 1e-10f) co_return;
    co_await TweenLookAt(companion->GetTransform(), point, lookAtSpeed).SetEase(Ease::Linear);
}

Routine RotateMewkin(Cat companion, Quaternion rotation, float duration) {
    if (companion) co_await TweenRotation(companion->GetTransform(), rotation.EulerAngles(), duration);
}

static void Blend(Transform& who, const Pose& from, const Pose& to, float share) {
    who.SetPosition(from.Position + (to.Position - from.Position) * share);
    who.SetRotation(Slerp(from.Rotation, to.Rotation, share));
}

static Routine SlideBy(Cat companion, Pose from, Pose to, Text state, bool isJump) {
    float seconds = 0;
    if (companion && !state.IsEmpty()) {
        if (companion->mAnimator) companion->mAnimator->SetSpeed(1);
        companion->PlayAnimation(state);
    }
    while (companion) {
        co_await Seconds(0);
        if (!companion) co_return;
        seconds += Time::Delta();
        const bool isByMotion = !state.IsEmpty() && companion->mAnimator;
        const float gone = isByMotion ? companion->mAnimator->CurrentState().NormalizedTime : seconds / MomentToSlide;
        const float share = std::clamp(gone, 0.0f, 1.0f);
        Blend(*companion->GetTransform(), from, to, isJump ? share * (2 - share) : share);
        if (share >= 1) co_return;
    }
}

Routine Slide(Cat companion, Pose from, Pose to, Text state) { return SlideBy(companion, from, to, state, false); }
Routine JumpChairInOut(Cat companion, Text animName, Pose from, Pose to) {
    return SlideBy(companion, from, to, animName, true);
}

} // namespace FacilityMoves

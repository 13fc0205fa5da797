/*
 * Takes a cat over land and pier, into the water and back ashore, by switching between two ways to
 * move. Normal places are reached with the navigation agent; places with IgnoreNavMesh, the dive
 * and the swim use tweens while the agent is off. Each walk with the agent calls ReturnToGround()
 * first, so it works even if a dive was cut short before its end.
 */
#include "island/residents/MewkinBotS0001DiveController.h"

#include "engine/anim/Animator.h"
#include "engine/tween/TransformTweens.h"
#include "island/companions/MewkinBaseController.h"
#include "island/facilities/FacilityMoves.h"

COMPONENT(MewkinBotS0001DiveController, BASE(MewkinSwimmerController), FIELD(ShorePoint));

Routine MewkinBotS0001DiveController::ActionRoutine(Target point) {
    constexpr float Speed = 6;
    co_await MoveTargetRoutine(point, Speed);
    if (point->IsUniqueAction) co_await UniqueAction(point);
    else if (point->DrawAction()) co_await DoActions(point);
}

Routine MewkinBotS0001DiveController::MoveTargetRoutine(Target point, float speed) {
    const Vector3 to = point->GetTransform()->Position();
    if (!point->IgnoreNavMesh) {
        ReturnToGround();
        const bool isTakingOff = point->Name() == "MoveTarget0001";
        co_await FacilityMoves::WalkOver(BotMewkin, to, speed,
                                         isTakingOff ? "pawmo_00_023_dash_loop" : "island_normal_run");
        co_return;
    }
    LeaveGround();
    if (!BotMewkin) co_return;
    constexpr float PaceOverPier = 2.8f;
    // The time follows from the distance, but is at least a second: 14 units take 5 seconds, 1.4
    // units take 1 and not 0.5. The speed parameter counts only for walks with the agent.
    const float seconds = std::max(1.0f, Distance(BotMewkin->GetTransform()->Position(), to) / PaceOverPier);
    Do("island_normal_run", 1, 0.2f);
    co_await TweenPosition(BotMewkin->GetTransform(), to, seconds).SetEase(Ease::Linear);
    if (const Target next = point->DrawNext(); next && BotMewkin)
        co_await FacilityMoves::LookAtMewkin(BotMewkin, next->GetTransform()->Position(), 0.25f);
}

Routine MewkinBotS0001DiveController::UniqueAction(Target point) {
    constexpr float Depth = 3;
    if (!DivePoint || !ShorePoint || !BotMewkin) co_return;
    LeaveGround();
    const Ref<Transform> body = BotMewkin->GetTransform();
    const Vector3 water = DivePoint->Position(), shore = ShorePoint->Position();
    co_await Jump(water, true);
    // Speed 0 holds the pose at the end of the jump while the cat sinks.
    if (BotMewkin && BotMewkin->mAnimator) BotMewkin->mAnimator->SetSpeed(0);
    co_await TweenPosition(body, water - Vector3(0, Depth, 0), 0.5f).SetEase(Ease::OutQuint);
    Do("swim", 1.5f);
    co_await TweenPosition(body, water, 1.5f).SetEase(Ease::Linear);
    // Kept and not awaited yet, so that the cat turns to the shore during the first of the 2.5
    // seconds. Awaiting it below waits for the rest.
    const Tween swim = TweenPosition(body, shore, 2.5f);
    co_await FacilityMoves::LookAtMewkin(BotMewkin, shore, 1);
    co_await swim;
    Do("island_normal_run", 1.5f);
    if (const Target next = point->DrawNext()) co_await TweenPosition(body, next->GetTransform()->Position(), 1.5f);
    ReturnToGround();
}

/*
 * Takes a tourist through a facility as a chain of routines. UpdateWaitPositionRoutine brings it
 * to a place in the queue, and CheckWaitPositionRoutine moves it up when a place ahead is free. At
 * the front, CheckExecutePositionRoutine waits for a free place and then runs the whole visit,
 * with StayOnPath for places that have a path. ReserveMewkinList holds the order of the queue,
 * while the entries of WaitPosList and ExecutePosList record who holds which place. A place is
 * claimed before the walk to it starts, so that two visitors don't head for the same one.
 */
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Tweens.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityBaseController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/signs/TouristGetTargetController.h"

#include <algorithm>
#include <cmath>

// A visit: the queue, the way in, what is done there, and the way out.

using S = MewkinTouristController::TouristStates;
using FacilityMoves::Pose, FacilityMoves::Stand, FacilityMoves::Walk, FacilityMoves::WalkOver;

static constexpr float SpeedInQueue = 1.5f, SpeedToPlace = 2.25f, SpeedOnPath = 2;

namespace {

void Put(MewkinTouristController& tourist, const Pose& pose) {
    tourist.GetTransform()->SetPosition(pose.Position);
    tourist.GetTransform()->SetRotation(pose.Rotation);
}

} // namespace

FacilityBaseController::Occupied::~Occupied() {
    // The facility was set up again, and a figure holds the place now.
    const bool isFigures = !Place->Mewkin && Place->IsUsedDummy;
    // Frees the place if nobody is entered there or it still is this visitor's. Another visitor
    // who has it by now keeps it.
    if (!isFigures && (!Place->Mewkin || Place->Mewkin.Get() == Who)) Place->Free();
}

// Both end at once, so the visit goes straight on where they are awaited.
Routine FacilityBaseController::UniqueActionRoutine(Tourist, int32_t, float) { co_return; }
Routine FacilityBaseController::UniqueActionAfterRoutine(Tourist, int32_t, float) { co_return; }

// The queue

Routine FacilityBaseController::UpdateWaitPositionRoutine(Tourist tourist, int32_t index) {
    // Without an object for this place, the tourist queues where it stands.
    const Ref<SceneObject> place = WaitPosList[index]->TargetPosition;
    if (place) co_await WalkOver(tourist, place->GetTransform()->Position(), SpeedInQueue);
    Stand(tourist);
    tourist->PlayWaitAnimation(0.2f);
    if (place) co_await FacilityMoves::RotateMewkin(tourist, place->GetTransform()->Rotation(), 0.2f);
    tourist->ChangeTouristState(S::EVENT_PERFORM_WAIT2);
    // Only the front of the queue looks for a place in the facility. The others wait to move up.
    tourist->Perform(index == 0 ? CheckExecutePositionRoutine(tourist, 0, false)
                                : CheckWaitPositionRoutine(tourist, index));
}

Routine FacilityBaseController::CheckWaitPositionRoutine(Tourist tourist, int32_t index) {
    while (true) {
        co_await Seconds(0);
        // Drops those who have left before the order is read, so that the rest move up: if the
        // first of three is gone, the third finds itself at 1 instead of 2.
        ReserveMewkinList.RemoveIf([](const Tourist& one) { return !one || !one->IsPerforming(); });
        const int32_t place = ReserveMewkinList.IndexOf(tourist);
        if (place < 0) { // the queue no longer exists
            SendAway(tourist);
            co_return;
        }
        if (tourist->CheckTouristState(S::TAP_REACTION)) continue;
        // Being further ahead in the list isn't enough. The place there must have been given up
        // too, so the tourist may wait here for some frames.
        if (place < index && !WaitPosList[place]->IsUsed) {
            // Takes back the saved animation and clears the saved name, which Fidget reads as not
            // yet begun.
            tourist->OverrideWaitAnimName = std::exchange(tourist->BackupAnimName, "");
            if (WaitPosList[index]->Mewkin == tourist) WaitPosList[index]->Free();
            WaitPosList[place]->IsUsed = true;
            WaitPosList[place]->Mewkin = tourist;
            tourist->Perform(UpdateWaitPositionRoutine(tourist, place));
            co_return;
        }
        if (!IsDurationWait && tourist->IsEndAnimation()) Fidget(tourist);
    }
}

// Lets one visitor at a time clean itself once, and then wait as before.
void FacilityBaseController::Fidget(const Tourist& tourist) {
    constexpr float Likely = 0.3f, Fade = 0.2f;
    if (tourist->BackupAnimName.IsEmpty()) {
        if (Random::Value() < Likely) return;
        tourist->BackupAnimName = std::exchange(tourist->OverrideWaitAnimName, "pawmo_04_160_grooming");
    } else tourist->OverrideWaitAnimName = tourist->BackupAnimName;
    tourist->PlayWaitAnimation(Fade);
    // The flag belongs to the facility, not to the visitor. While the blend lasts, no other
    // visitor starts, and the end of this animation isn't judged too early.
    IsDurationWait = true;
    CallAfter(this, Fade, [this] { IsDurationWait = false; });
}

// The visit

Routine FacilityBaseController::CheckExecutePositionRoutine(Tourist tourist, int32_t index, bool isWarp) {
    // A negative number means that no place is free. It is asked again each frame, except while
    // the tourist reacts to a tap, so that it doesn't leave in the middle of that.
    int32_t taken = CheckExecutePosition(tourist);
    while (taken < 0) {
        co_await Seconds(0);
        if (!tourist->CheckTouristState(S::TAP_REACTION)) taken = CheckExecutePosition(tourist);
    }
    const Shared<ExecutePosData> place = ExecutePosList[taken];
    // Gives the place back when this routine ends, even if the visit is cut short. The shared
    // pointer keeps the entry alive until then, whatever happens to the list.
    const Occupied stay(place, tourist);
    // Only now that the next place is held does the queue move up. A negative index means that the
    // tourist holds no place in the queue.
    if (index >= 0 && WaitPosList[index]->Mewkin == tourist) WaitPosList[index]->Free();
    ReserveMewkinList.Remove(tourist);
    tourist->OverrideWaitAnimName = "";
    tourist->BackupAnimName = "";
    tourist->ChangeTouristState(S::EVENT_PERFORM_WAIT);

    const Ref<SceneObject> target = place->DummyAgent ? place->DummyAgent : place->ExecutePosition;
    if (target) {
        co_await FacilityMoves::playAnimationSets(tourist, WayPointAnimations, !isWarp);
        const Ref<FacilityTargetPos> path = target->GetComponent<FacilityTargetPos>();
        if (!isWarp) co_await WalkIn(tourist, place, path);
        Stand(tourist);
        co_await FacilityMoves::playAnimationSets(tourist, EntranceAnimations, !isWarp);
        if (path) co_await StayOnPath(tourist, taken, path, isWarp);
        else {
            const Ref<SceneObject> at = place->DummyAgent       ? place->DummyAgent
                                        : place->TargetPosition ? place->TargetPosition
                                                                : EntranceObject;
            if (isWarp && at) Put(*tourist, Pose::Of(*at->GetTransform()));
            co_await UniqueActionRoutine(tourist, taken, place->ActionTimer);
        }
    }
    // The visit may have ended where no path leads, so the tourist gets back to walkable ground
    // before its state lets it choose something new.
    co_await FacilityMoves::ReturnToWay(tourist, WayOn());
    tourist->ChangeTouristState(S::ACTION_SELECT);
    // The place still counts as taken until this has ended, since stay lives as long as the
    // routine.
    co_await UniqueActionAfterRoutine(tourist, taken, place->ActionTimer);
}

Routine FacilityBaseController::WalkIn(Tourist tourist, Shared<ExecutePosData> place, Ref<FacilityTargetPos> path) {
    if (path) {
        // The path sets the transform directly, and the agent would otherwise work against it.
        Stand(tourist);
        Walk(tourist, SpeedOnPath);
        co_await path->WayEntranceRoutine(tourist->GetTransform(), SpeedOnPath);
        co_return;
    }
    // Without a path the agent leads to the place's own target, or else to the entrance. With
    // neither, the tourist stays where it is.
    const Ref<SceneObject> before = place->TargetPosition ? place->TargetPosition : EntranceObject;
    if (before) co_await WalkOver(tourist, before->GetTransform()->Position(), SpeedToPlace);
}

Routine FacilityBaseController::StayOnPath(Tourist tourist, int32_t index, Ref<FacilityTargetPos> path, bool isWarp) {
    using Wait = FacilityTargetPos::WaitAnimationType;
    const Shared<ExecutePosData> place = ExecutePosList[index];
    const Ref<Transform> body = tourist->GetTransform();
    const Pose seat = Pose::Of(*path->GetTransform());
    // Where the tourist leaves the path for the seat, and later returns to. After a warp there was
    // no approach, so it is the seat itself, and the slide out only turns the tourist.
    Pose before = seat;
    if (!isWarp) {
        if (path->StartAnimations.IsEmpty()) Walk(tourist, SpeedOnPath);
        else co_await FacilityMoves::playAnimationSets(tourist, path->StartAnimations, false);
        // Stops TargetSize before the last point. The slide covers what remains up to the seat.
        co_await path->WayThereRoutine(body, SpeedOnPath, place->TargetSize);
        tourist->ResetEmotion();
        before = Pose::Of(*body);
        co_await FacilityMoves::Slide(tourist, before, seat, path->TargetInAnimation);
    }
    // Sets the exact pose, which a warped tourist hasn't reached by any other means.
    Put(*tourist, seat);
    Stand(tourist);
    // In seconds, or in loops of the animation if WaitAnimationClip is set.
    place->ActionTimer = Random::Range(path->WaitSecond.x, path->WaitSecond.y);

    const Wait wait = path->WaitAnimationSetting;
    if (wait == Wait::UniqueAction) co_await UniqueActionRoutine(tourist, index, place->ActionTimer);
    else {
        // A path that names no animation also uses the figure's motions. If there is no figure
        // either, the usual waiting animation plays.
        const bool isLikeDummy = wait == Wait::DummyMewkinAnimation || path->TargetWaitAnimation.IsEmpty();
        const Ref<Animator> dummy = isLikeDummy && place->DummyAgent
                                        ? place->DummyAgent->GetComponent<Animator>(Search::Below, true)
                                        : Ref<Animator>();
        if (dummy) tourist->BorrowMotions(dummy->Controller());
        else if (path->TargetWaitAnimation.IsEmpty()) tourist->PlayWaitAnimation(0);
        else tourist->PlayAnimation(path->TargetWaitAnimation);
        // The new state begins with the next frame. Until then NormalizedTime would be that of the
        // old one.
        co_await Seconds(0);
        // Subtracts a frame, so that half loops count for the even number.
        const float loops = std::nearbyint(place->ActionTimer) - 1 / 60.0f;
        // NormalizedTime grows by 1 with each loop, so a stay of 3 ends at about 2.98, and one of
        // 2.5 is rounded to 2 and ends at about 1.98. Otherwise ActionTimer itself runs down to 0.
        if (path->WaitAnimationClip && tourist->mAnimator)
            co_await Until([&] { return tourist->mAnimator->CurrentState().NormalizedTime >= loops; });
        else
            for (; place->ActionTimer > 0; place->ActionTimer -= Time::Delta()) co_await Seconds(0);
        tourist->ReturnMotions();
    }

    // The tourist leaves by the way it came, so it turns round while it slides out.
    before.Rotation = before.Rotation * Quaternion::Euler({0, 180, 0});
    TouristGetTargetController::Show(tourist->GetSceneObject());
    co_await FacilityMoves::Slide(tourist, seat, before, path->TargetOutAnimation);
    // The end animation follows only after an animation for the way out.
    if (!path->TargetOutAnimation.IsEmpty() && !path->TargetEndAnimation.IsEmpty())
        co_await FacilityMoves::Play(tourist, path->TargetEndAnimation);
    if (path->FinishAnimations.IsEmpty()) Walk(tourist, SpeedOnPath);
    else co_await FacilityMoves::playAnimationSets(tourist, path->FinishAnimations, false);
    // Ends a random distance before the first point, so that visits don't all finish on the same
    // spot.
    co_await path->WayBackRoutine(body, SpeedOnPath, Random::Range(1.5f, 2.5f));
}

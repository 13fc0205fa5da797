/*
 * Runs a park with a gate, a swing, a slide and a runner. A visitor gets a random free place,
 * comes in by one door, uses the swing or the slide and leaves by the other door. Slide users need
 * a turn, which their routine holds until it ends; an event visit starts with such a turn in the
 * queue. The runner follows a turning parent in a loop of its own.
 */
#include "island/facilities/Facility0009Controller.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/sections/IslandSection0009Controller.h"

COMPONENT(Facility0009Controller, BASE(SlideFacilityController), FIELD_AS(islandSectionController, "SectionController"),
          FIELD(mGoInsideWayPointList), FIELD(mGoOutsideWayPointList), FIELD(mSwingWayPointList), FIELD(mSwingEntrance),
          FIELD(mSwingMewkinInAnim), FIELD(mSwingMewkinAnim), FIELD(mSwingMewkinOutAnim), FIELD(mMaxOfGateRote),
          FIELD(mGateDuration), FIELD(mGataOpenWaitTime), FIELD(RoundRunParent), FIELD(RunHostTransform),
          FIELD(RunSpeed));

using namespace FacilityMoves;

Ref<Animator> Facility0009Controller::SlideAnimator() const {
    return islandSectionController ? islandSectionController->getSlideAnimator() : nullptr;
}
Ref<Transform> Facility0009Controller::RiderPoint() const {
    return islandSectionController ? islandSectionController->getSlidePlayerPos() : nullptr;
}

// The runner

void Facility0009Controller::BeginWork(bool isOpening) {
    Employ(HOST_MEWKIN_ID, isOpening, [this](Host host) { return PlayRun(host); });
}

// Turns the parent a little on each pass and copies the pose of the runner's point to the host.
// The step is speed times frame time, so the pace doesn't depend on the frame rate: at the default
// of -1 degree per second, a full circle takes 360 seconds.
Routine Facility0009Controller::PlayRun(Host host) {
    while (host && RoundRunParent && RunHostTransform) {
        const Vector3 turn = RoundRunParent->LocalEulerAngles();
        RoundRunParent->SetLocalEulerAngles({turn.x, turn.y + RunSpeed * Time::Delta(), turn.z});
        host->GetTransform()->SetPosition(RunHostTransform->Position());
        host->GetTransform()->SetRotation(RunHostTransform->Rotation());
        co_await Seconds(0);
    }
}

// The gate

void Facility0009Controller::LockGate() {
    // Moving doors are stopped before they are set to the closed angle, or their tweens would go
    // on turning them.
    mGateLSequence.Kill();
    mGateRSequence.Kill();
    if (islandSectionController)
        for (const auto& door : {islandSectionController->getGateLObject(), islandSectionController->getGateRObject()})
            if (door) door->SetLocalEulerAngles({});
    mIsLockGate = true;
}

// Opens one door for visitors who come in, or the other one for those who go.
void Facility0009Controller::OpenGate(bool isIn) {
    // While the gate is locked, visitors still pass, but the doors don't move.
    if (mIsLockGate || !islandSectionController) return;
    const Ref<Transform> door =
        isIn ? islandSectionController->getGateRObject() : islandSectionController->getGateLObject();
    if (!door) return;
    Tween& moving = isIn ? mGateRSequence : mGateLSequence;
    // A door that still moves for an earlier visitor drops that movement, so that two tweens never
    // turn it at once.
    moving.Kill();
    // Opens, waits and closes: with the defaults 0.8 + 2.5 + 0.8 = 4.1 seconds. OutBack swings
    // slightly past the target angle before it settles.
    moving = Sequence()
                 .Append(TweenLocalRotation(door, {0, mMaxOfGateRote, 0}, mGateDuration).SetEase(Ease::OutBack))
                 .AppendPause(mGataOpenWaitTime)
                 .Append(TweenLocalRotation(door, {}, mGateDuration).SetEase(Ease::OutBack));
}

// The visitors

int32_t Facility0009Controller::CheckExecutePosition(const Tourist& tourist) {
    // Collects the free places, claims a random one for the visitor and returns its index, or -1
    // if there is none.
    List<int32_t> free = List<int32_t>::Empty();
    for (int32_t i = 0; i < ExecutePosList.Count(); ++i) {
        // A place whose visitor is gone may still be marked as used, so the mark is cleared before
        // it is read.
        if (!ExecutePosList[i]->Mewkin) ExecutePosList[i]->IsUsed = false;
        if (!ExecutePosList[i]->IsUsed && !CheckExecutePositionReserved(tourist, i)) free.Add(i);
    }
    if (free.IsEmpty()) return -1;
    const int32_t drawn = free[Random::Range(0, free.Count())];
    ExecutePosData& place = *ExecutePosList[drawn];
    // Comes before the two entries below, or it would undo the claim.
    place.Free();
    place.IsUsed = true;
    place.Mewkin = tourist;
    return drawn;
}

Routine Facility0009Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    // The index of a place is also its meaning: entry 0 of the list has to be the swing and entry
    // 1 the slide.
    const auto place = static_cast<PLACE>(index);
    // Optional, since the swing needs no turn. Without a turn for the slide, the visitor leaves
    // before the gate opens; with one, it keeps the turn until it is outside.
    std::optional<Turn> turn;
    if (place == PLACE::SLIDE && !turn.emplace(this, tourist)) co_return;
    OpenGate(true);
    co_await Seconds(0);
    co_await WalkAlong(tourist, Way(mGoInsideWayPointList));
    if (place == PLACE::SWING) co_await PlaySwing(tourist);
    if (place == PLACE::SLIDE) co_await PlaySlide(tourist, index);
    co_await GoOut(tourist);
}

Routine Facility0009Controller::GoOut(Tourist tourist) {
    OpenGate(false);
    co_await Seconds(0);
    co_await WalkAlong(tourist, Way(mGoOutsideWayPointList));
}

Routine Facility0009Controller::PlaySwing(Tourist tourist) {
    co_await WalkAlong(tourist, Way(mSwingWayPointList));
    const Ref<Animator> swing = islandSectionController ? islandSectionController->getSwingAnimator() : nullptr;
    const Ref<Transform> seat = islandSectionController ? islandSectionController->getSwingPlayerPos() : nullptr;
    // If a part of the swing is missing, the visitor just walks there and back.
    if (swing && seat && mSwingEntrance) {
        swing->SetKeepsState(true);
        tourist->ResetEmotion();
        co_await WalkAlong(tourist, {mSwingEntrance->Position()});
        // The swing is put to rest before the jump, because the seat is where the jump ends.
        swing->Play("stop", 0, 0);
        co_await JumpChairInOut(tourist, mSwingMewkinInAnim, Pose::Of(*tourist->GetTransform()), Pose::Of(*seat));
        tourist->CrossFadeAnimation(mSwingMewkinAnim, 0.2f, 0, 0, true);
        // Tested again, as are the later uses, because the swing may vanish during a wait.
        if (swing) swing->Play("play", 0, 0);
        co_await HoldOn(tourist, swing, seat);
        if (swing) swing->Play("stop", 0, 0);
        // The jump down starts where the visitor is now and ends at the entrance, but keeps the
        // rotation of the seat, so the visitor doesn't turn in the air. If the seat is gone, its
        // own rotation serves.
        const Pose up = Pose::Of(*tourist->GetTransform());
        Pose down = Pose::Of(*mSwingEntrance);
        down.Rotation = seat ? seat->Rotation() : up.Rotation;
        co_await JumpChairInOut(tourist, mSwingMewkinOutAnim, up, down);
        tourist->ChangeEmotion(Define::Mewkin::EnumEmotion::Note, false);
    }
    // Given up before the walk back, so that the next visitor can have the swing meanwhile, and
    // only if the entry still names this visitor.
    if (ExecutePosList[0]->Mewkin == tourist) ExecutePosList[0]->Free();
    co_await WalkAlong(tourist, WayBack(mSwingWayPointList));
}

void Facility0009Controller::EventChangeTarget(Tourist tourist) {
    // Shared, so that the turn taken here can pass into the routine and outlast this method.
    const auto turn = std::make_shared<Turn>(this, tourist);
    if (!*turn) return SlideFacilityController::EventChangeTarget(tourist);
    tourist->ChangeTouristState(MewkinTouristController::TouristStates::EVENT_PERFORM_WAIT);
    tourist->Perform(PerformanceMewkinAction(tourist, turn));
}

// The unnamed parameter is there for its lifetime: it sits in the coroutine's frame and so holds
// the turn until the routine ends.
Routine Facility0009Controller::PerformanceMewkinAction(Tourist tourist, std::shared_ptr<Turn> /*turn*/) {
    Stand(tourist);
    // Starts at the last point of the queue, if there is one, and moves up from there.
    if (!mSlideWayPointList.IsEmpty() && mSlideWayPointList.Last())
        tourist->GetTransform()->SetPosition(mSlideWayPointList.Last()->Position());
    co_await MoveUp(tourist, static_cast<int32_t>(PLACE::SLIDE));
    co_await Ride(tourist);
    Leave(tourist.Get());
    co_await WalkAlong(tourist, WayOut());
    co_await GoOut(tourist);
    co_await FacilityMoves::ReturnToWay(tourist, WayOn());
}

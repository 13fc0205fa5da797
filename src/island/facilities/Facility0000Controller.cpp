/*
 * Runs a visit to a seat: the visitor jumps onto the chair, stays until the place's timer runs
 * out, jumps off, turns to the camera and shows satisfaction. Opening also starts a routine that
 * hides the row of cats until the home screen is free.
 */
#include "island/facilities/Facility0000Controller.h"

#include "core/hooks/IslandHooks.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"

COMPONENT(Facility0000Controller, BASE(FacilityBaseController), FIELD(SitChairInAnimName), FIELD(SitChairIdleAnimName),
          FIELD(SitChairOutAnimName), FIELD(SatisfactionAnimName));

using FacilityMoves::Pose;

void Facility0000Controller::SetOpen() {
    // The division comes first and drops the remainder: 8 places give 8 / 3 * 2 = 4, not 5.
    OpenWith(ExecutePosList.Count() / 3 * 2);
    StartRoutine(OpenDummySpecial());
}

// Shows the cats that come in a row for the opening, once nothing else is on the screen.
Routine Facility0000Controller::OpenDummySpecial() const {
    const Ref<Transform> line = MewkinDummyObject ? MewkinDummyObject->GetTransform()->Find("MewkinWalkLine") : nullptr;
    if (!line) co_return;
    line->GetSceneObject()->SetActive(false);
    co_await Until([] { return !IslandHooks::IsHomeBusy(); });
    line->GetSceneObject()->SetActive(true);
}

Routine Facility0000Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const Shared<ExecutePosData> place = ExecutePosList[index];
    if (!place->ExecutePosition) co_return;
    const Pose seat = Pose::Of(*place->ExecutePosition->GetTransform());
    Pose before = Pose::Of(*tourist->GetTransform());
    // The visitor jumps from TargetPosition and later back to it; without one, from and to where
    // it stands now.
    if (place->TargetPosition) before.Position = place->TargetPosition->GetTransform()->Position();
    tourist->ResetEmotion();
    co_await FacilityMoves::JumpChairInOut(tourist, SitChairInAnimName, before, seat);
    tourist->PlayAnimation(SitChairIdleAnimName);
    // Counts down the place's own timer frame by frame, so a change made to it during the stay
    // takes effect.
    for (; place->ActionTimer > 0; place->ActionTimer -= Time::Delta()) co_await Seconds(0);
    // Keeps the seat's facing for the landing, so that the jump out doesn't end in another
    // direction.
    before.Rotation = seat.Rotation;
    co_await FacilityMoves::JumpChairInOut(tourist, SitChairOutAnimName, seat, before);
    if (const Ref<IslandCameraController> eye = IslandManager::Instance()->CameraController)
        co_await FacilityMoves::LookAtMewkin(tourist, eye->GetTransform()->Position(), 0.15f);
    co_await FacilityMoves::Play(tourist, SatisfactionAnimName);
    tourist->ChangeEmotion(Define::Mewkin::EnumEmotion::Stuffed, false);
}

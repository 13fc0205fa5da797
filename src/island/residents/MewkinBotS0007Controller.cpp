/*
 * Brings a letter to the airship, boards it, flies along and walks on. The letter is in the cat's
 * right hand on the way to AirShipPos and is put away once loaded; visits to other places start
 * with an empty hand. Boarding and leaving are tweens, so the agent is off from the first step
 * towards the ship until the cat is back at its place.
 */
#include "island/residents/MewkinBotS0007Controller.h"

#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "island/celebrations/PostAirShipController.h"
#include "island/companions/MewkinBaseController.h"
#include "island/facilities/Facility0007Controller.h"
#include "island/facilities/FacilityMoves.h"
#include "island/sections/IslandSection0007Controller.h"

COMPONENT(MewkinBotS0007Controller, BASE(MewkinBotBaseController), FIELD(ShipPoint), FIELD(FacilityController),
          FIELD(AirShipPos));

void MewkinBotS0007Controller::Begin() {
    // After a disable, m_Round still holds the interrupted routine, and starting it again goes on
    // in the middle of the visit. Clear() empties it, so a new cat gets a new round from the base
    // class.
    if (m_Round) m_Round = StartRoutine(m_Round);
    else MewkinBotBaseController::Begin();
}

void MewkinBotS0007Controller::HoldLetter(bool holds) const {
    if (BotMewkin) BotMewkin->SetRightHand(holds ? Facility0007Controller::MailBox : -1);
}

Routine MewkinBotS0007Controller::ActionRoutine(Target point) {
    constexpr float Speed = 2;
    const bool isPosting = point == AirShipPos;
    HoldLetter(isPosting);
    co_await FacilityMoves::WalkOver(BotMewkin, point->GetTransform()->Position(), Speed,
                                     isPosting ? "island_post_walk" : "walk");
    if (point->IsUniqueAction) co_await UniqueAction(point);
    else if (point->DrawAction()) co_await DoActions(point);
}

// Moves the cat in a straight line. If the bot is disabled meanwhile, the cat is there at once.
Routine MewkinBotS0007Controller::StepTo(Vector3 place) const {
    constexpr float SecondsToTurn = 0.5f, Seconds = 1;
    if (!BotMewkin) co_return;
    co_await FacilityMoves::LookAtMewkin(BotMewkin, place, SecondsToTurn);
    // A resumed round goes on behind this line, and the steps there count on the cat being at this
    // place.
    co_await TweenPosition(BotMewkin->GetTransform(), place, Seconds).CompleteOnDisable(GetSceneObject());
}

Routine MewkinBotS0007Controller::UniqueAction(Target point) {
    // Looked up at each use and not kept, because the ship may change or go while this routine
    // waits.
    const auto ship = [this] {
        return FacilityController && FacilityController->Section() ? FacilityController->Section()->AirShip() : nullptr;
    };
    // Ends before LeaveGround(), so the agent needs no return.
    if (!ship() || !ShipPoint) co_return HoldLetter(false);
    // A ship that is gone ends the wait too, or the cat would stand here forever. StepTo() then
    // falls back to ShipPoint.
    co_await Until([=] { return !ship() || ship()->IsIdle(); });
    LeaveGround();
    co_await StepTo(ship() && ship()->Root ? ship()->Root->Position() : ShipPoint->Position());
    co_await FacilityMoves::Play(BotMewkin, "island_post_load");
    HoldLetter(false);
    co_await FacilityMoves::RotateMewkin(BotMewkin, ShipPoint->Rotation(), 1);
    if (BotMewkin) BotMewkin->CrossFadeAnimation("island_mediator_wait", 0.3f, 0, 0, true);
    // Waits until somebody can see it leave.
    co_await Until([this] { return !BotMewkin || BotMewkin->IsEnableRenderer(); });
    // The wait above also ends when the cat is gone.
    if (BotMewkin) co_await FacilityController->MewkinBotRideOnAirShip(BotMewkin);
    if (BotMewkin) BotMewkin->CrossFadeAnimation("walk", 0.1f, 0, 0, true);
    co_await StepTo(point->GetTransform()->Position());
    ReturnToGround();
}

/*
 * Lets a cat jump into the water, rest there for a random time and jump out again. The agent is
 * off from before the first jump until the cat has landed at ExitPoint.
 */
#include "island/residents/MewkinBotS0012Controller.h"

#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/facilities/FacilityMoves.h"

COMPONENT(MewkinBotS0012Controller, BASE(MewkinSwimmerController), FIELD(ExitPoint), FIELD(MinRestTime),
          FIELD(MaxRestTime));

Routine MewkinBotS0012Controller::ActionRoutine(Target point) {
    constexpr float Speed = 3;
    co_await MoveTargetRoutine(point, Speed);
    if (point->IsUniqueAction) co_await UniqueAction(point);
    else if (point->DrawAction()) co_await DoActions(point);
}

Routine MewkinBotS0012Controller::UniqueAction(Target) {
    // Both points are needed before the cat leaves the ground: without ExitPoint it would have no
    // way out.
    if (!DivePoint || !ExitPoint) co_return;
    LeaveGround();
    co_await Jump(DivePoint->Position(), true);
    // Position plus Forward() is a point just ahead of DivePoint, so the cat turns the way
    // DivePoint faces.
    co_await FacilityMoves::LookAtMewkin(BotMewkin, DivePoint->Position() + DivePoint->Forward(), 0.3f);
    co_await FacilityMoves::Play(BotMewkin, "rest_in");
    Do("rest_idle", 1);
    co_await Seconds(Random::Range(MinRestTime, MaxRestTime));
    co_await FacilityMoves::Play(BotMewkin, "rest_out");
    co_await FacilityMoves::LookAtMewkin(BotMewkin, ExitPoint->Position(), 0.3f);
    co_await Jump(ExitPoint->Position(), false);
    ReturnToGround();
}

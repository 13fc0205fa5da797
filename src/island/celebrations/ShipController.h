#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Animator;
}

// The ship that brings visitors. It comes when it is told to, rests at the pier, and leaves by itself.
//     ship->ChangeState(ShipController::State::ARRIVAL_AUTO);
//     co_await Until([=] { return !ship || ship->CheckCurrentState(ShipController::State::IDLE); });
class ShipController : public Component {
public:
    ENUM(State, int32_t, NONE, IDLE, ARRIVAL, ARRIVAL_AUTO, DEPARTURE, RETURN_IDLE);

    void Init() { ChangeState(State::NONE); } // hides the ship
    void ChangeState(State state);
    bool CheckCurrentState(State state) const { return CurrentState == state; }
    bool IsCutInEnable() const; // the arriving ship can be seen well

    void OnStart() override { Init(); }
    void OnUpdate() override;

    Ref<SceneObject> AnimBaseObject; // what cameras follow

private:
    Ref<SceneObject> Model;
    Ref<Animator> mAnimator;
    State CurrentState = State::NONE;
    float ActionTimer = 0; // since the state began
    DESCRIBED(ShipController);
};

#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Animator;
}
class AnimationEvents;

// The airship of the post office. It hangs there, leaves with letters, and comes back.
//     airship->Departure(0, {this, &PostOffice::BoardIt}, {this, &PostOffice::SendItBack});
class PostAirShipController : public Component {
public:
    using Told = Callback<Ref<SceneObject>>;
    ENUM(PostAirShipAnimState, int32_t, NONE = -1, IDLE, DEPARTURE, ARRIVAL, LOOP);

    PostAirShipAnimState AnimState() const { return _animState; }
    void SetAnimState(PostAirShipAnimState state);

    // Departure and Arrival do nothing, and call nobody, if the same animation is already playing. In all other cases,
    // finished is always called.
    void Idle(float transitionDuration = 0, const Told& finished = {});
    void Departure(float transitionDuration = 0, const Told& event1 = {}, const Told& finished = {});
    void Arrival(float transitionDuration = 0, const Told& finished = {});
    void BeAway(); // shows it as if it had left long ago
    bool IsIdle() const;
    bool IsDeparture() const;
    bool IsArrival() const;

    void OnAwake() override;

    Ref<Transform> Root; // moves with the airship

private:
    void IdleButton();
    void Begin(const char* state, float share, const Told& event1, const Told& finished);
    bool Is(const char* state) const;

    Ref<Animator> mAnimator;
    Ref<AnimationEvents> mAnimationEvents;
    PostAirShipAnimState _animState = PostAirShipAnimState::NONE;
    Told m_Event1, m_Finished;
    bool m_IsComing = false;
    DESCRIBED(PostAirShipController);
};

/*
 * Switches the airship between hanging there, leaving and coming back, and tells callers when an
 * animation reaches its event or its end. Idle(), Departure() and Arrival() all go through
 * Begin(), which stores the new callbacks and settles the old one. The animation's events then use
 * them up, and an arrival passes into idling by itself.
 */
#include "island/celebrations/PostAirShipController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/effects/AnimationEvents.h"

COMPONENT(PostAirShipController, FIELD(mAnimator), FIELD(mAnimationEvents), FIELD(Root), OPERATION(IdleButton));

using S = PostAirShipController::PostAirShipAnimState;

static constexpr const char *Idling = "postairship_idle", *Leaving = "postairship_departure",
                            *Coming = "postairship_arrival";

// Plays a sound, unless a dialog is open.
static void PlaySound(int32_t sound) {
    if (PopupManager::IsExist() && PopupManager::Instance()->GetActivePopupCount() > 0) return;
    SoundManager::Instance()->Play(sound, {.Volume = 50});
}

void PostAirShipController::OnAwake() {
    if (mAnimator) mAnimator->SetKeepsState(true);
    if (!mAnimationEvents) return;
    mAnimationEvents->mOnAnimationEvent1.Set(this, [this] { m_Event1(GetSceneObject()); });
    mAnimationEvents->mOnAnimationFinish.Set(this, [this] {
        // Empties m_Finished before the call, so that the callback can start another animation
        // whose own callback isn't lost.
        std::exchange(m_Finished, {})(GetSceneObject());
        if (m_IsComing) Idle(0.01f); // unless the callback has sent it away again
    });
}

bool PostAirShipController::Is(const char* state) const { return mAnimator && mAnimator->CurrentState().Is(state); }
bool PostAirShipController::IsIdle() const { return Is(Idling); }
bool PostAirShipController::IsDeparture() const { return Is(Leaving); }
bool PostAirShipController::IsArrival() const { return Is(Coming); }

void PostAirShipController::SetAnimState(S state) {
    if (state == _animState || state == S::NONE || state == S::LOOP) return;
    if (state == S::IDLE) Idle();
    else if (state == S::DEPARTURE) Departure();
    else Arrival();
    // Holds what was last requested here or with IdleButton(). Direct calls of Departure() or
    // Arrival() don't change it.
    _animState = state;
}

void PostAirShipController::IdleButton() {
    // Doesn't use SetAnimState(), which would do nothing if IDLE were already the last request.
    Idle();
    _animState = S::IDLE;
}

// Plays a state. The callback of an animation that this ends is called now. So is the new one if the airship can't be
// seen.
void PostAirShipController::Begin(const char* state, float share, const Told& event1, const Told& finished) {
    const Told before = std::exchange(m_Finished, finished);
    m_Event1 = event1;
    const bool canBeSeen = mAnimator && mAnimationEvents && mAnimator->GetSceneObject()->IsActiveInHierarchy();
    // Compares pointers, not text, so callers have to pass the constants from the top.
    m_IsComing = canBeSeen && state == Coming;
    if (canBeSeen) mAnimator->CrossFadeShare(state, share, 0);
    // Called only after the new callbacks are stored and the animation has begun. If it starts yet
    // another animation, that one finds a complete state and settles the callback stored above.
    before(GetSceneObject());
    if (!canBeSeen) std::exchange(m_Finished, {})(GetSceneObject());
}

void PostAirShipController::Idle(float transitionDuration, const Told& finished) {
    Begin(Idling, transitionDuration, {}, finished);
}

void PostAirShipController::Departure(float transitionDuration, const Told& event1, const Told& finished) {
    // Checked before the sound, so that a repeated call is silent too.
    if (IsDeparture()) return;
    PlaySound(AddressableKeyEnum::RC_SE_080);
    Begin(Leaving, transitionDuration, event1, finished);
}

void PostAirShipController::BeAway() {
    // Otherwise the end of an interrupted arrival could still switch to idling.
    m_IsComing = false;
    // Starts the departure at its end, without sound or callbacks. IsDeparture() is true
    // afterwards.
    if (mAnimator && !IsDeparture()) mAnimator->Play(Leaving, 0, 1);
}

void PostAirShipController::Arrival(float transitionDuration, const Told& finished) {
    if (IsArrival()) return;
    PlaySound(AddressableKeyEnum::RC_SE_081);
    Begin(Coming, transitionDuration, {}, finished);
}

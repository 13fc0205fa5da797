#pragma once

#include "engine/tween/Tween.h"

namespace engine {

// Functions for running tweens, which are found by their target or by their id:
//     KillTweens(m_Transform);
//     CompleteTweens("header");

// Completes these tweens and runs their callbacks before it returns. Endless ones are unaffected.
void CompleteTweens(const TweenKey& key);
// Stops these tweens at their current values, without callbacks.
void KillTweens(const TweenKey& key);
bool IsTweening(const TweenKey& key);

namespace detail {
// Creates a tween that changes nothing.
Tween Delay(const Owner& owner, float seconds, Clock clock);
} // namespace detail

// Calls the handler once, after the delay, unless its owner is destroyed before. Never calls it immediately, even if
// the delay is 0. KillTweens doesn't find the call by its owner.
//     CallAfter(this, 0.5f, [this] { Explode(); });
template <class O, class F>
Tween CallAfter(O owner, float seconds, F handler, Clock clock = Clock::Game) {
    return detail::Delay(owner, seconds, clock).OnComplete(owner, std::move(handler));
}

namespace detail {

// Called by the frame loop and by tweens' handles.
void StepTweens();
void AddTween(std::shared_ptr<TweenCore> tween);
int CountTweens();
// Completes the tweens that were told to end when this object becomes inactive.
void CompleteTweensWithout(const SceneObject& object);

} // namespace detail
} // namespace engine

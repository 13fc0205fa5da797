#pragma once

#include "engine/tween/Tween.h"

namespace engine {

// All running tweens: found by the object that they change, or by the id they were given.
//     KillTweens(m_Transform);
//     CompleteTweens("header");

// Each jumps to its end with its callbacks, before this returns. Endless ones go on.
void CompleteTweens(const TweenKey& key);
// Each stops where it is, without callbacks.
void KillTweens(const TweenKey& key);
bool IsTweening(const TweenKey& key);

namespace detail {
// A tween that changes nothing.
Tween Delay(const Owner& owner, float seconds, Clock clock);
} // namespace detail

// Calls the handler once, later; it is dropped with its owner. Not inside this call, even after 0 seconds.
//     CallAfter(this, 0.5f, [this] { Explode(); });
template <class O, class F>
Tween CallAfter(O owner, float seconds, F handler, Clock clock = Clock::Game) {
    return detail::Delay(owner, seconds, clock).OnComplete(owner, std::move(handler));
}

namespace detail {

// For the frame loop and the handles.
void StepTweens();
void AddTween(std::shared_ptr<TweenCore> tween);
int CountTweens();
// Those that end at once when this object is inactive.
void CompleteTweensWithout(const SceneObject& object);

} // namespace detail
} // namespace engine

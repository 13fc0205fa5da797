#pragma once

#include "core/Prelude.h"
#include "engine/anim/AnimationId.h"
#include "engine/async/Observable.h"
#include "engine/text/Format.h"

namespace engine {
class Animator;
class CanvasGroup;
class Graphic;
class Label;
class SpriteRenderer;
} // namespace engine

namespace Extensions {

// These show and hide a group. Only a shown group receives touches.
void Show(Ref<CanvasGroup> group, float alpha = 1);
void Hide(Ref<CanvasGroup> group);

void Resume(Ref<Animator> animator, float speed = 1);
// Stops the animator in its current pose.
void Pause(Ref<Animator> animator);
// Plays the state for each subscriber, and fires one frame later, when the state has started. Without a normalizedTime,
// a state that is current already goes on.
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, float speed);
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, int layer, float speed);
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, int layer, float normalizedTime, float speed);

// Limits the alpha to 0 to 1. Does nothing if the element is null.
void SetAlpha(Ref<Graphic> self, float value01);
void SetAlpha(Ref<SpriteRenderer> self, float value01);

void SetText(Ref<Label> self, Text text);
// SetText(m_Rest, "{0:F1} %", rest)
template <std::convertible_to<float>... Numbers>
requires(sizeof...(Numbers) > 0) void SetText(Ref<Label> self, const Text& text, Numbers... numbers) {
    SetText(self, Format(text, static_cast<float>(numbers)...));
}

} // namespace Extensions

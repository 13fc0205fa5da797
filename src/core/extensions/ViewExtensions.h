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

// A shown group takes the taps on it.
void Show(Ref<CanvasGroup> group, float alpha = 1);
void Hide(Ref<CanvasGroup> group);

void Resume(Ref<Animator> animator, float speed = 1);
// Freezes it where it is.
void Pause(Ref<Animator> animator);
// Plays the state anew for each subscriber, and tells one frame later that it has begun.
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, float speed);
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, int layer, float speed);
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, int layer, float normalizedTime, float speed);

// Held between 0 and 1. A missing element is left alone.
void SetAlpha(Ref<Graphic> self, float value01);
void SetAlpha(Ref<SpriteRenderer> self, float value01);

void SetText(Ref<Label> self, Text text);
// SetText(m_Rest, "{0:F1} %", rest)
template <std::convertible_to<float>... Numbers>
requires(sizeof...(Numbers) > 0) void SetText(Ref<Label> self, const Text& text, Numbers... numbers) {
    SetText(self, Format(text, static_cast<float>(numbers)...));
}

} // namespace Extensions

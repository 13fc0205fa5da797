/*
 * Helpers that show and hide canvas groups, run and stop animators, change the alpha of drawn
 * elements and fill labels. The PlayAsObservable overloads differ only in the Play call that they
 * hand to Begun, which then resumes the animator, so a paused one runs again. Playing starts with
 * the subscription, not with the call.
 */
#include "core/extensions/ViewExtensions.h"

#include "engine/anim/Animator.h"
#include "engine/async/Task.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/values/Numbers.h"

namespace Extensions {

namespace {

// Creates a stream that calls play for each subscriber, and fires one frame later.
template <class F>
Observable<> Begun(Ref<Animator> animator, float speed, F play) {
    // Captures copies, because the lambda runs at subscription, when the parameters of Begun may
    // be gone.
    return Observable<>::From([=](Subscriber<> to) {
        play();
        Resume(animator, speed);
        // The subscriber is a parameter rather than a capture: a coroutine keeps its parameters
        // across co_await, but captures would be destroyed with this temporary lambda.
        StartProcessTask([](Subscriber<> to) -> Task<> {
            co_await Frame();
            to.Next();
            to.Complete();
        }(to));
    });
}

// Replaces only the alpha of the current color. A value01 of 1.5 is stored as 1, and -0.2 as 0.
template <class T>
void SetAlphaOf(const Ref<T>& self, float value01) {
    if (self) self->SetColor(self->GetColor().WithAlpha(Clamp01(value01)));
}

} // namespace

// The group blocks taps even if alpha is 0.
void Show(Ref<CanvasGroup> group, float alpha) {
    group->SetAlpha(alpha);
    group->SetBlocksTaps(true);
}
void Hide(Ref<CanvasGroup> group) {
    group->SetAlpha(0);
    group->SetBlocksTaps(false);
}

void Resume(Ref<Animator> animator, float speed) {
    animator->SetSpeed(speed);
    animator->SetEnabled(true);
}
// Overwrites the speed, so the caller must pass the old one to Resume if it wasn't 1.
void Pause(Ref<Animator> animator) {
    animator->SetSpeed(0);
    animator->SetEnabled(false);
}

// These capture only the state's number, since the name belongs to the caller.
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, float speed) {
    return Begun(animator, speed, [=, id = state.Value] { animator->Play(id); });
}
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, int layer, float speed) {
    return Begun(animator, speed, [=, id = state.Value] { animator->Play(id, layer); });
}
Observable<> PlayAsObservable(Ref<Animator> animator, AnimationId state, int layer, float normalizedTime, float speed) {
    return Begun(animator, speed, [=, id = state.Value] { animator->Play(id, layer, normalizedTime); });
}

void SetAlpha(Ref<Graphic> self, float value01) { SetAlphaOf(self, value01); }
void SetAlpha(Ref<SpriteRenderer> self, float value01) { SetAlphaOf(self, value01); }

void SetText(Ref<Label> self, Text text) { self->SetText(std::move(text)); }

} // namespace Extensions

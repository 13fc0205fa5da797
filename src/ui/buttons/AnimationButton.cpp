/*
 * Controls the button's look through two integers of its animator: the wanted state is written to
 * one, and the current state is read from the other. Presses, releases and SetInteractable all go
 * through ChangeAnime, which also sets the callback for the end of the clip.
 */
#include "ui/buttons/AnimationButton.h"

#include "engine/anim/Animator.h"
#include "engine/ui/Graphic.h"

using namespace Define::Anime;

COMPONENT(AnimationButton, BASE(TavroButton), FIELD(ImagesApplyDisable), FIELD(TextApplyDisable));

AnimationButton::BTN_ANIMIDX AnimationButton::GetNowAnime() const {
    return static_cast<BTN_ANIMIDX>(GetComponent<Animator>()->GetInteger(VARNAME_ANIMIDX));
}

void AnimationButton::ChangeAnime(BTN_ANIMIDX index, const AnimationEvents::Event& finished, bool force) {
    if ((!force && index == GetNowAnime()) || !GetSceneObject()->IsActiveInHierarchy()) return;
    GetComponent<Animator>()->SetInteger(VARNAME_ANIMREQUEST, static_cast<int>(index));
    // Even an empty handler replaces the former one, so a callback meant for an interrupted
    // animation is dropped.
    if (const Ref<AnimationEvents> events = GetComponent<AnimationEvents>()) events->mOnAnimationFinish = finished;
}

void AnimationButton::SetInteractable(bool isInteractable) {
    Selectable::SetInteractable(isInteractable);
    ChangeAnime(isInteractable ? BTN_ANIMIDX::WAIT : BTN_ANIMIDX::DISABLE, {}, true);
}

void AnimationButton::SetActivation(bool isReleased) {
    IsActiveFunctionRelease = isReleased;
    SetInteractable(isReleased);
    const Color color = isReleased ? Color::White : Color{0.5f, 0.5f, 0.5f, 1};
    for (const auto* parts : {&ImagesApplyDisable, &TextApplyDisable})
        for (const Ref<Graphic>& part : *parts)
            if (part) part->SetColor(color);
    // The handlers are removed after the call, so each hears of one change and must be added again
    // for the next.
    OnActivationExtend(isReleased);
    OnActivationExtend.Clear();
}

void AnimationButton::PointerDownProcess(PointerEvent&) {
    if (CanAct()) ChangeAnime(BTN_ANIMIDX::DOWN, {}, true);
}

void AnimationButton::PointerUpProcess(PointerEvent&) {
    // The end of the UP clip leads to WAIT. If the player presses again before that, DOWN replaces
    // the callback, so WAIT can't cut the new animation short.
    if (CanAct()) ChangeAnime(BTN_ANIMIDX::UP, {this, [this] { ChangeAnime(BTN_ANIMIDX::WAIT, {}, true); }}, true);
}

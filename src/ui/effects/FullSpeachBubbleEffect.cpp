/*
 * Show sets the pictures and particles at once and leaves the animation to a task, which first
 * waits until the object is active. For FullAppeal the task goes on to wait for the shared flag
 * and then the delay, before it plays the entry.
 */
#include "ui/effects/FullSpeachBubbleEffect.h"

#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"

COMPONENT(FullSpeachBubbleEffect, FIELD_AS(Picture, "Image"), FIELD(ItemImage), FIELD(NormalSprite), FIELD(FullSprite),
          FIELD(Particle));

void FullSpeachBubbleEffect::Show(Type type, float delayTime, const Shared<Sprite>& itemSprite) {
    const bool isFull = type != Type::Normal;
    ShowAnimationWaitFlg = true;
    if (Picture) Picture->SetSprite(isFull ? FullSprite : NormalSprite);
    if (Particle) Particle->SetActive(isFull);
    if (itemSprite && ItemImage) ItemImage->SetSprite(itemSprite);
    // The new number outdates the tasks of earlier calls, so that only the latest one still plays
    // something.
    StartProcessTask(Play(this, ++m_Shows, type, delayTime));
}

// A process task, since the bubble may be inactive when Show is called, and couldn't wait itself.
Task<> FullSpeachBubbleEffect::Play(Ref<FullSpeachBubbleEffect> bubble, int32_t show, Type type, float delayTime) {
    // The bubble may be destroyed during a wait, so this is checked before it is used, and it also
    // ends the waits.
    const auto isOver = [&] { return !bubble || !bubble->IsLast(show); };
    const auto play = [&](const char* state) {
        const Ref<Animator> motion = isOver() ? nullptr : bubble->GetComponent<Animator>();
        if (motion) motion->Play(state, 0, 0);
    };
    co_await Until([&] { return isOver() || bubble->GetSceneObject()->IsActiveInHierarchy(); });
    play(type == Type::FullIdle ? "Ef_SpeechBubble_idle" : "Ef_SpeechBubble_off");
    if (type != Type::FullAppeal) co_return;
    co_await Until([&] { return isOver() || !ShowAnimationWaitFlg; });
    // The delay runs to its end in any case; play then checks again whether the bubble is still
    // there.
    co_await Seconds(delayTime);
    play("Ef_SpeechBubble_in");
}

/*
 * Runs in two stages: OnStart lifts the object while the acorn turns once, and the end of the lift
 * calls Burst, which swaps the acorn for particles and schedules the end. isFinished turns true
 * one second before the object is destroyed, so a caller can go on earlier.
 */
#include "ui/effects/UseAcornEffect.h"

#include "engine/fonts/TextRenderer.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"

COMPONENT(UseAcornEffect, FIELD(UseCountText), FIELD(mAcornModel), FIELD(mParticle));

void UseAcornEffect::setUseCount(int32_t useCount) {
    if (UseCountText) UseCountText->SetText("-" + ToText(useCount));
}

void UseAcornEffect::OnStart() {
    TweenLocalRotation(mAcornModel->GetTransform(), {0, 360, 0}, 0.4f, Turn::Full).SetRelative().SetEase(Ease::OutSine);
    TweenLocalY(GetTransform(), 1, 0.4f).SetRelative().SetEase(Ease::OutBack).OnComplete(this, &UseAcornEffect::Burst);
}

void UseAcornEffect::Burst() {
    const Ref<Transform> acorn = mAcornModel->GetTransform();
    // The spin is set for five turns in a second, but the acorn is hidden after 0.1 seconds, when
    // its growth ends.
    TweenLocalRotation(acorn, {0, 1800, 0}, 1, Turn::Full).SetRelative().SetEase(Ease::OutSine);
    TweenScale(acorn, 1, 0.1f).SetRelative().OnComplete(this, [this] { mAcornModel->SetActive(false); });
    mParticle->SetActive(true);
    CallAfter(
        this, 0.5f, [this] { isFinish = true; }, Clock::Real);
    CallAfter(
        this, 1.5f, [this] { Destroy(GetSceneObject()); }, Clock::Real);
}

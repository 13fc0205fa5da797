/*
 * Starts at the smaller scale and runs an endless tween to the larger one and back, until
 * OnDisable kills it.
 */
#include "ui/effects/ScaleTween.h"

#include "engine/tween/TransformTweens.h"

COMPONENT(ScaleTween, FIELD(duration), FIELD(minScale), FIELD(maxScale));

void ScaleTween::OnEnable() {
    GetTransform()->SetLocalScale(minScale);
    m_Pulse = TweenScale(GetTransform(), maxScale, duration).SetEase(Ease::InOutSine).SetLoops(-1, Loops::YoYo);
}

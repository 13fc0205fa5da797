/*
 * Applies the culling mode from the content once, at the start, if an animator is set.
 */
#include "ui/effects/AnimationCullingSetting.h"

COMPONENT(AnimationCullingSetting, FIELD_AS(m_Animator, "Animator"), FIELD_AS(m_Mode, "AnimatorCullingMode"));

void AnimationCullingSetting::OnStart() {
    if (m_Animator) m_Animator->SetCulling(m_Mode);
}

#pragma once

#include "core/Prelude.h"
#include "engine/anim/Animator.h"

// Sets an animator's culling mode, so that content can choose it.
class AnimationCullingSetting : public Component {
public:
    AnimatorCulling GetAnimatorCullingMode() const { return m_Mode; }
    void OnStart() override;

private:
    Ref<Animator> m_Animator;
    AnimatorCulling m_Mode = AnimatorCulling::AlwaysAnimate;
    DESCRIBED(AnimationCullingSetting);
};

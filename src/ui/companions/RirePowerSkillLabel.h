#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Label;
} // namespace engine
class AnimationEvents;

// Shows the name of a cat power skill that acts in a stage, and disappears by itself.
class RirePowerSkillLabel : public Component {
public:
    ENUM(STATE, int32_t, NONE, OPEN, CLOSE);
    using Event = Callback<Ref<SceneObject>>;

    STATE State() const { return mState; }
    bool IsOpen() const { return mState == STATE::OPEN && GetSceneObject()->IsActive(); }
    // Calls motionstartcb when the skill's own animation may start, and waitendcb when the stage needn't wait for the
    // label any more.
    void RequestOpen(const Text& name, const Event& motionstartcb = {}, const Event& waitendcb = {});

private:
    void StartMotion();
    void EndWait();
    void Close();

    Ref<Animator> mAnimatorBase;
    Ref<AnimationEvents> mAnimationEventsBase;
    Ref<Label> mNameText;
    STATE mState = STATE::NONE;
    Event m_MotionStart, m_WaitEnd;
    DESCRIBED(RirePowerSkillLabel);
};

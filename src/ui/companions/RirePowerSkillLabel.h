#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Label;
} // namespace engine
class AnimationEvents;

// Names the skill that cat power gives in a stage, and goes again by itself.
class RirePowerSkillLabel : public Component {
public:
    ENUM(STATE, int32_t, NONE, OPEN, CLOSE);
    using Event = Callback<Ref<SceneObject>>;

    STATE State() const { return mState; }
    bool IsOpen() const { return mState == STATE::OPEN && GetSceneObject()->IsActive(); }
    // One hears when the skill may move, the other when the label need not be waited for any more.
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

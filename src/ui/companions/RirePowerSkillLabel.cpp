/*
 * Shows the label, plays its opening animation and hides the object at the end. RequestOpen stores
 * both callbacks; the animation event calls the first, and the end of the wait calls the second.
 */
#include "ui/companions/RirePowerSkillLabel.h"

#include "engine/anim/Animator.h"
#include "engine/ui/Label.h"
#include "ui/effects/AnimationEvents.h"
#include "ui/effects/AnimationWait.h"

COMPONENT(RirePowerSkillLabel, FIELD(mAnimatorBase), FIELD(mAnimationEventsBase), FIELD(mNameText));

void RirePowerSkillLabel::RequestOpen(const Text& name, const Event& motionstartcb, const Event& waitendcb) {
    GetSceneObject()->SetActive(true);
    mState = STATE::OPEN;
    if (mNameText) mNameText->SetText(name);
    m_MotionStart = motionstartcb;
    m_WaitEnd = waitendcb;
    if (mAnimationEventsBase) mAnimationEventsBase->mOnAnimationEvent2.Set(this, &RirePowerSkillLabel::StartMotion);
    AnimationWait::Play(GetSceneObject(), "RirePowerSkillLabel_In", {this, &RirePowerSkillLabel::EndWait},
                        {this, &RirePowerSkillLabel::Close});
}

// Taken out before the call, so it runs once although both the event and EndWait lead here.
void RirePowerSkillLabel::StartMotion() { std::exchange(m_MotionStart, {})(GetSceneObject()); }

void RirePowerSkillLabel::EndWait() {
    // Keeps the order of the callbacks if the event hasn't come.
    StartMotion();
    std::exchange(m_WaitEnd, {})(GetSceneObject());
}

void RirePowerSkillLabel::Close() {
    GetSceneObject()->SetActive(false);
    mState = STATE::CLOSE;
}

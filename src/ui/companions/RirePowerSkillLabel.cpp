#include "ui/companions/RirePowerSkillLabel.h"

#include "engine/anim/Animator.h"
#include "engine/ui/Label.h"
#include "ui/effects/AnimationEvents.h"

COMPONENT(RirePowerSkillLabel, FIELD(mAnimatorBase), FIELD(mAnimationEventsBase), FIELD(mNameText));

void RirePowerSkillLabel::RequestOpen(const Text& name, const Event& motionstartcb, const Event& waitendcb) {
    GetSceneObject()->SetActive(true);
    mState = STATE::OPEN;
    mNameText->SetText(name);
    mAnimationEventsBase->mOnAnimationEvent2 = motionstartcb;
    mAnimationEventsBase->mOnAnimationEvent1 = waitendcb;
    mAnimationEventsBase->mOnAnimationFinish.Set(this, &RirePowerSkillLabel::Close);
    mAnimatorBase->Play("RirePowerSkillLabel_In", 0, 0);
}

void RirePowerSkillLabel::Close() {
    mAnimationEventsBase->mOnAnimationEvent1 = mAnimationEventsBase->mOnAnimationEvent2 = nullptr;
    GetSceneObject()->SetActive(false);
    mState = STATE::CLOSE;
}

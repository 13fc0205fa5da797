#include "guide/stories/Story3DCharacterBase.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "guide/stories/StoryLine.h"

COMPONENT(Story3DCharacterBase, FIELD(mAnimator), FIELD(mDisplayNameWordingKey));

void Story3DCharacterBase::Init(const Text& type, const Text& templateName, Vector3 position, int32_t angle,
                                const Text& animation, float share) {
    mType = type;
    mTemplateName = templateName;
    const Ref<Transform> place = GetTransform();
    place->SetLocalPosition(position);
    Vector3 angles = place->LocalEulerAngles();
    angles.y = static_cast<float>(angle);
    place->SetLocalEulerAngles(angles);
    if (!animation.IsEmpty()) ChangeAnimation(animation, share);
}

void Story3DCharacterBase::ChangeAnimation(const Text& state, float share) {
    if (mAnimator) mAnimator->CrossFadeShare(state, share, 0);
}
void Story3DCharacterBase::ChangeAnimationFixedTime(const Text& state, float seconds) {
    if (mAnimator) mAnimator->CrossFade(state, seconds, 0);
}
bool Story3DCharacterBase::IsFinishAnimation() const { return !mAnimator || mAnimator->HasEnded(); }

Text Story3DCharacterBase::GetDisplayName() const { return StoryLine::Words(mDisplayNameWordingKey); }

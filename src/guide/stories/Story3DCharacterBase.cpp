/*
 * Switches a story character between animations of the script and its own resting and talking.
 * Script changes go straight to the animator, while Move also records the state in m_Playing. By
 * comparing the two, Act knows on each update whether the script is in control. Speak only stores
 * the text, and OnUpdate turns its progress into talking or resting.
 */
#include "guide/stories/Story3DCharacterBase.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "guide/stories/StoryLine.h"
#include "ui/effects/TypeText.h"

COMPONENT(Story3DCharacterBase, FIELD(mAnimator), FIELD(mDisplayNameWordingKey), FIELD_AS(m_Rest, "Rest"),
          FIELD_AS(m_Talks, "Talks"));

void Story3DCharacterBase::Init(const Text& type, const Text& templateName, Vector3 position, int32_t angle,
                                const Text& animation, float share) {
    mType = type;
    mTemplateName = templateName;
    const Ref<Transform> place = GetTransform();
    place->SetLocalPosition(position);
    Vector3 angles = place->LocalEulerAngles();
    // Only the turn around the y axis is replaced; the other two angles stay as they were.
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
// Without an animator this is true, so that a wait for the end can't last forever.
bool Story3DCharacterBase::IsFinishAnimation() const { return !mAnimator || mAnimator->HasEnded(); }

void Story3DCharacterBase::Rest(const Text& after) {
    // If another animation has started since, it is left alone.
    if (mAnimator && !after.IsEmpty() && mAnimator->CurrentState().Is(after)) Move(m_Rest);
}

void Story3DCharacterBase::Speak(const Ref<TypeText>& words) { m_Words = words; }
void Story3DCharacterBase::OnUpdate() { Act(m_Words && m_Words->IsPlaying()); }

void Story3DCharacterBase::Act(bool isTalking) {
    // During a blend the current state isn't settled yet, so nothing is decided until it ends.
    if (!mAnimator || mAnimator->IsInTransition()) return;
    const AnimatorState now = mAnimator->CurrentState();
    const bool isOwn = !m_Playing.IsEmpty() && now.Is(m_Playing);
    // A script animation is kept while it loops or is unfinished: at 0.6 it goes on, at 1.0 the
    // character takes over.
    if (!isOwn && (now.Loops || now.NormalizedTime < 1)) return;
    const bool wasTalking = isOwn && m_Playing != m_Rest;
    // Talking starts from rest at once. A talking state that has run through is followed by
    // another random pick while the text still appears.
    if (isTalking && (!wasTalking || now.NormalizedTime >= 1)) Move(m_Talks[Random::Range(0, m_Talks.Count())]);
    else if (!isTalking && (wasTalking || !isOwn)) Move(m_Rest);
}

void Story3DCharacterBase::Move(const Text& state) {
    constexpr float Blend = 0.2f;
    m_Playing = state;
    mAnimator->CrossFade(state, Blend, 0);
}

Text Story3DCharacterBase::GetDisplayName() const { return StoryLine::Words(mDisplayNameWordingKey); }

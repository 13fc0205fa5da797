/*
 * Drives a partner's animator through two integers: ChangeAnime() writes the request, and
 * GetNowAnime() reads which animation is current. OnStart() puts an event at the end of each clip,
 * which comes back through OnFinishAnimationTrigger() to the callback stored by the last accepted
 * request. Apart from that, the code can pause the animator, show a single moment of a state, and
 * save and restore the look of the objects below.
 */
#include "characters/PartnerBase.h"

#include "core/define/Anime.h"
#include "core/extensions/ViewExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/draw/Material.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"
#include "ui/effects/AnimatorBehaviours.h"

using namespace Define::Anime;

COMPONENT(PartnerBase, FIELD(mAnimator), OPERATION(OnFinishAnimationTrigger));

// Stands on every animator state that can be requested of a partner.
class PartnerSMB : public CommonAnimeSMB {
    DESCRIBED(PartnerSMB);
};
STATE_BEHAVIOUR(PartnerSMB);

// Adds an event to the end of each clip, unless another partner has done so: clips are shared.
void PartnerBase::OnStart() {
    if (!mAnimator || !mAnimator->Controller()) return;
    for (const Shared<AnimationClip>& clip : mAnimator->Controller()->Clips()) {
        // The event carries the clip's name, which is what the callback receives. Its fields are
        // the same for each partner, so Contains() finds one that was added before.
        const ClipEvent end{.Time = clip->Length(), .Operation = "OnFinishAnimationTrigger", .String = clip->Name()};
        if (!clip->Events().Contains(end)) clip->AddEvent(end);
    }
}

void PartnerBase::ChangeAnime(int32_t animidx, const Callback<Text>& cb, bool force) {
    // Compares with the current animation, not with the last request. A refused call drops its new
    // callback as well.
    if (!mAnimator || (!force && GetNowAnime() == animidx)) return;
    mAnimator->SetInteger(VARNAME_ANIMREQUEST, animidx);
    OnFinishAnimation = cb;
}

int32_t PartnerBase::GetNowAnime() const { return mAnimator ? mAnimator->GetInteger(VARNAME_ANIMIDX) : 0; }
PATNER_ANIMMODE PartnerBase::GetNowAnimeMode() const {
    return GetAnimeMode(static_cast<PATNER_ANIMIDX>(GetNowAnime()));
}

Nullable<PartnerBase::AnimatorInfo> PartnerBase::GetAnimatorInfo(int32_t layer) const {
    if (!mAnimator) return {};
    const AnimatorState state = mAnimator->CurrentState(layer);
    return AnimatorInfo{state.ShortId, layer, state.NormalizedTime};
}

void PartnerBase::PauseAnime() {
    // A second pause must not save the speed of an animator that is already paused, since the
    // speed from before would be lost.
    if (mPrePauseAnimSpeed >= 0 || !mAnimator) return;
    mPrePauseAnimSpeed = mAnimator->Speed();
    Pause(mAnimator);
}

void PartnerBase::ResumeAnime() {
    if (mPrePauseAnimSpeed >= 0) Resume(mAnimator);
    // Marks the pause as over; otherwise the next PauseAnime() would return at once.
    mPrePauseAnimSpeed = -1;
}

Task<> PartnerBase::StepAnimeAsync(int32_t hash, int32_t layer, float normalize_time, CancelToken ct) {
    if (!mAnimator) co_return;
    Resume(mAnimator, 0);
    co_await BeforeUpdates();
    if (ct.IsCancelled()) co_return;
    mAnimator->Play(hash, layer, normalize_time);
    // Gives the animator a round of updates to take up the new state before it is paused.
    co_await BeforeUpdates();
    if (ct.IsCancelled()) co_return;
    Pause(mAnimator);
    co_await Frame();
}

void PartnerBase::SaveInitialSRStatuss() {
    // Starts from empty lists, so a second save replaces the first instead of adding to it.
    mInitialSRStatus.clear();
    mInitialGOStatus.clear();
    for (const Ref<SpriteRenderer>& sprite : GetSceneObject()->GetComponents<SpriteRenderer>(Search::Below, true)) {
        const Shared<Material> material = sprite->SharedMaterial();
        // White only fills the gap for a sprite without a material; the reset sets a material's
        // colour only where there is a material.
        mInitialSRStatus.push_back(
            {sprite, sprite->GetColor(), material ? material->GetColor() : Color::White, sprite->IsEnabled()});
    }
    for (const Ref<Transform>& each : GetSceneObject()->GetComponents<Transform>(Search::Below, true))
        if (each != GetTransform())
            mInitialGOStatus.push_back({each->GetSceneObject(), each->GetSceneObject()->IsActive(),
                                        each->LocalPosition(), each->LocalScale(), each->LocalEulerAngles()});
}

void PartnerBase::ResetInitialSRStatuss() {
    for (const InitialGOStatus& before : mInitialGOStatus) {
        // Objects destroyed since the save are skipped, and those added since stay as they are.
        if (!before.Of) continue;
        before.Of->SetActive(before.active);
        before.Of->GetTransform()->SetLocalPosition(before.pos);
        before.Of->GetTransform()->SetLocalScale(before.scl);
        before.Of->GetTransform()->SetLocalEulerAngles(before.rot);
    }
    for (const InitialSRStatus& before : mInitialSRStatus) {
        if (!before.Of) continue;
        before.Of->SetEnabled(before.enabled);
        before.Of->SetColor(before.color);
        // Colours the sprite's own material, because others may use the shared one.
        if (before.Of->SharedMaterial()) before.Of->OwnMaterial()->SetColor(before.matcolor);
    }
}

/*
 * Turns a tap on the picture into a short run of the partner in the viewer. OnTap() changes from
 * walking to running, and OnUpdate() watches the loops of the run and changes back. Both squash
 * the picture, which then springs back to full size.
 */
#include "characters/PartnerTapAnimation.h"

#include "characters/Partner.h"
#include "characters/PartnerViewer.h"
#include "core/define/Anime.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/EventTrigger.h"

COMPONENT(PartnerTapAnimation, FIELD(mPartnerViewer), FIELD(animationLoopTime));

static constexpr auto Walk = static_cast<int32_t>(Define::Anime::PATNER_ANIMIDX::C_WALK),
                      Run = static_cast<int32_t>(Define::Anime::PATNER_ANIMIDX::C_RUN);

void PartnerTapAnimation::OnAwake() {
    GetOrAddComponent<EventTrigger>(GetSceneObject())->OnClick.Append(this, [this] { OnTap(); });
}

void PartnerTapAnimation::OnTap() {
    const Ref<Partner> partner = mPartnerViewer ? mPartnerViewer->GetPartner() : nullptr;
    // Taps during a run or any other animation are ignored, so they neither restart nor prolong
    // it.
    if (partner && partner->GetNowAnime() == Walk) Change(Run, 0.7f);
}

void PartnerTapAnimation::OnUpdate() {
    const Ref<Partner> partner = mPartnerViewer ? mPartnerViewer->GetPartner() : nullptr;
    if (!partner || partner->GetNowAnime() != Run) return;
    const auto info = partner->GetAnimatorInfo(0);
    // With a limit of 5, the partner walks again once five passes are over. The check for Run
    // above matters, since the time belongs to whatever state the layer plays.
    if (info.HasValue() && info.Value().NormalizeTime > animationLoopTime) Change(Walk, 0.9f);
}

void PartnerTapAnimation::Change(int32_t animIndex, float height) {
    // Stops a spring that is still moving, or two tweens would set the scale at once.
    _seq.Kill();
    GetTransform()->SetLocalScale({1, height, 1});
    _seq = TweenScale(GetTransform(), Vector3::One, 0.75f).SetEase(Ease::OutElastic).SetClock(Clock::Real);
    mPartnerViewer->ChangePartnerAnim(animIndex);
}

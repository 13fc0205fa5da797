/*
 * Plays the fishing of a cat, whose rod has an animator of its own, and lets the catch fly out of
 * the water. Do starts a matching pair of states on cat and rod, and DoAll also waits for the cat
 * to finish. All runs a complete turn: it draws the catch, then casts, waits for the bite, strikes
 * and shows the fish. A visitor's fish goes when FishingEnd ends, while that of a story demo stays
 * in FishResist until the next one or FishAndRodDelete.
 */
#include "island/facilities/Fishing.h"

#include "engine/anim/Animator.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "island/companions/FishingrodController.h"
#include "island/companions/MewkinBaseController.h"
#include "island/facilities/FacilityMoves.h"

DESCRIBE(Fishing::Kind, FIELD(Fish), FIELD(Offset), FIELD(Have), FIELD(HaveLoop));
DESCRIBE(Fishing, FIELD(SmallFish), FIELD(NormalFish), FIELD(BigFish), FIELD(JunkRate), FIELD(BigFishRate),
         FIELD(MewkinCrossFadeTime), FIELD(FishingWaitTime), FIELD(FishingHeight), FIELD(FishingCurve),
         FIELD(FishingTime), FIELD(Water), FIELD(FishingStartAnimName), FIELD(FishingWaitAnimName),
         FIELD(NormalFishingAnimName), FIELD(FishinghitAnimName));

static constexpr float SecondsToShrink = 0.2f;

static Ref<SceneObject> RodOf(const Fishing::Cat& who) { return who ? who->RightHand.BaseObject : nullptr; }

static void Shrink(const Ref<SceneObject>& fish) {
    if (!fish) return;
    TweenScale(fish->GetTransform(), 0, SecondsToShrink);
    // Destroyed after just the time of the tween, so that the fish is seen to shrink first.
    Destroy(fish, SecondsToShrink);
}

Fishing::Catch Fishing::Draw() const {
    const float drawn = Random::Value();
    // One number decides among all three. With a JunkRate of 0.2 and a BigFishRate of 0.1, up to
    // 0.2 is small, up to 0.3 is big and the rest is normal.
    return drawn <= JunkRate ? Catch::Small : drawn <= JunkRate + BigFishRate ? Catch::Big : Catch::Normal;
}

const Fishing::Kind& Fishing::Of(Catch what) const {
    return what == Catch::Small ? SmallFish : what == Catch::Big ? BigFish : NormalFish;
}

// Both blend over the same time, which keeps cat and rod together. Without a rod only the cat
// moves.
void Fishing::Do(const Cat& who, const Text& state, const Text& rodState) const {
    FacilityMoves::Fade(who, state, MewkinCrossFadeTime);
    const Ref<SceneObject> rod = RodOf(who);
    if (const Ref<Animator> motions = rod ? rod->GetComponent<Animator>(Search::Below) : nullptr)
        motions->CrossFade(rodState, MewkinCrossFadeTime, 0);
}

Routine Fishing::DoAll(Self how, Cat who, Text state, Text rodState) {
    how->Do(who, state, rodState);
    // Lets the blend pass first, so that AwaitEnd waits for the new state and not the one being
    // left.
    co_await Seconds(how->MewkinCrossFadeTime);
    co_await FacilityMoves::AwaitEnd(who);
}

Routine Fishing::FishingStart(Self how, Cat who) {
    constexpr int32_t FramesForRod = 60;
    if (!who) co_return;
    who->SetRightHand(Fishingrod);
    // The rod may take some frames to appear in the hand. After 60 of them the cat goes on without
    // it.
    for (int32_t i = 0; i < FramesForRod && !RodOf(who); ++i) co_await Seconds(0);
    co_await DoAll(how, who, how->FishingStartAnimName, "fishingrod_casting");
    co_await DoAll(how, who, how->FishingWaitAnimName, "fishingrod_idle");
}

Routine Fishing::FishingHit(Self how, Cat who) {
    return DoAll(how, who, how->NormalFishingAnimName, "fishingrod_action");
}

Ref<SceneObject> Fishing::Hook(const Cat& who, const Kind& kind) const {
    if (!who || !kind.Fish) return nullptr;
    const Vector3 size = kind.Fish->GetTransform()->WorldScale(), cat = who->GetTransform()->WorldScale();
    const Ref<SceneObject> fish = Instantiate(kind.Fish, who->GetTransform());
    // The fish becomes a child of the cat, so the cat's scale is divided out to keep its size: 1
    // under a cat of 2 gets 0.5.
    fish->GetTransform()->SetLocalScale({size.x / cat.x, size.y / cat.y, size.z / cat.z});
    // Stays hidden until Throw shows it at the water.
    fish->SetActive(false);
    who->AddRenderers(*fish);
    return fish;
}

// Lets the fish fly out of the water beside the float, and into the cat's paws.
void Fishing::Throw(const Cat& who, const Ref<SceneObject>& fish, const Kind& kind) const {
    if (!who || !fish) return;
    const Ref<SceneObject> rod = RodOf(who);
    const auto line = rod ? rod->GetComponent<FishingrodController>(Search::Below) : nullptr;
    const Ref<Transform> cat = who->GetTransform(), body = fish->GetTransform();
    // The start if there is no float: one unit in front of the cat. In both cases the height is
    // that of the water.
    Vector3 from = cat->Position() + cat->Forward();
    if (line && line->_FishingFloat) from = line->_FishingFloat->GetTransform()->Position();
    from.y = Water;
    // In the cat's space, like the tweens below, so that the flight still ends at the cat if it
    // moves.
    body->SetLocalPosition(cat->ToLocal(from));
    fish->SetActive(true);
    const Vector3 to = kind.Offset / cat->LocalScale().x;
    TweenLocalX(body, to.x, FishingTime).SetEase(Ease::Linear);
    TweenLocalZ(body, to.z, FishingTime).SetEase(Ease::Linear);
    // FishingCurve is the share of the flight spent rising: 0.4 of one second gives 0.4 up and 0.6
    // down. Steady motion in x and z, with y slowing towards the top and speeding up after it,
    // makes an arc.
    const float up = FishingTime * FishingCurve;
    Sequence()
        .Append(TweenLocalY(body, FishingHeight, up).SetEase(Ease::OutQuad))
        .Append(TweenLocalY(body, to.y, FishingTime - up).SetEase(Ease::InQuad));
}

Routine Fishing::FishingEnd(Self how, Cat who, Catch what, bool IsStoryDemo) {
    constexpr float SecondsToPull = 0.3f;
    struct Held { // the fish of a visitor is removed when the visit ends, however it does
        ~Held() {
            if (!IsKept) Shrink(Fish);
        }
        Ref<SceneObject> Fish;
        bool IsKept;
    };
    // A copy, since it is used across several waits.
    const Kind kind = how->Of(what);
    const Held held{how->Hook(who, kind), IsStoryDemo};
    // The fish of an earlier demo shrinks as the new one takes its place.
    if (IsStoryDemo) Shrink(std::exchange(how->FishResist, held.Fish));

    how->Do(who, how->FishinghitAnimName, "fishingrod_hit");
    // The fish leaves the water a moment after the cat begins to pull, not with the first frame.
    co_await Seconds(SecondsToPull);
    how->Throw(who, held.Fish, kind);
    co_await FacilityMoves::AwaitEnd(who);
    how->Do(who, kind.Have, "fishingrod_fished");
    if (who && what == Catch::Big) {
        who->ChangeEmotion(Define::Mewkin::EnumEmotion::Shine, false);
        who->SetRightHand(-1);
    }
    co_await Seconds(how->MewkinCrossFadeTime);
    co_await FacilityMoves::AwaitEnd(who);
    FacilityMoves::Fade(who, kind.HaveLoop, how->MewkinCrossFadeTime);
    // The cat shows its catch for this long. Then held goes out of scope, and a visitor's fish
    // shrinks.
    co_await Seconds(how->FishingWaitTime);
}

void Fishing::FishAndRodDelete(const Cat& who) {
    // Empties FishResist as well, so a second call finds no fish.
    Shrink(std::exchange(FishResist, nullptr));
    if (who) who->SetRightHand(-1);
}

Routine Fishing::All(Self how, Cat who, float secondsToBite) {
    // Settled before the cast, but nothing shows it until FishingEnd.
    const Catch what = how->Draw();
    co_await FishingStart(how, who);
    co_await Seconds(secondsToBite);
    co_await FishingHit(how, who);
    co_await FishingEnd(how, who, what, false);
    if (who) who->SetRightHand(-1);
}

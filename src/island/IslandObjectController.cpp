/*
 * Lets an object of the island appear and vanish with an animation that depends on its kind.
 * PlayScaleAnimationCreate activates the object and hands over to Come, which picks the animator,
 * the builders or the tweens of Raise. PlayScaleAnimationDelete shrinks the object and then
 * deactivates it. Scales are shares of ScaleBase, which must be taken before the first change. The
 * callbacks run at the end, or at once if there is nothing to wait for.
 */
#include "island/IslandObjectController.h"

#include "assets/AddressableKeyEnum.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/TransformTweens.h"
#include "island/IslandEffects.h"
#include "island/celebrations/HouseBuilders.h"
#include "island/sections/TemplatePlacer.h"

#include <algorithm>

COMPONENT(IslandObjectController, FIELD(mCreateAnimKind), FIELD(WaitTime), FIELD(NeedCreateEffect), FIELD(Animator),
          FIELD(AnimationStartOffset));

namespace {

using Kind = IslandObjectController::CreateAnimKind;

// Scales relative to the full size, and how long it takes to get there.
struct Pose {
    Vector3 Scale;
    float Seconds;
};
// Squashed, stretched to twice the height, then settling at full size, in about a quarter of a
// second.
constexpr Pose Pop[] = {{{0.8432f, 0.432f, 0.8432f}, 0.125f},
                        {{1, 2, 1}, 0.0417f},
                        {{1, 0.8f, 1}, 0.0417f},
                        {{1, 1.1f, 1}, 0.025f},
                        {{1, 1, 1}, 0.0167f}};
// Stretches a little and then falls flat, in about 0.42 seconds.
constexpr Pose Shrink[] = {{{1, 1.25f, 1}, 0.125f}, {{1, 0, 1}, 0.2917f}};

// Kinds of objects that appear above or below their place: they grow there, and then move to it.
constexpr struct Arrival {
    Kind Of;
    float Height;
    Vector3 Scale; // the first scale
    // Seconds of a pause, the growth, a second pause and the move, in this order. BUILDING takes
    // 0.075 + 0.0167 + 0 + 0.75, about 0.84.
    float Before, Grow, Between, Move;
    Ease How;
    int Dusts;        // effects of dust side by side, at each of the Moments
    float Spread;     // distance between these effects
    float Moments[3]; // in seconds; -1 for none
} Arrivals[] = {
    {Kind::FALLSET, 2, {1, 0, 1}, 0, 0.1667f, 0.05f, 0.2f, Ease::Unset, 0, 0, {-1, -1, -1}},
    {Kind::FALLBOUNCE, 2, {1, 0, 1}, 0, 0.0833f, 0.1f, 0.2f, Ease::OutBounce, 0, 0, {-1, -1, -1}},
    {Kind::BUILDING, -5, {}, 0.075f, 0.0167f, 0, 0.75f, Ease::Unset, 5, 0, {0, 0.5f, 1}},
    {Kind::BUILDING_LARGE, -15, {}, 0.075f, 0.0167f, 0, 1.5f, Ease::Unset, 5, 1, {0, 1, 2}},
    {Kind::BUILDING_CIRCLE, -5, {}, 0.075f, 0.0167f, 0, 0.75f, Ease::Unset, 1, 0, {0, -1, -1}},
};

} // namespace

Vector3 IslandObjectController::Scaled(Vector3 share) const {
    return {ScaleBase.x * share.x, ScaleBase.y * share.y, ScaleBase.z * share.z};
}

void IslandObjectController::TakeScale() {
    // Reads the scale once. Later it may be 0 or half way through an animation, and would be wrong
    // as the full size.
    if (!std::exchange(IsFirstInit, true)) ScaleBase = GetTransform()->LocalScale();
}

void IslandObjectController::Init(bool on) {
    TakeScale();
    IsOn = on;
    // An animator shows the state itself. While the object is hidden no task is started for it;
    // OnEnable does that later.
    if (mCreateAnimKind != Kind::USE_ANIMATOR) GetTransform()->SetLocalScale(on ? ScaleBase : Vector3());
    else if (GetSceneObject()->IsActiveInHierarchy()) StartTask(this, Hold(on));
}

void IslandObjectController::OnEnable() {
    if (mCreateAnimKind == Kind::USE_ANIMATOR) StartTask(this, Hold(IsOn));
}

void IslandObjectController::SetSclaeBase(float x, float y, float z) {
    ScaleBase = {x, y, z};
    // Keeps TakeScale from replacing this value.
    IsFirstInit = true;
}

void IslandObjectController::Reset() { GetTransform()->SetLocalScale(ScaleBase); }

void IslandObjectController::PlayScaleAnimationCreate(const Callback<>& callbackAnimEnd) {
    TakeScale();
    IsOn = true;
    // Activated before the test, so that the test depends on the parents alone.
    GetSceneObject()->SetActive(true);
    // Below a hidden parent, nobody would see the animation.
    if (!GetSceneObject()->IsActiveInHierarchy() || mCreateAnimKind == Kind::NONE) {
        Reset();
        return callbackAnimEnd();
    }
    if (WaitTime > 0) CallAfter(Ref(this), WaitTime, [this, callbackAnimEnd] { Come(callbackAnimEnd); });
    else Come(callbackAnimEnd);
}

void IslandObjectController::Come(const Callback<>& ended) {
    switch (mCreateAnimKind) {
        case Kind::BUILDING_PARTICLE: return ended();
        case Kind::USE_ANIMATOR: StartTask(this, Execute(ended)); return;
        case Kind::BUILDING_MEWKIN_MIDDLE:
        case Kind::BUILDING_MEWKIN_MULTIPLE: StartTask(this, LetBuild(ended)); return;
        case Kind::ANIMATOR_OFFSET:
            if (Animator) {
                const AnimatorState now = Animator->CurrentState();
                // Play takes a share of the length: an offset of 0.5 seconds in a state of 2
                // seconds starts at 0.25.
                if (now.Length > 0) Animator->Play(AnimationId(now.FullId), 0, AnimationStartOffset / now.Length);
            }
            Reset();
            return ended();
        // Kinds without a row in Arrivals pop up in their place.
        default: Raise(mCreateAnimKind, ended);
    }
}

// Shows the state for on or off, and then disables the animator, which costs nothing until the next change.
Task<> IslandObjectController::Hold(bool on) {
    if (!Animator) co_return;
    Animator->SetEnabled(true);
    Animator->Play(on ? "on" : "off", 0, 0);
    // Gives the animator a frame to apply the state before it is disabled.
    co_await Frame();
    // If IsOn has changed meanwhile, a newer state may be playing, and the animator must stay on
    // for it.
    if (Animator && IsOn == on) Animator->SetEnabled(false);
}

Task<> IslandObjectController::Execute(Callback<> ended) {
    if (Animator) {
        Animator->SetEnabled(true);
        Animator->Play("execute", 0, 0);
        // Also goes on if the animator is destroyed or switched off, so that ended is still
        // called.
        co_await Until([this] { return !Animator || !Animator->IsOn() || Animator->HasEnded(); });
        co_await Hold(true);
    }
    ended();
}

Task<> IslandObjectController::LetBuild(Callback<> ended) {
    const Vector3 place = GetTransform()->Position();
    GetTransform()->SetLocalScale({});
    const Ref<SceneObject> builders = co_await TemplatePlacer().Make(HouseBuilders::Address, GetTransform()->Parent());
    if (builders) builders->GetTransform()->SetPosition(place);
    co_await HouseBuilders::Work(builders);
    // Raise returns at once, so the builders can leave while the house is still rising.
    Raise(Kind::BUILDING, ended);
    co_await HouseBuilders::Leave(builders);
}

void IslandObjectController::Raise(Kind kind, const Callback<>& ended) {
    const Ref<Transform> body = GetTransform();
    const auto arrival = std::ranges::find(Arrivals, kind, &Arrival::Of);
    Sequence way;
    if (arrival == std::end(Arrivals)) {
        for (const Pose& pose : Pop) way.Append(TweenScale(body, Scaled(pose.Scale), pose.Seconds));
    } else {
        // Read before the body is moved, since the move ends here.
        const Vector3 place = body->LocalPosition();
        for (const float second : arrival->Moments) {
            if (second < 0) continue;
            // Runs before the body is moved away, so the dust is at its final place. Five effects
            // with a spread of 1 are at 2, 1, 0, -1 and -2 along x; a spread of 0 puts them on one
            // spot.
            for (int i = 0; i < arrival->Dusts; ++i)
                IslandEffects::CreateEffectTemporary(
                    AddressableKeyEnum::ParticleProgressDelete,
                    body->Position() + Vector3(arrival->Spread * static_cast<float>(2 - i), 0, 0), second);
        }
        body->SetLocalPosition(place + Vector3(0, arrival->Height, 0));
        body->SetLocalScale(Scaled(arrival->Scale));
        way.AppendPause(arrival->Before).Append(TweenScale(body, ScaleBase, arrival->Grow));
        way.AppendPause(arrival->Between).Append(TweenLocalPosition(body, place, arrival->Move).SetEase(arrival->How));
    }
    // The full size is set before ended runs, so the callback finds the finished object.
    way.AppendAction(Ref(this), [this, ended] {
        Reset();
        ended();
    });
}

void IslandObjectController::PlayScaleAnimationDelete(const Callback<>& callbackAnimEnd) {
    TakeScale();
    IsOn = false;
    if (!GetSceneObject()->IsActiveInHierarchy() || mCreateAnimKind == Kind::NONE) return callbackAnimEnd();
    Sequence way;
    for (const Pose& pose : Shrink) way.Append(TweenScale(GetTransform(), Scaled(pose.Scale), pose.Seconds));
    // The callback runs before the object is deactivated, and must not expect it to be hidden yet.
    way.AppendAction(Ref(this), [this, callbackAnimEnd] {
        callbackAnimEnd();
        GetSceneObject()->SetActive(false);
    });
}

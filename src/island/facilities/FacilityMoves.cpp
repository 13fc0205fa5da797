/*
 * Moves and animates one cat at a time, in small routines that callers chain with co_await. A cat
 * is moved in one of three ways: its navigation agent steers it in WalkOver, a tween from Go
 * carries it in a straight line, or SlideBy sets its pose each frame. These must not run together,
 * so Stand takes the cat away from its agent before a tween or a slide takes over. The cat may be
 * destroyed during a wait, so it is tested again after one before it is used. The playback rate of
 * the animator outlasts a routine, so whatever starts a new kind of motion sets it again.
 */
#include "island/facilities/FacilityMoves.h"

#include "engine/anim/Animator.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/companions/Skeleton.h"

#include <algorithm>

namespace FacilityMoves {

// The first is in seconds, for slides without an animation. The second is the speed at which the
// walk animation plays at its normal rate.
static constexpr float MomentToSlide = 0.2f, StrideOfWalk = 1.5f;

Pose Pose::Of(const Transform& at) { return {at.Position(), at.Rotation()}; }

// A destroyed cat counts as finished, so the caller goes on and has to test the cat itself.
Routine AwaitEnd(Cat companion) {
    co_await Seconds(0); // the state begins with the next update of the animators
    co_await Until([companion] { return !companion || companion->IsEndAnimation(); });
}

Routine playAnimationSets(Cat companion, FacilityTargetPos::AnimationSets sets, bool isWait) {
    if (sets.IsEmpty() || !companion) co_return;
    const FacilityTargetPos::AnimationSet& set = sets[Random::Range(0, sets.Count())];
    companion->ChangeEmotion(set.EmotionType, false);
    if (companion->mAnimator) companion->mAnimator->SetSpeed(1);
    companion->CrossFadeAnimation(set.AnimationType, 0.2f);
    // Lasts as long as the blend, so even without isWait the caller continues only when the new
    // state has faded in.
    co_await Seconds(0.2f);
    if (isWait) co_await AwaitEnd(companion);
}

Routine Play(Cat companion, Text state, float speed) {
    if (!companion) co_return;
    if (companion->mAnimator) companion->mAnimator->SetSpeed(speed);
    companion->PlayAnimation(state);
    co_await AwaitEnd(companion);
}

void Walk(const Cat& companion, float speed, const Text& state) {
    if (!companion) return;
    if (companion->mAnimator) companion->mAnimator->SetSpeed(speed / StrideOfWalk);
    companion->CrossFadeAnimation(state.IsEmpty() ? companion->GetWalkAnimationName() : state, 0.2f, 0, 0, true);
}

void Stand(const Cat& companion) {
    if (!companion) return;
    if (companion->mAnimator) companion->mAnimator->SetSpeed(1);
    const Ref<NavigationAgent> agent = companion->GetComponent<NavigationAgent>();
    if (!agent) return;
    agent->SetSpeed(0);
    agent->SetDrivesPosition(false);
    agent->SetDrivesRotation(false);
    // The agent keeps a position of its own, which is set to that of the cat as the two can now
    // part.
    agent->SetNextPosition(companion->GetTransform()->Position());
}

// Goes in two stages. The agent leads the cat until it is within 0.1 of the place or has made no
// progress for a second. If it was held up, or still is 0.3 or more away, WalkMewkin covers the
// rest.
Routine WalkOver(Cat companion, Vector3 place, float speed, Text state) {
    constexpr float Patience = 1, Arrived = 0.1f, Near = 0.3f;
    const Ref<NavigationAgent> agent = companion ? companion->GetComponent<NavigationAgent>() : nullptr;
    if (!agent) co_return;
    // Something else may have moved the cat since the agent last drove it. Without this, the cat
    // could jump back to the agent's old position.
    agent->SetNextPosition(companion->GetTransform()->Position());
    agent->SetDrivesPosition(true);
    agent->SetDrivesRotation(true);
    agent->SetDestination(place);
    agent->SetSpeed(speed);
    Walk(companion, speed, state);
    const Ref<MewkinTouristController> visitor = companion.As<MewkinTouristController>();
    float held = 0;
    Vector3 before = companion->GetTransform()->Position();
    do {
        co_await Seconds(0);
        if (!companion) co_return;
        // Goes on to the loop condition without adding to held, so a cat that stops for a tap
        // doesn't count as stuck.
        if (visitor && visitor->CheckTouristState(MewkinTouristController::TouristStates::TAP_REACTION)) continue;
        const Vector3 now = companion->GetTransform()->Position();
        // The limit is squared, so progress means 0.2 units from the last place that counted.
        // Small steps add up, because before only changes when that distance is reached.
        const bool hasMoved = (now - before).LengthSquared() > 0.04f;
        held = hasMoved ? 0 : held + Time::Delta();
        if (hasMoved) before = now;
    } while (held < Patience && (agent->IsPathPending() || agent->RemainingDistance() > Arrived));
    Stand(companion);
    const Vector3 left = place - companion->GetTransform()->Position();
    // Height is left out: an offset of 0.2 and 0.1 on the ground gives 0.22, which is near enough.
    if (held < Patience && std::hypot(left.x, left.z) < Near) co_return;
    Walk(companion, speed, state);
    co_await WalkMewkin(companion, place, 0.2f, speed);
    Stand(companion);
}

Routine ReturnToWay(Cat companion, Vector3 way) {
    constexpr float Speed = 1.5f, There = 0.1f;
    const Ref<NavigationAgent> agent = companion ? companion->GetComponent<NavigationAgent>() : nullptr;
    const NavigationMesh* const ground = NavigationGround::Current();
    if (!agent || !ground) co_return;
    const Vector3 now = companion->GetTransform()->Position();
    // Searches from the way towards the cat, since no path may start where the cat stands. The
    // last corner is then the place to walk to. If it is within 0.1, or there is no path, the cat
    // doesn't walk.
    const std::vector<Vector3> there = ground->FindPath(way, now).Corners;
    if (!there.empty() && Distance(now, there.back()) > There) {
        Walk(companion, Speed);
        co_await WalkMewkin(companion, there.back(), 0.2f, Speed);
    }
    // Needed even if the cat didn't walk, so that the agent starts its next path from here.
    if (companion) agent->Warp(companion->GetTransform()->Position());
}

// Starts nothing unless both cats exist. If one is destroyed on the way, the wait for the other
// ends too.
Routine PlayTogether(Cat one, Text state, Cat other, Text otherState, float speed) {
    if (!one || !other) co_return;
    for (const auto& [cat, motion] : {std::pair(one, state), std::pair(other, otherState)}) {
        if (cat->mAnimator) cat->mAnimator->SetSpeed(speed);
        cat->PlayAnimation(motion);
    }
    co_await Seconds(0);
    co_await Until([one, other] { return !one || !other || one->IsEndAnimation() || other->IsEndAnimation(); });
}

// Moves the cat there. Ends an earlier move, since the cat may have been called away.
static Tween Go(const Cat& companion, Vector3 to, float seconds) {
    KillTweens(companion->GetTransform());
    return TweenPosition(companion->GetTransform(), to, seconds).SetEase(Ease::Linear);
}

Routine GoTo(Cat companion, Vector3 to, Text motion, float secondsToTurn, float seconds) {
    // The turn is finished before the move begins, while WalkMewkin does both at once.
    co_await LookAtMewkin(companion, to, secondsToTurn);
    if (!companion) co_return;
    to.y = companion->GetTransform()->Position().y;
    if (companion->mAnimator) companion->mAnimator->SetSpeed(1);
    companion->CrossFadeAnimation(motion, 0.15f, 0, 0, true);
    co_await Go(companion, to, seconds);
}

// Resets the playback rate, so that the rate of an earlier walk doesn't carry over into this
// state.
void Fade(const Cat& companion, const Text& state, float seconds) {
    if (!companion) return;
    if (companion->mAnimator) companion->mAnimator->SetSpeed(1);
    companion->CrossFadeAnimation(state, seconds, 0, 0, true);
}

Routine PlaySoftly(Cat companion, Text state, float seconds) {
    Fade(companion, state, seconds);
    co_await Seconds(seconds);
    // One more frame after the blend, so that HasEnded is asked about the new state. A cat without
    // an animator counts as finished.
    co_await Seconds(0);
    co_await Until([companion] { return !companion || !companion->mAnimator || companion->mAnimator->HasEnded(); });
}

// Plays a state without restarting it if it is already playing, even if the cat was about to change to another one.
static void Keep(const Cat& companion, int32_t state, bool force = false) {
    const Ref<Animator> moves = companion->mAnimator;
    // During a transition the current state is the one being left, so it doesn't count as playing
    // and is faded in again.
    const bool isDoing = moves && !moves->IsInTransition() && moves->CurrentState().Is(state);
    if (isDoing && !force) moves->Play(state);
    else companion->CrossFadeAnimation(state, 0.1f, 0, 0, true);
}

// The move starts first and runs on while the turn is awaited, then the rest of it is awaited.
// With SetBySpeed the number given to Go is a speed: 4.6 units at 2.3 take 2 seconds. On a very
// short stretch the routine still lasts as long as the turn.
Routine WalkMewkin(Cat companion, Vector3 to, float lookAtSpeed, float MoveSpeed, bool force) {
    if (!companion) co_return;
    Keep(companion, companion->GetWalkAnimationHash(), force);
    const Tween move = Go(companion, to, MoveSpeed).SetBySpeed();
    co_await LookAtMewkin(companion, to, lookAtSpeed);
    co_await move;
}

static constexpr float SecondsToTurn = 0.4f, Speed = 2.3f;

Routine WalkAlong(Cat companion, List<Vector3> way) {
    // Set once for the whole way, as WalkMewkin leaves the rate alone: 2.3 / 1.5 is about 1.53.
    if (companion && companion->mAnimator) companion->mAnimator->SetSpeed(Speed / StrideOfWalk);
    for (const Vector3& point : way) co_await WalkMewkin(companion, point, SecondsToTurn, Speed);
    if (companion && companion->mAnimator) companion->mAnimator->SetSpeed(1);
}

Routine CarryAlong(Cat companion, List<Vector3> way, Text motion) {
    for (const Vector3& point : way) {
        if (!companion) co_return;
        // Checked at each point, so the animation runs on past corners and comes back if another
        // has replaced it.
        if (!companion->CheckAnimationName(motion)) Fade(companion, motion, SecondsToTurn);
        const Tween move = Go(companion, point, Speed).SetBySpeed();
        co_await LookAtMewkin(companion, point, SecondsToTurn);
        co_await move;
    }
}

// Leaves out objects that no longer exist, so the result can be shorter than points.
List<Vector3> Way(const Points& points) {
    List<Vector3> way = List<Vector3>::Empty();
    for (const Ref<Transform>& point : points)
        if (point) way.Add(point->Position());
    return way;
}

List<Vector3> WayBack(const Points& points) {
    List<Vector3> way = Way(points);
    std::reverse(way.Data(), way.Data() + way.Count());
    return way;
}

// Unlike Walk and Stand, this needs a cat that exists.
void WaitMewkin(const Cat& companion) { Keep(companion, companion->GetWaitAnimationHash()); }

// Returns how long the turn takes: at least these seconds, and more for a large angle.
static float SecondsToFace(const Transform& who, const Quaternion& wanted, float seconds) {
    constexpr float Fastest = 420; // degrees a second
    // Half a turn takes 180 / 420 = 0.43 seconds even if 0.2 were asked for, while 60 degrees
    // would need only 0.14 and so keep the 0.2.
    return std::max(seconds, Angle(who.Rotation(), wanted) / Fastest);
}

Routine LookAtMewkin(Cat companion, Vector3 point, float lookAtSpeed) {
    if (!companion) co_return;
    const Vector3 at = companion->GetTransform()->Position();
    // At the cat's own height, so that it turns without tilting up or down.
    point.y = at.y;
    // A point at the cat's own place gives no direction to look in.
    if ((point - at).LengthSquared() < 1e-10f) co_return;
    const float seconds = SecondsToFace(*companion->GetTransform(), Quaternion::LookRotation(point - at), lookAtSpeed);
    co_await TweenLookAt(companion->GetTransform(), point, seconds).SetEase(Ease::Linear);
}

// Takes on the whole rotation, including any tilt, whereas LookAtMewkin only turns towards a point
// at the cat's height.
Routine RotateMewkin(Cat companion, Quaternion rotation, float duration) {
    if (!companion) co_return;
    const float seconds = SecondsToFace(*companion->GetTransform(), rotation, duration);
    co_await TweenRotation(companion->GetTransform(), rotation.EulerAngles(), seconds);
}

Routine Face(Cat companion, Ref<SceneObject> place) {
    if (place) co_await RotateMewkin(companion, place->GetTransform()->Rotation(), 0.3f);
}

// A share of 0 gives from, and 1 gives to.
static void Blend(Transform& who, const Pose& from, const Pose& to, float share) {
    who.SetPosition(from.Position + (to.Position - from.Position) * share);
    who.SetRotation(Slerp(from.Rotation, to.Rotation, share));
}

// Moves the cat by the progress of the animation, so that it arrives just as the state has played
// once. Without a state or an animator, the time passed sets the progress: 0.1 seconds is 0.1 /
// 0.2, which is half the way.
static Routine SlideBy(Cat companion, Pose from, Pose to, Text state, bool isJump) {
    float seconds = 0;
    if (companion && !state.IsEmpty()) {
        if (companion->mAnimator) companion->mAnimator->SetSpeed(1);
        companion->PlayAnimation(state);
    }
    while (companion) {
        // Waits before the first reading, since the animator still reports the previous state in
        // the frame that starts a new one.
        co_await Seconds(0);
        if (!companion) co_return;
        seconds += Time::Delta();
        const bool isByMotion = !state.IsEmpty() && companion->mAnimator;
        const float gone = isByMotion ? companion->mAnimator->CurrentState().NormalizedTime : seconds / MomentToSlide;
        const float share = std::clamp(gone, 0.0f, 1.0f);
        // The curve of a jump is ahead in the middle but also ends at 1: half the time gives 0.5 *
        // 1.5 = 0.75 of the way.
        Blend(*companion->GetTransform(), from, to, isJump ? share * (2 - share) : share);
        if (share >= 1) co_return;
    }
}

Routine Slide(Cat companion, Pose from, Pose to, Text state) { return SlideBy(companion, from, to, state, false); }
Routine JumpChairInOut(Cat companion, Text animName, Pose from, Pose to) {
    return SlideBy(companion, from, to, animName, true);
}

Borrowed::Borrowed(Ref<MewkinTouristController> who, const Ref<SceneObject>& figure) : Who(std::move(who)) {
    const Ref<Animator> lender = figure ? figure->GetComponent<Animator>(Search::Below, true) : Ref<Animator>();
    // Borrows only if the figure's controller differs from the visitor's own. The destructor
    // returns the motions in either case.
    if (Who && lender && Who->mAnimator && Who->mAnimator->Controller() != lender->Controller())
        Who->BorrowMotions(lender->Controller());
}
Borrowed::~Borrowed() {
    if (Who) Who->ReturnMotions();
}

Prop::Prop(const Cat& who, const Ref<SceneObject>& original) {
    // Thing stays empty then, and the destructor has nothing to destroy.
    if (!who || !original || !who->mAnimator) return;
    Thing = Instantiate(original, who->mAnimator->GetTransform());
    // The original may be switched off in the scene, and its copy would be too.
    Thing->SetActive(true);
    // Ties the meshes to the cat's own bones, so that the copy bends and moves with its body.
    for (const Ref<SkinnedMeshRenderer>& mesh : Thing->GetComponents<SkinnedMeshRenderer>(Search::Below, true))
        BindToSkeleton(mesh, who->RootBone);
    who->AddRenderers(*Thing);
}
Prop::~Prop() {
    if (Thing) Destroy(Thing);
}

} // namespace FacilityMoves

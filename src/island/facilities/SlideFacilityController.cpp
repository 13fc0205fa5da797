/*
 * Runs the queue and the ride. PlaySlide() leads a visitor along the way points, lets it move up
 * place by place, takes it down the slide and then frees the slide for the next one. Places count
 * from the slide: -1 is the slide itself, 0 the head of the queue, and the length of the list
 * means no place. MoveUp() looks up the place that a visitor has, so a Turn must have joined the
 * queue for it first.
 */
#include "island/facilities/SlideFacilityController.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "island/companions/MewkinTouristController.h"

COMPONENT(SlideFacilityController, BASE(HostedFacilityController), FIELD(mSlideWayPointList),
          FIELD(mWaitPointListForSlide), FIELD(mSlideEntrance), FIELD(INPoint), FIELD(OUTPoint), FIELD(mSlideSetPoint));

using namespace FacilityMoves;

void SlideFacilityController::Init() {
    // Visitors from before lose their places, so that the queue starts empty.
    for (const Shared<WaitPosData>& place : mWaitPointListForSlide) place->Free();
    ExcuteSlideMewkin = nullptr;
    HostedFacilityController::Init();
}

// The queue

bool SlideFacilityController::IsTaken(int32_t place) const {
    const Tourist& who = place < 0 ? ExcuteSlideMewkin : mWaitPointListForSlide[place]->Mewkin;
    // A visitor that is gone or no longer performs doesn't block its place, even if nobody called
    // Leave().
    return who && who->IsPerforming();
}

int32_t SlideFacilityController::Join(const Tourist& tourist) {
    // Looks from the end for the last place taken and joins behind it, never in a gap, so nobody
    // is overtaken. With three places and only 1 taken, the newcomer gets 2. With 2 taken, the
    // result is 3, which means that the queue is full.
    int32_t last = mWaitPointListForSlide.Count() - 1;
    while (last >= 0 && !IsTaken(last)) --last;
    if (last < 0 && !IsTaken(-1)) {
        ExcuteSlideMewkin = tourist;
        return -1;
    }
    if (last + 1 < mWaitPointListForSlide.Count()) mWaitPointListForSlide[last + 1]->Mewkin = tourist;
    return last + 1;
}

// Returns the length of the list if the visitor has no place.
int32_t SlideFacilityController::PlaceOf(const MewkinTouristController* who) const {
    if (ExcuteSlideMewkin.Get() == who) return -1;
    int32_t place = 0;
    while (place < mWaitPointListForSlide.Count() && mWaitPointListForSlide[place]->Mewkin.Get() != who) ++place;
    return place;
}

void SlideFacilityController::Leave(const MewkinTouristController* who) {
    if (ExcuteSlideMewkin.Get() == who) ExcuteSlideMewkin = nullptr;
    for (const Shared<WaitPosData>& place : mWaitPointListForSlide)
        if (place->Mewkin.Get() == who) place->Free();
}

// Join() needs Slide, which is declared first and so is set before HasPlace. Who is only compared,
// never followed, so it may outlast the visitor.
SlideFacilityController::Turn::Turn(Ref<SlideFacilityController> slide, const Tourist& tourist)
    : Slide(std::move(slide)),
      Who(tourist.Get()),
      HasPlace(Slide->Join(tourist) < Slide->mWaitPointListForSlide.Count()) {}
SlideFacilityController::Turn::~Turn() {
    if (Slide) Slide->Leave(Who);
}

Routine SlideFacilityController::MoveUp(Tourist tourist, int32_t place) {
    // Index -1, and a place without a point, give the entrance of the slide, or the facility
    // itself if there is none.
    const auto at = [this](int32_t index) {
        // False after the queue was set up anew.
        const bool isPlace = index >= 0 && index < mWaitPointListForSlide.Count();
        const Ref<SceneObject> point = isPlace ? mWaitPointListForSlide[index]->TargetPosition : nullptr;
        if (point) return point->GetTransform()->Position();
        return (mSlideEntrance ? mSlideEntrance : GetTransform())->Position();
    };
    const Shared<ExecutePosData> slide = place < ExecutePosList.Count() ? ExecutePosList[place] : nullptr;
    while (true) {
        const int32_t index = PlaceOf(tourist.Get());
        // At the end of the queue, the visitor keeps its place of the facility, so that nobody else comes.
        const bool isFull = index == mWaitPointListForSlide.Count() - 1 && index >= 0;
        // With three places, a visitor at 2 still holds its place of the facility and frees it
        // once it has moved up to 1. The test for 0 or more in isFull matters without any waiting
        // places, where -1 would look like the end of the queue.
        if (slide && !isFull && slide->Mewkin == tourist) slide->Free();
        co_await WalkAlong(tourist, {at(index)});
        if (index < 0) co_return;
        co_await LookAtMewkin(tourist, at(index - 1), 0.4f);
        WaitMewkin(tourist);
        co_await Until([=, this] { return !IsTaken(index - 1); });
        // The old place is given up first. Leave() clears every place of this visitor, so
        // afterwards it would take away the new one too.
        Leave(tourist.Get());
        (index == 0 ? ExcuteSlideMewkin : mWaitPointListForSlide[index - 1]->Mewkin) = tourist;
    }
}

// The ride

Routine SlideFacilityController::HoldOn(Tourist tourist, Ref<Animator> what, Ref<Transform> point) {
    // Gives the animation just started a frame to begin before its end is asked for.
    co_await Seconds(0);
    while (tourist && what && point && !what->HasEnded()) {
        tourist->GetTransform()->SetPosition(point->Position());
        tourist->GetTransform()->SetRotation(point->Rotation());
        co_await Seconds(0);
    }
}

Routine SlideFacilityController::Ride(Tourist tourist) {
    const Ref<Animator> slide = SlideAnimator();
    const Ref<Transform> point = RiderPoint();
    // Checked before anything moves. If a part is missing, the ride is left out, and PlaySlide()
    // still frees the slide and leads the visitor out.
    if (!slide || !point || !INPoint || !OUTPoint || !mSlideSetPoint) co_return;
    slide->SetKeepsState(true);
    Climb(true);
    co_await WalkAlong(tourist, {INPoint->Position()});
    co_await RotateMewkin(tourist, OUTPoint->Rotation(), 0.2f);
    co_await JumpChairInOut(tourist, "chair_in", Pose::Of(*tourist->GetTransform()), Pose::Of(*OUTPoint));
    co_await WalkAlong(tourist, {mSlideSetPoint->Position()});
    if (slide) slide->Play("enter", 0, 0);
    // Lets the animator move the rider's point before its pose is read for the jump.
    co_await Seconds(0);
    if (!point) co_return;
    co_await JumpChairInOut(tourist, "island_normal_slider_in", Pose::Of(*tourist->GetTransform()), Pose::Of(*point));
    tourist->CrossFadeAnimation("island_normal_slider_play", 0.2f, 0, 0, true);
    if (slide) slide->Play("play", 0, 0);
    co_await HoldOn(tourist, slide, point);
    Pose below = Pose::Of(*tourist->GetTransform()), beside = below;
    // The slide may tilt the rider, so the height is left out and the cat stands upright
    // afterwards. A forward of (0, -0.6, 0.8) becomes (0, 0, 0.8), and normalized it puts the cat
    // one unit ahead.
    const Vector3 ahead(tourist->GetTransform()->Forward().x, 0, tourist->GetTransform()->Forward().z);
    beside.Position =
        Vector3(below.Position.x, mSlideEntrance ? mSlideEntrance->Position().y : below.Position.y, below.Position.z) +
        ahead.Normalized();
    beside.Rotation = Quaternion::LookRotation(ahead);
    co_await JumpChairInOut(tourist, "island_normal_slider_out", below, beside);
    Climb(false);
}

Routine SlideFacilityController::PlaySlide(Tourist tourist, int32_t place) {
    tourist->ResetEmotion();
    co_await WalkAlong(tourist, Way(mSlideWayPointList));
    co_await MoveUp(tourist, place);
    co_await Ride(tourist);
    // Freed before the walk out, so that the next visitor needn't wait for it.
    Leave(tourist.Get());
    tourist->ChangeEmotion(Define::Mewkin::EnumEmotion::Note, false);
    co_await WalkAlong(tourist, WayOut());
}

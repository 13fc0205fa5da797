/*
 * Plays a meal at a grill: the visitor takes a chair, cooks, eats, jumps off and walks back to the
 * entrance. UniqueActionRoutine walks the route to the chair first, while EventChangeTarget puts
 * the visitor at its end and goes through Performance; both lead to Eat. The seat's index also
 * selects its route, its spit and its synchronization group, so these lists have to be in the same
 * order.
 */
#include "island/facilities/Facility0006Controller.h"

#include "engine/anim/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/sections/IslandSection0006Controller.h"
#include "island/synchro/AnimatorSynchroGroupSetter.h"

DESCRIBE(Facility0006Controller::ToChairRoute, FIELD(Route));
COMPONENT(Facility0006Controller, BASE(FacilityBaseController), FIELD(SectionController), FIELD(SitChairInAnimName),
          FIELD(SitChairIdleAnimName), FIELD(SitChairOutAnimName), FIELD(SatisfactionAnimName),
          FIELD(CookGoodMeatAnimName), FIELD(NotCookGoodMeatAnimName), FIELD(SmallMeatIdleAnimationName),
          FIELD(ToChairRoutes), FIELD(GoodMeatRate), FIELD(GoodMeatSynchroGroupIdList),
          FIELD(NotGoodMeatSynchroGroupIdList));

using FacilityMoves::Pose, FacilityMoves::Play;
using S = MewkinTouristController::TouristStates;
using Emotion = FacilityTargetPos::EnumEmotion;

void Facility0006Controller::Init() {
    FacilityBaseController::Init();
    for (int32_t seat = 0; seat < ExecutePosList.Count(); ++seat) Reset(GetBBQMachine(seat));
}

Ref<Animator> Facility0006Controller::GetBBQMachine(int32_t seat) const {
    return SectionController ? SectionController->GetMeat(seat) : Ref<Animator>();
}

// Starts the idle motion from its beginning. Null is accepted, as GetBBQMachine returns it when
// there is no section.
void Facility0006Controller::Reset(const Ref<Animator>& machine) const {
    if (machine) machine->Play(SmallMeatIdleAnimationName, 0, 0);
}

List<Vector3> Facility0006Controller::RouteOf(int32_t seat) const {
    List<Vector3> route = List<Vector3>::Empty();
    // A seat without a route gives an empty list, and empty points are left out.
    if (seat < ToChairRoutes.Count())
        for (const Ref<Transform>& point : ToChairRoutes[seat].Route)
            if (point) route.Add(point->Position());
    return route;
}

// A visitor who is placed here while nobody looks sits there at once.
void Facility0006Controller::EventChangeTarget(Tourist tourist) {
    for (int32_t seat = 0; seat < ExecutePosList.Count(); ++seat) {
        ExecutePosData& place = *ExecutePosList[seat];
        // Takes the first place without a visitor and doesn't look at IsUsed. If each has one, the
        // base class decides.
        if (place.Mewkin) continue;
        place.Mewkin = tourist;
        place.IsUsed = true;
        // The last point of the route is the one at the chair. Without a route the visitor stays
        // where it is and jumps from there.
        if (const List<Vector3> route = RouteOf(seat); !route.IsEmpty())
            tourist->GetTransform()->SetPosition(route.Last());
        tourist->ChangeTouristState(S::EVENT_PERFORM_WAIT);
        return tourist->Perform(Performance(tourist, seat));
    }
    FacilityBaseController::EventChangeTarget(tourist);
}

Routine Facility0006Controller::Performance(Tourist tourist, int32_t seat) {
    const Occupied stay(ExecutePosList[seat], tourist);
    if (tourist->Agent) {
        // The agent has to let go of the visitor, or it would work against the jumps, which move
        // it off the walkable ground.
        tourist->Agent->SetDrivesPosition(false);
        tourist->Agent->SetDrivesRotation(false);
        tourist->Agent->SetSpeed(0);
    }
    co_await Eat(tourist, seat);
    co_await FacilityMoves::ReturnToWay(tourist, WayOn());
    tourist->ChangeTouristState(S::ACTION_SELECT);
}

Routine Facility0006Controller::UniqueActionRoutine(Tourist tourist, int32_t seat, float /*actionTime*/) {
    tourist->ResetEmotion();
    co_await FacilityMoves::WalkAlong(tourist, RouteOf(seat));
    co_await Eat(tourist, seat);
}

Routine Facility0006Controller::Cook(Tourist tourist, int32_t seat) const {
    // A rate of 0.7 gives good meat in about 7 of 10 visits. The result selects both the motion
    // and the group, so that the visitor and the spit match.
    const bool isGood = Random::Value() <= GoodMeatRate;
    const List<int32_t>& groups = isGood ? GoodMeatSynchroGroupIdList : NotGoodMeatSynchroGroupIdList;
    const Text& motion = isGood ? CookGoodMeatAnimName : NotCookGoodMeatAnimName;
    struct Leading {
        int32_t Group, Id;
        Leading(int32_t group, int32_t id) : Group(group), Id(id) {}
        ~Leading() { AnimatorSynchroGroupSetter::RemoveSetter(Group, Id); }
        Leading(const Leading&) = delete;
    };
    // Made before the setter is registered, so that its destructor removes the entry even if the
    // visit stops during the motion. Ids differ by seat, as 102 for seat 2; a seat beyond the list
    // falls back to group 0.
    const Leading leading(seat < groups.Count() ? groups[seat] : 0, seat + 100);
    const auto setter = tourist->GetSceneObject()->AddComponent<AnimatorSynchroGroupSetter>();
    setter->setSynchroAnimStateName(motion, "");
    setter->Init(leading.Group, leading.Id, tourist->mAnimator, false, eSynchroType::Parent);
    co_await Play(tourist, motion);
}

Routine Facility0006Controller::Eat(Tourist tourist, int32_t seat) {
    struct Turning { // stops the spit when the visit ends, however it does
        ~Turning() {
            if (At) At->Reset(At->GetBBQMachine(Seat));
        }
        Ref<Facility0006Controller> At;
        int32_t Seat;
    };
    // Stands before the first return, so that every way out resets the spit.
    const Turning turning{this, seat};
    const Shared<ExecutePosData> place = ExecutePosList[seat];
    if (!place->ExecutePosition) co_return;
    const Pose chair = Pose::Of(*place->ExecutePosition->GetTransform());
    // Remembers where the visitor stood, since it jumps back to that spot after the meal.
    Pose before = Pose::Of(*tourist->GetTransform());
    co_await FacilityMoves::JumpChairInOut(tourist, SitChairInAnimName, before, chair);
    co_await Cook(tourist, seat);
    tourist->CrossFadeAnimation(SitChairIdleAnimName, 0.5f, 0, 0, true);
    // Lets the blend of the same length finish, or the wait for the end might still see the
    // cooking motion.
    co_await Seconds(0.5f);
    co_await FacilityMoves::AwaitEnd(tourist);
    tourist->SetRightHand(-1);

    if (const Ref<IslandCameraController> eye = IslandManager::Instance()->CameraController) {
        const Vector3 towards = eye->GetTransform()->Position() - before.Position;
        // The height is left out, so the visitor turns towards the camera without tilting up to
        // it. Without a camera it keeps its old facing.
        before.Rotation = Quaternion::LookRotation({towards.x, 0, towards.z});
    }
    co_await FacilityMoves::JumpChairInOut(tourist, SitChairOutAnimName, chair, before);
    co_await Play(tourist, SatisfactionAnimName);
    tourist->ChangeEmotion(Emotion::Stuffed, false);
    const List<Vector3> route = RouteOf(seat);
    List<Vector3> back = List<Vector3>::Empty();
    // Starts at the last point but one, as the visitor already stands at the last: a route of 4
    // points is walked back as 2, 1, 0. With one point or none, only the entrance is left.
    for (int32_t i = route.Count() - 2; i >= 0; --i) back.Add(route[i]);
    if (EntranceObject) back.Add(EntranceObject->GetTransform()->Position());
    co_await FacilityMoves::WalkAlong(tourist, back);
}

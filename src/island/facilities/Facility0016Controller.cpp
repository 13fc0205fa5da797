/*
 * Keeps a helper walking between kiln and shelves, the owner going through a list of actions, and
 * visitors choosing a pot and leaving with it. BeginWork gives the helper and the owner their
 * routines, which run independently of each other and of the visitors. A pot in someone's hand is
 * just an item number there, with -1 for an empty hand, so each step that picks up or puts down a
 * pot has to set it at the right point of the animation.
 */
#include "island/facilities/Facility0016Controller.h"

#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"

COMPONENT(Facility0016Controller, BASE(HostedFacilityController), FIELD(mHelpWayPoints), FIELD(HelpMewkinKilnPoint),
          FIELD(HelpMewkinShelvesPoint), FIELD(HostActionList), FIELD(CustomerActionList),
          FIELD(HelpMewkinAnimName_VaseGet), FIELD(HelpMewkinAnimName_BreakTime),
          FIELD(HelpMewkinAnimName_CarryVaseDrop), FIELD(HelpMewkinAnimName_VaseCarryWalk),
          FIELD(HelpMewkinAnimName_NotVaseCarryWalk), FIELD(HelpMewkinAnimName_PlacePot),
          FIELD(HelpMewkinAnimName_BreakTime_Min), FIELD(HelpMewkinAnimName_BreakTime_Max));

using namespace FacilityMoves;
using Emotion = FacilityTargetPos::EnumEmotion;

static constexpr float Moment = 0.4f;

void Facility0016Controller::BeginWork(bool isOpening) {
    Employ(HELP_MEWKIN_ID, isOpening, [this](const Host& helper) { return CarryVases(helper); });
    Employ(HOST_MEWKIN_ID, isOpening,
           [this](const Host& host) { return HostAction::PlayInTurns(host, HostActionList); });
}

Routine Facility0016Controller::CarryVases(Host helper) const {
    constexpr int32_t DropRate = 20; // of 99
    // The walk needs a kiln point and at least one more, as both are read by index below.
    if (mHelpWayPoints.Count() < 2 || !HelpMewkinKilnPoint || !HelpMewkinShelvesPoint) co_return;
    List<Vector3> there = Way(mHelpWayPoints);
    const Vector3 kiln = there[0], first = there[1];
    // Each trip starts at the kiln, so that point is left out of the way there.
    there.RemoveAt(0);
    List<Vector3> back = WayBack(mHelpWayPoints);
    // Brings the helper to the kiln before the first round. Both branches of the loop end there
    // too, with an empty hand, so each round starts from the same state.
    co_await WalkAlong(helper, {kiln});
    while (helper) {
        co_await LookAtMewkin(helper, HelpMewkinKilnPoint->Position(), Moment);
        Fade(helper, HelpMewkinAnimName_BreakTime, Moment);
        co_await Seconds(Random::Range(HelpMewkinAnimName_BreakTime_Min, HelpMewkinAnimName_BreakTime_Max));
        co_await PlaySoftly(helper, HelpMewkinAnimName_VaseGet, Moment);
        // The helper may vanish during any of the waits, so he is tested again before each direct
        // use.
        if (helper) helper->SetRightHand(GuestHoldPot);
        // Draws from 0 to 98, so 20 of 99 values, or about one trip in five, end with a dropped
        // vase.
        if (Random::Range(0, 99) < DropRate) {
            // The accident happens at the first point after the kiln. The hand is emptied before
            // the startled animation, and the helper then goes back for another vase without
            // visiting the shelves.
            co_await CarryAlong(helper, {first}, HelpMewkinAnimName_VaseCarryWalk);
            if (helper) helper->SetRightHand(-1);
            co_await PlaySoftly(helper, HelpMewkinAnimName_CarryVaseDrop, 0.1f);
            co_await Seconds(1);
            co_await CarryAlong(helper, {kiln}, HelpMewkinAnimName_NotVaseCarryWalk);
        } else {
            co_await CarryAlong(helper, there, HelpMewkinAnimName_VaseCarryWalk);
            co_await LookAtMewkin(helper, HelpMewkinShelvesPoint->Position(), Moment);
            co_await PlaySoftly(helper, HelpMewkinAnimName_PlacePot, Moment);
            // The pot leaves the hand after the placing animation, so that it can be seen while it
            // is put down.
            if (helper) helper->SetRightHand(-1);
            co_await CarryAlong(helper, back, HelpMewkinAnimName_NotVaseCarryWalk);
        }
    }
}

Routine Facility0016Controller::UniqueActionRoutine(Tourist tourist, int32_t /*index*/, float /*actionTime*/) {
    constexpr float SecondsToLeave = 3.3f;
    if (HelpMewkinShelvesPoint) co_await LookAtMewkin(tourist, HelpMewkinShelvesPoint->Position(), Moment);
    co_await HostAction::PlayOnce(tourist, CustomerActionList);
    // Comes before the test of the entrance, so a visitor with no exit to walk to still gets the
    // pot.
    tourist->SetRightHand(GuestHoldPot);
    if (!EntranceObject) co_return;
    Vector3 exit = EntranceObject->GetTransform()->Position();
    // Keeps the visitor at the present height, even if the entrance object lies higher or lower.
    exit.y = tourist->GetTransform()->Position().y;
    Fade(tourist, "pamflet_walk", 0);
    co_await LookAtMewkin(tourist, exit, Moment);
    tourist->ChangeEmotion(Random::Value() < 0.5f ? Emotion::WithFlower : Emotion::WithFlowerShine, false);
    // The time is fixed, so the speed depends on the distance: 6.6 units are covered at 2 units a
    // second. Linear easing keeps the pace even, to go with the walking animation.
    co_await TweenPosition(tourist->GetTransform(), exit, SecondsToLeave).SetEase(Ease::Linear);
}

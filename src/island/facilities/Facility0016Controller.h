#pragma once

#include "island/facilities/FacilityMoves.h"
#include "island/facilities/HostAction.h"
#include "island/facilities/HostedFacilityController.h"

// A pottery. Its owner works, and a helper carries vases from the kiln to the shelves and drops one now and then.
// Visitors look around and take a pot home.
class Facility0016Controller : public HostedFacilityController {
public:
    static constexpr int32_t HOST_MEWKIN_ID = 53, HELP_MEWKIN_ID = 54, GuestHoldPot = 140083;
    using HostAction = ::HostAction;

protected:
    void BeginWork(bool isOpening) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    Routine CarryVases(Host helper) const;

    FacilityMoves::Points mHelpWayPoints = FacilityMoves::Points::Empty(); // from the kiln to the shelves
    Ref<Transform> HelpMewkinKilnPoint, HelpMewkinShelvesPoint;            // what the helper looks at there
    List<HostAction> HostActionList = List<HostAction>::Empty(), CustomerActionList = List<HostAction>::Empty();
    Text HelpMewkinAnimName_VaseGet = "pamflet_pick", HelpMewkinAnimName_BreakTime = "island_cook_wait",
         HelpMewkinAnimName_CarryVaseDrop = "yakimonoya_surprised_in",
         HelpMewkinAnimName_VaseCarryWalk = "yakimonoya_obon_walk",
         HelpMewkinAnimName_NotVaseCarryWalk = "yakimonoya_obononly_walk", HelpMewkinAnimName_PlacePot = "pamflet_send";
    float HelpMewkinAnimName_BreakTime_Min = 3, HelpMewkinAnimName_BreakTime_Max = 6;
    DESCRIBED(Facility0016Controller);
};

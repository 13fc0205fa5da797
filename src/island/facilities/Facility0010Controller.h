#pragma once

#include "island/facilities/FacilityMoves.h"
#include "island/facilities/HostedFacilityController.h"

// A tea house. Its owner takes the order of one table after the other and brings dumplings, which visitors eat with
// their tea.
class Facility0010Controller : public HostedFacilityController {
public:
    static constexpr int32_t HOST_MEWKIN_ID = 34, Yunomi = 140045, Dango = 170046;

protected:
    void BeginWork(bool isOpening) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    Routine Serve(Host host);

    FacilityMoves::Points mHostWayPoints = FacilityMoves::Points::Empty();  // from the kitchen to the tables
    FacilityMoves::Points mHostGoalPoints = FacilityMoves::Points::Empty(), // the owner's stops, and what it looks at
        mHostLookAtPoints = FacilityMoves::Points::Empty();
    int32_t nextHostPosIndex = 0;
    Text mHostMewkinDangoName = "Chaya_Dangoset_Facility"; // the dumplings that the owner carries
    Text ConversationBAnimName = "conversationB", HostMewkinWorkAnimName = "pamflet_pick",
         HostMewkinCarryAnimName = "pamflet_walk", HostMewkinSendAnimName = "pamflet_send",
         MewkinDangoEating = "chaya_dango_1";
    DESCRIBED(Facility0010Controller);
};

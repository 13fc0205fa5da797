#pragma once

#include "engine/objects/Transform.h"
#include "island/facilities/FacilityMoves.h"
#include "island/facilities/HostedFacilityController.h"

namespace engine {
class Animator;
}

// A castle. Visitors buy something and sit down, or rest. Then they climb the tower, one at a time.
class Facility0018Controller : public HostedFacilityController {
public:
    static constexpr int32_t HELP_MEWKIN_RED_ID = 74;

    void Init() override;

protected:
    void BeginWork(bool isOpening) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    using Points = FacilityMoves::Points;

    Routine StartHelpRedAction(Host helper) const;
    Routine BuyAndSit(Tourist tourist) const;
    Routine Rest(Tourist tourist) const;
    bool IsCastleUse() const;
    Routine WaitForCastle(Tourist tourist);
    Routine Climb(Tourist tourist);
    void OpenDoor() const;
    Ref<Animator> GetDoorAnimator() const;

    Points MewkinRedPosList = Points::Empty();  // places where the helper appears, one after the other
    Points CastleWaitPosList = Points::Empty(); // the queue before the door
    Points mSPointMoveList = Points::Empty();   // the path of all visitors
    Points mSPointMoveListA1 = Points::Empty(), mSPointMoveListA2 = Points::Empty(),
           mSPointMoveListA3 = Points::Empty(),
           mSPointMoveListA4 = Points::Empty(); // to what is sold, to the seat, the seat, and on
    Points mSPointMoveListC1 = Points::Empty(), mSPointMoveListC2 = Points::Empty(); // to the place to rest, and on
    Points mSPointMoveListB1 = Points::Empty(), mSPointMoveListB2 = Points::Empty(),
           mSPointMoveListB3 = Points::Empty(),
           mSPointMoveListB4 = Points::Empty(); // to the door, up the tower, its top, and away
    Text mCastleTower_AnimeName = "idle_innocence";
    float mCastleTower_AnimeTime = 15;
    Ref<Transform> mDoorRoot;

    Tourist m_Climber;
    List<Tourist> m_Queue = List<Tourist>::Empty();
    DESCRIBED(Facility0018Controller);
};

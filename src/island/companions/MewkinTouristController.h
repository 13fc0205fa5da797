#pragma once

#include "island/companions/AStarWayPointList.h"
#include "island/companions/AgentStateMachine.h"
#include "island/companions/MewkinBaseController.h"

namespace engine {
class NavigationAgent;
}

// A companion that walks about the island: from one place to another, with a rest here and there.
class MewkinTouristController : public MewkinBaseController {
public:
    ENUM(ENUM_TOURIST_STATE, int32_t, ACTION_SELECT, STAY, STAY_LOOP, TARGET_MOVE, FACILITY_MOVE, FACILITY_WARP,
         EVENT_PERFORM_WAIT, EVENT_PERFORM_WAIT2, FREE_MOVE, TAP_REACTION, ESCAPE, TUTORIAL_STAY, EVENT_GET_STAY,
         BRIDGE_MOVE, REST);
    using TouristStates = ENUM_TOURIST_STATE;

    using MewkinBaseController::Init;
    void Init(const Shared<Data::User::Island::PurrletData>& fd, Vector3 position, int32_t areaGroup);
    void OnUpdate() override;

    void ChangeTouristState(TouristStates state, bool isResetStep = true);
    bool CheckTouristState(TouristStates state) const { return TouristState == state; }
    // Whether a tap may interrupt what it does.
    bool IsEnableTouristReaction() const;
    void SetBackupData();

    Ref<NavigationAgent> Agent;
    TouristStates TouristState = TouristStates::ACTION_SELECT;

private:
    using Machine = AgentStateMachine<TouristStates>;
    using WayPoint = AStarAlgorithm::WayPoint;

    void InitStateMachine();
    void EnterActionSelect();
    void UpdateActionSelect();
    void EnterMove();
    void UpdateMove();
    void EnterRest();
    void UpdateRest();
    void EnterTapReaction();
    void UpdateTapReaction();

    void LeaveWhatIsBuilt();
    void Stop();
    // Towards the next place of its route; false behind the last one.
    bool GoOn();
    Vector3 PlaceNear(const WayPoint& point, bool isLast) const;
    // By as much as it can in this frame. Tells how far it still has to turn.
    float TurnTo(Vector3 place, float degreesPerSecond);
    Ref<AStarAlgorithm::AStarWayPointList> Ways() const;

    Machine StateMachine;
    Ref<WayPoint> TargetWayPoint, CurrentWayPoint;
    List<Ref<WayPoint>> RoutePoint = List<Ref<WayPoint>>::Empty();
    int32_t RouteIndex = 0;
    float MoveSpeed = 1;
    float m_Seconds = 0; // until it does something else
    float m_StuckSeconds = 0;
    float m_SecondsOnGround = 0; // since it was last looked at
    Vector3 m_Before;            // where it was then
    Vector3 m_LastPlace;         // in the frame before
    bool IsInitEnd = false;

    // What a tap has interrupted
    struct Backup {
        TouristStates State = TouristStates::ACTION_SELECT;
        AgentRoutine Routine = AgentRoutine::Enter;
        int32_t Animation = 0;
        float AnimationSpeed = 1, AgentSpeed = 1;
        bool DrivesPosition = false;
    };
    Backup m_Backup;
    DESCRIBED(MewkinTouristController);
};

#pragma once

#include "island/companions/AgentStateMachine.h"
#include "island/companions/IslandWalk.h"
#include "island/companions/MewkinBaseController.h"

namespace engine {
class AnimatorController;
class NavigationAgent;
} // namespace engine
class BridgeController;
class FacilityBaseController;

// A companion that walks about the island: to the places that are open to visitors, over bridges, or simply from here
// to there, with a rest now and then.
class MewkinTouristController : public MewkinBaseController {
public:
    ENUM(ENUM_TOURIST_STATE, int32_t, ACTION_SELECT, STAY, STAY_LOOP, TARGET_MOVE, FACILITY_MOVE, FACILITY_WARP,
         EVENT_PERFORM_WAIT, EVENT_PERFORM_WAIT2, FREE_MOVE, TAP_REACTION, ESCAPE, TUTORIAL_STAY, EVENT_GET_STAY,
         BRIDGE_MOVE, REST);
    using TouristStates = ENUM_TOURIST_STATE;
    using Record = Shared<Data::User::Island::PurrletData>;

    using MewkinBaseController::Init;
    void Init(const Record& fd, Vector3 position, int32_t areaGroup);
    // Sets up a cat that has just come to the island, for the facility of this section.
    void PerformanceInit(const Record& fd, Vector3 position, int32_t areaGroup, int32_t sectionId);
    // Sets up a companion that was won in an event. It stands there until the home lets it go.
    void EventGetInit(const Record& fd, Vector3 position, int32_t areaGroup);
    void OnUpdate() override;

    void ChangeTouristState(TouristStates state, bool isResetStep = true);
    bool CheckTouristState(TouristStates state) const { return TouristState == state; }
    // True if a tap may interrupt what it does.
    bool IsEnableTouristReaction() const;
    void SetBackupData();

    // Runs its visit to a facility, whose routine moves it. It walks on when the routine ends, however that happens.
    void Perform(const Routine& visit);
    // True during a visit, also while it answers a tap.
    bool IsPerforming() const {
        const TouristStates state = CheckTouristState(TouristStates::TAP_REACTION) ? m_Backup.State : TouristState;
        return state == TouristStates::EVENT_PERFORM_WAIT || state == TouristStates::EVENT_PERFORM_WAIT2;
    }
    // Uses another animator controller until it walks on.
    void BorrowMotions(const Shared<AnimatorController>& motions);
    void ReturnMotions();

    Ref<NavigationAgent> Agent;
    TouristStates TouristState = TouristStates::ACTION_SELECT;
    Text BackupAnimName = ""; // its waiting animation, saved while it fidgets in a queue

private:
    using Machine = AgentStateMachine<TouristStates>;
    using WayPoint = AStarAlgorithm::WayPoint;

    void SetUp(const Record& fd, Vector3 position, int32_t areaGroup);
    void InitStateMachine();
    void LeaveWhatIsBuilt();
    void LeaveWhatHasEnded();
    void Stop() const { m_Walk.Halt(); }
    void TurnToCamera(float degreesPerSecond) const;
    Ref<AStarAlgorithm::AStarWayPointList> Ways() const;

    void EnterActionSelect();
    void UpdateActionSelect();
    bool HasRoom(const FacilityBaseController& facility) const;
    static bool IsCrowded(const BridgeController& bridge);
    void GoToFacility(int32_t sectionId);
    void GoToBridge(const Ref<BridgeController>& bridge);

    void EnterMove();
    bool IsCutOff(const AStarAlgorithm::AStarWayPointList& ways);
    void ChooseSteps();
    void UpdateMove();
    bool HandOver(); // puts it into its facility while the screen is covered
    void EnterBridgeMove();
    void Cross();
    void LeaveBridge();
    bool BeginSpecialAction();
    void UpdateSpecialAction();

    void EnterRest();
    void UpdateRest();
    void EnterTapReaction();
    void UpdateTapReaction();
    void EnterEscape();
    void UpdateEscape();
    void EnterTutorialStay();
    void UpdateTutorialStay();
    void EnterEventGetStay();
    void UpdateEventGetStay();

    Machine StateMachine;
    IslandWalk m_Walk;
    EnumEmotion m_StepsOf = EnumEmotion::None; // the emotion by which it chose its steps
    float m_Seconds = 0;                       // until it does something else
    float m_SecondsOnGround = 0;               // since its ground was last checked
    bool IsInitEnd = false;
    int32_t StateRno = 0; // the step within its state; -1 if there is no path
    float m_Room = 0;     // the usual room that others leave it

    // The facility that the tourist goes to or visits, or has visited last. Null before the first one.
    Ref<FacilityBaseController> TargetFacility;
    Ref<BridgeController> TargetBridge;
    bool IsOnBridge = false;
    List<int32_t> PlayedSectionIdList = List<int32_t>::Empty(); // sections of its area whose facility it has visited
    int32_t CrossedBridgeId = -1;
    Routine m_Visit;
    Shared<AnimatorController> m_OwnMotions; // its own controller, while it uses another one

    static constexpr float SpActionTimeMax = 30;
    float SpActionTimer = 0; // until it stops on its way for something of its own
    bool m_IsSpecialAction = false;

    // What a tap has interrupted
    struct Backup {
        TouristStates State = TouristStates::ACTION_SELECT;
        AgentRoutine Routine = AgentRoutine::Enter;
        int32_t Animation = 0;
        float AnimationSpeed = 1, AgentSpeed = 1;
        bool DrivesPosition = false, DrivesRotation = false;
    };
    Backup m_Backup;
    DESCRIBED(MewkinTouristController);
};

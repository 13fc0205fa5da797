/*
 * Drives a cat that walks about the island by itself. One of the Init methods sets it up and
 * chooses its first state; from then on OnUpdate runs the state machine, and ACTION_SELECT decides
 * where to go next. Changes of state go through ChangeTouristState, which first clears what the
 * last state may have left behind. The cat remembers the facilities it has chosen and the bridge
 * it took last, and looks at the targets of the other cats so that places don't fill up.
 */
#include "island/companions/MewkinTouristController.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/tween/Tweens.h"
#include "engine/values/Random.h"
#include "island/IslandCameraController.h"
#include "island/IslandSectionManager.h"
#include "island/companions/BridgeController.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/PurrletFacialExpressionController.h"
#include "island/facilities/FacilityBaseController.h"
#include "island/signs/TouristThinkTargetConrtoller.h"

COMPONENT(MewkinTouristController, BASE(MewkinBaseController));

using S = MewkinTouristController::TouristStates;

// Shared by all the ways to begin, and may run again on a cat that has been used before. It
// chooses no state, so the caller has to do that next.
void MewkinTouristController::SetUp(const Record& fd, Vector3 position, int32_t areaGroup) {
    Init(fd, areaGroup);
    Agent = GetComponent<NavigationAgent>();
    GetTransform()->SetPosition(position);
    if (Agent) Agent->Warp(position);
    m_Walk.At = nullptr; // it may have come from another land
    IsOnBridge = false;
    m_Walk.Walker = GetTransform();
    m_Walk.Agent = Agent;
    // Remembers the usual room, which ChangeTouristState restores after a state has changed it.
    if (Agent) m_Room = Agent->Room();
    m_Walk.Motions = mAnimator;
    if (FacialExpressionController) FacialExpressionController->OnBlinkEye(0);
    InitStateMachine();
    // Set last, because OnUpdate does nothing before it.
    IsInitEnd = true;
}

// Cats of the VOTE category stay put. Of the others, about six in ten rest first and the remaining
// four choose an action at once.
void MewkinTouristController::Init(const Record& fd, Vector3 position, int32_t areaGroup) {
    SetUp(fd, position, areaGroup);
    SpActionTimer = SpActionTimeMax;
    // Most begin with a rest, as if they had been here for a while.
    ChangeTouristState(IsOf({Category::VOTE}) ? S::STAY : Random::Value() < 0.6f ? S::REST : S::ACTION_SELECT);
}

void MewkinTouristController::PerformanceInit(const Record& fd, Vector3 position, int32_t areaGroup,
                                              int32_t sectionId) {
    SetUp(fd, position, areaGroup);
    PlayedSectionIdList.Clear();
    TargetFacility = IslandManager::Instance()->Sections->GetFacilityController(sectionId);
    if (TargetFacility) {
        // Counts as seen, so that UpdateActionSelect doesn't send the cat straight back there.
        PlayedSectionIdList.Add(sectionId);
        TouristThinkTargetConrtoller::Show(GetSceneObject(), sectionId);
    }
    ChangeTouristState(TargetFacility ? S::FACILITY_WARP : S::TARGET_MOVE);
}

void MewkinTouristController::EventGetInit(const Record& fd, Vector3 position, int32_t areaGroup) {
    SetUp(fd, position, areaGroup);
    SpActionTimer = SpActionTimeMax;
    ChangeTouristState(S::EVENT_GET_STAY);
}

void MewkinTouristController::InitStateMachine() {
    using Self = MewkinTouristController;
    // States without functions do nothing by themselves: the cat stays in them until other code
    // changes the state. The moves share UpdateMove and differ in what they do on entry or in the
    // target they go to.
    const struct {
        S State;
        void (Self::*Enter)();
        void (Self::*Update)();
    } states[] = {{S::STAY, nullptr, nullptr},
                  {S::ACTION_SELECT, &Self::EnterActionSelect, &Self::UpdateActionSelect},
                  {S::TARGET_MOVE, &Self::EnterMove, &Self::UpdateMove},
                  {S::FACILITY_MOVE, &Self::EnterMove, &Self::UpdateMove},
                  {S::FACILITY_WARP, &Self::EnterMove, &Self::UpdateMove},
                  {S::EVENT_PERFORM_WAIT, nullptr, nullptr},
                  {S::EVENT_PERFORM_WAIT2, nullptr, nullptr},
                  {S::FREE_MOVE, &Self::EnterMove, &Self::UpdateMove},
                  {S::TAP_REACTION, &Self::EnterTapReaction, &Self::UpdateTapReaction},
                  {S::ESCAPE, &Self::EnterEscape, &Self::UpdateEscape},
                  {S::TUTORIAL_STAY, &Self::EnterTutorialStay, &Self::UpdateTutorialStay},
                  {S::BRIDGE_MOVE, &Self::EnterBridgeMove, &Self::UpdateMove},
                  {S::EVENT_GET_STAY, &Self::EnterEventGetStay, &Self::UpdateEventGetStay},
                  {S::REST, &Self::EnterRest, &Self::UpdateRest}};
    // SetUp can run more than once, so the old entries have to go before the states are added
    // again.
    StateMachine.Clear();
    for (const auto& [state, enter, update] : states)
        StateMachine.mStateTable.Add(
            state, New<Machine::State>(enter ? Callback<>(this, enter) : Callback<>(),
                                       update ? Callback<>(this, update) : Callback<>(), Callback<>()));
}

void MewkinTouristController::OnUpdate() {
    if (!IsInitEnd) return;
    MewkinBaseController::OnUpdate();
    // Comes before the state machine, so that a visit that has ended is cleaned up before the
    // state is updated.
    if (IsPerforming()) LeaveWhatHasEnded();
    else LeaveWhatIsBuilt();
    StateMachine.Update();
}

// Moves the cat off a place where a house rises. The dust hides that.
void MewkinTouristController::LeaveWhatIsBuilt() {
    constexpr float Interval = 0.5f;
    m_SecondsOnGround += Time::Delta();
    // Looks at the ground only twice a second.
    if (m_SecondsOnGround < Interval || !Agent) return;
    m_SecondsOnGround = 0;
    if (!Agent->IsOnMesh()) Agent->Warp(GetTransform()->Position());
}

// The handle is kept so that LeaveWhatHasEnded can notice when the visit stops, for whatever
// reason.
void MewkinTouristController::Perform(const Routine& visit) { m_Visit = StartRoutine(visit); }

// Lets the cat go on after its visit. Facilities that are gone or have failed wouldn't do that.
void MewkinTouristController::LeaveWhatHasEnded() {
    if (m_Visit.IsRunning()) return;
    m_Visit = {};
    // A visit that broke off may have left a tween that still moves the cat. It has to end before
    // the agent is put where the cat stands.
    KillTweens(GetTransform());
    OverrideWaitAnimName = "";
    if (Agent) Agent->Warp(GetTransform()->Position());
    ChangeTouristState(S::ACTION_SELECT);
}

void MewkinTouristController::BorrowMotions(const Shared<AnimatorController>& motions) {
    if (!mAnimator || !motions) return;
    // Only the first loan stores the cat's own motions. If B and then C are borrowed over A, A is
    // still the one that comes back.
    if (!m_OwnMotions) m_OwnMotions = mAnimator->Controller();
    mAnimator->SetController(motions);
}

void MewkinTouristController::ReturnMotions() {
    // Empties the store as well, so a second return does nothing.
    if (const Shared<AnimatorController> own = std::exchange(m_OwnMotions, {}); own && mAnimator)
        mAnimator->SetController(own);
}

// Resets the shared settings before the state machine gets the new state, so that whatever the
// state sets on entry isn't overwritten here. With isResetStep false, StateRno is kept and the
// state can go on at its old step.
void MewkinTouristController::ChangeTouristState(S state, bool isResetStep) {
    TouristState = state;
    // It may take the bridge back afterwards.
    if (state == S::FACILITY_MOVE || state == S::FACILITY_WARP) CrossedBridgeId = -1;
    if (isResetStep) StateRno = 0;
    if (!IsPerforming()) ReturnMotions();
    m_IsSpecialAction = false;
    if (Agent) {
        if (state != S::TAP_REACTION) Agent->SetRoom(m_Room); // a cat on a bridge stays thin while it answers a tap
        // Back to the usual way of moving, in case the last state changed it.
        Agent->SetBrakesByItself(false);
        Agent->SetAcceleration(8);
    }
    StateMachine.SetState(state);
}

Ref<AStarAlgorithm::AStarWayPointList> MewkinTouristController::Ways() const {
    return IslandManager::IsExist() ? IslandManager::Instance()->Companions->WaysOf(AreaGroup)
                                    : Ref<AStarAlgorithm::AStarWayPointList>();
}

void MewkinTouristController::TurnToCamera(float degreesPerSecond) const {
    if (!IslandManager::IsExist()) return;
    if (const Ref<IslandCameraController> eye = IslandManager::Instance()->CameraController)
        m_Walk.TurnTo(eye->GetTransform()->Position(), degreesPerSecond);
}

// Choosing what to do next

void MewkinTouristController::EnterActionSelect() {
    Stop();
    LeaveBridge();
}

// Chooses what to do next. Each facility that it hasn't seen yet and each bridge is equally likely. In an area with few
// facilities it goes on to the next one when it has seen all.
void MewkinTouristController::UpdateActionSelect() {
    constexpr int32_t CheckFacilityNum = 3;
    // Without an island Ways is null, so this also guards the use of Instance below.
    if (!Agent || !Ways()) return;
    if (IsOf({Category::ADMOB, Category::SURVEY})) return ChangeTouristState(S::FREE_MOVE);
    const bool isTourist = IsOf({Category::TOURIST, Category::RESIDENT_TOURIST});
    // Other categories choose nothing and remain in this state.
    if (!isTourist && !IsOf({Category::RESIDENT_SP, Category::RESIDENT_PERIOD})) return;
    const S usual = isTourist ? S::TARGET_MOVE : S::FREE_MOVE;

    const IslandManager& island = *IslandManager::Instance();
    List<int32_t> facilities = island.Sections->GetOpenFacilityIdList(AreaGroup);
    List<Ref<BridgeController>> bridges = List<Ref<BridgeController>>::Empty();
    if (const auto area = island.IslandAreaManager ? island.IslandAreaManager->GetAreaData(AreaGroup) : nullptr)
        for (const IslandAreaManager::BridgeData& bridge : area->BridgeList) {
            const auto there = island.IslandAreaManager->GetAreaData(bridge.ToAreaId);
            // A bridge counts only if the land behind it is open and has room for another cat, if
            // it isn't the one just crossed, and if few cats are on it.
            if (there && there->IsReleased && there->NowTouristMewkinNum() < there->MaxTouristMewkinNum &&
                bridge.BridgeController && bridge.BridgeController->BridgeId != CrossedBridgeId &&
                !IsCrowded(*bridge.BridgeController))
                bridges.Add(bridge.BridgeController);
        }
    // All are seen, which is also true in an area without facilities. With two facilities and a
    // bridge the cat leaves over the bridge; with three or more it stays and starts afresh.
    if (PlayedSectionIdList.Count() >= facilities.Count()) {
        PlayedSectionIdList.Clear();
        if (facilities.Count() >= CheckFacilityNum || bridges.IsEmpty()) return ChangeTouristState(usual);
        return GoToBridge(bridges[Random::Range(0, bridges.Count())]);
    }
    facilities.RemoveIf([this](int32_t id) { return PlayedSectionIdList.Contains(id); });
    // Full facilities are left out for now but not marked as seen, so they can be chosen later.
    facilities.RemoveIf([&](int32_t id) { return !HasRoom(*island.Sections->GetFacilityController(id)); });
    constexpr float LikesToStay = 0.7f;
    // Here some facilities are unseen, but all of those are full. The cat stays in seven of ten
    // cases and otherwise takes a bridge.
    if (facilities.IsEmpty() && (bridges.IsEmpty() || Random::Value() < LikesToStay)) return ChangeTouristState(usual);
    // One draw over both lists. With two facilities and one bridge, 0 and 1 are facilities, and 2
    // is bridge 2 - 2 = 0.
    const int32_t drawn = Random::Range(0, facilities.Count() + bridges.Count());
    if (drawn >= facilities.Count()) return GoToBridge(bridges[drawn - facilities.Count()]);
    if (isTourist) return GoToFacility(facilities[drawn]);
    // Residents don't visit: a drawn facility only means that they walk freely. The last bridge is
    // open to them again, which ChangeTouristState does only for the facility states.
    CrossedBridgeId = -1;
    ChangeTouristState(S::FREE_MOVE);
}

bool MewkinTouristController::IsCrowded(const BridgeController& bridge) {
    constexpr int32_t Most = 3; // cats on the bridge, or on their way there
    int32_t count = 0;
    // The cat that asks is still choosing, so it doesn't count itself.
    for (const Ref<MewkinTouristController>& other : IslandManager::Instance()->Companions->MewkinTouristList)
        count += other && other->CheckTouristState(S::BRIDGE_MOVE) && other->TargetBridge.Get() == &bridge;
    return count >= Most;
}

// True if the facility will have a free place, even if all others who are on their way there take one.
bool MewkinTouristController::HasRoom(const FacilityBaseController& facility) const {
    int32_t free = facility.CountFree();
    // Each other cat that is walking there takes one off. With two free places and two cats on
    // their way, none is left.
    for (const Ref<MewkinTouristController>& other : IslandManager::Instance()->Companions->MewkinTouristList)
        free -= other && other->CheckTouristState(S::FACILITY_MOVE) && other->TargetFacility.Get() == &facility;
    return free > 0;
}

void MewkinTouristController::GoToFacility(int32_t sectionId) {
    TargetFacility = IslandManager::Instance()->Sections->GetFacilityController(sectionId);
    // Noted on departure, so a cat that never arrives won't choose this one again until the list
    // is cleared.
    if (TargetFacility) PlayedSectionIdList.Add(sectionId);
    ChangeTouristState(TargetFacility ? S::FACILITY_MOVE : S::TARGET_MOVE);
}

void MewkinTouristController::GoToBridge(const Ref<BridgeController>& bridge) {
    // The target is set before the state, because IsCrowded looks at both.
    TargetBridge = bridge;
    // The list belongs to the area that the cat is leaving.
    PlayedSectionIdList.Clear();
    // Keeps the cat from turning round on the other side and taking the same bridge back at once.
    CrossedBridgeId = bridge->BridgeId;
    ChangeTouristState(S::BRIDGE_MOVE);
}

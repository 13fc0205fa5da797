#include "island/companions/MewkinTouristController.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/IslandCameraController.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/PurrletFacialExpressionController.h"

COMPONENT(MewkinTouristController, BASE(MewkinBaseController));

using S = MewkinTouristController::TouristStates;

static constexpr float TurningSpeed = 420, SteeringSpeed = 200; // degrees a second, standing and while it walks
static constexpr float StrideOfWalk = 1.5f;                     // units a second at which the steps look right

void MewkinTouristController::Init(const Shared<Data::User::Island::PurrletData>& fd, Vector3 position,
                                   int32_t areaGroup) {
    Init(fd, areaGroup);
    Agent = GetComponent<NavigationAgent>();
    GetTransform()->SetPosition(position);
    if (Agent) Agent->Warp(position);
    if (FacialExpressionController) FacialExpressionController->OnBlinkEye(0);
    InitStateMachine();
    // Most have been here for a while.
    ChangeTouristState(IsOf({Category::VOTE}) ? S::STAY : Random::Value() < 0.6f ? S::REST : S::ACTION_SELECT);
    IsInitEnd = true;
}

void MewkinTouristController::InitStateMachine() {
    using Self = MewkinTouristController;
    const struct {
        S State;
        void (Self::*Enter)();
        void (Self::*Update)();
    } states[] = {{S::STAY, nullptr, nullptr},
                  {S::ACTION_SELECT, &Self::EnterActionSelect, &Self::UpdateActionSelect},
                  {S::TARGET_MOVE, &Self::EnterMove, &Self::UpdateMove},
                  {S::EVENT_PERFORM_WAIT, nullptr, nullptr},
                  {S::EVENT_PERFORM_WAIT2, nullptr, nullptr},
                  {S::FREE_MOVE, &Self::EnterMove, &Self::UpdateMove},
                  {S::TAP_REACTION, &Self::EnterTapReaction, &Self::UpdateTapReaction},
                  {S::REST, &Self::EnterRest, &Self::UpdateRest}};
    StateMachine.Clear();
    for (const auto& [state, enter, update] : states)
        StateMachine.mStateTable.Add(
            state, New<Machine::State>(enter ? Callback<>(this, enter) : Callback<>(),
                                       update ? Callback<>(this, update) : Callback<>(), Callback<>()));
}

void MewkinTouristController::OnUpdate() {
    if (!IsInitEnd) return;
    MewkinBaseController::OnUpdate();
    LeaveWhatIsBuilt();
    StateMachine.Update();
}

// Whoever is where a house rises is beside it at once, behind the dust.
void MewkinTouristController::LeaveWhatIsBuilt() {
    constexpr float Interval = 0.5f;
    m_SecondsOnGround += Time::Delta();
    if (m_SecondsOnGround < Interval || !Agent) return;
    m_SecondsOnGround = 0;
    if (!Agent->IsOnMesh()) Agent->Warp(GetTransform()->Position());
}

void MewkinTouristController::ChangeTouristState(S state, bool /*isResetStep*/) {
    TouristState = state;
    m_StuckSeconds = 0;
    m_Before = {};
    if (Agent) {
        Agent->SetBrakesByItself(false);
        Agent->SetAcceleration(8);
    }
    StateMachine.SetState(state);
}

void MewkinTouristController::Stop() {
    if (!Agent) return;
    Agent->SetDrivesPosition(false);
    Agent->SetDrivesRotation(false);
    Agent->SetNextPosition(GetTransform()->Position());
    Agent->SetSpeed(0);
}

Ref<AStarAlgorithm::AStarWayPointList> MewkinTouristController::Ways() const {
    return IslandManager::IsExist() ? IslandManager::Instance()->Companions->WaysOf(AreaGroup)
                                    : Ref<AStarAlgorithm::AStarWayPointList>();
}

// What to do next.

void MewkinTouristController::EnterActionSelect() { Stop(); }

void MewkinTouristController::UpdateActionSelect() {
    if (!Agent || !Ways()) return;
    if (IsOf({Category::TOURIST, Category::RESIDENT_TOURIST})) ChangeTouristState(S::TARGET_MOVE);
    if (IsOf({Category::RESIDENT_SP, Category::RESIDENT_PERIOD, Category::ADMOB, Category::SURVEY}))
        ChangeTouristState(S::FREE_MOVE);
}

// Walking

void MewkinTouristController::EnterMove() {
    Stop();
    RoutePoint.Clear();
    RouteIndex = 0;
    const Ref<AStarAlgorithm::AStarWayPointList> ways = Ways();
    if (!CurrentWayPoint) CurrentWayPoint = ways->GetNearWayPointFromAreaDict(AreaGroup, GetTransform()->Position());
    TargetWayPoint = TouristState == S::FREE_MOVE ? ways->GetRandomTargetWayPoint(AreaGroup)
                                                  : ways->GetRandomTargetWayPointFromAreaDict(AreaGroup);
    if (!CurrentWayPoint || !TargetWayPoint) return;
    AStarAlgorithm::AStarWayPoint search(ways->WayPointListAll, CurrentWayPoint, TargetWayPoint);
    if (search.SearchAll() == AStarAlgorithm::SearchState::Completed) RoutePoint = search.GetRoute();
    RouteIndex = RoutePoint.Count() > 1 ? 1 : 0; // it stands near the first one
    const float least = MewkinInfo ? MewkinInfo->walkspeedmin : 0.6f,
                most = MewkinInfo ? MewkinInfo->walkspeedmax : 0.8f;
    MoveSpeed = Random::Range(least, most);
    GoOn();
}

// Not all on the same spot, and not where somebody rests already.
Vector3 MewkinTouristController::PlaceNear(const WayPoint& point, bool isLast) const {
    const NavigationMesh* const ground = NavigationGround::Current();
    const Vector3 middle = point.Position();
    if (!ground) return middle;
    const float reach = isLast ? 2.3f : 0.6f;
    Vector3 place = middle;
    for (int i = 0; i < 8; ++i) {
        const float angle = Random::Range(0.0f, 6.2832f), far = reach * std::sqrt(Random::Value());
        place = ground->FindNearest(middle + Vector3(std::cos(angle), 0, std::sin(angle)) * far, 1).ValueOr(middle);
        if (!isLast || IslandManager::Instance()->Companions->IsFreeFor(*this, place)) break;
    }
    return place;
}

bool MewkinTouristController::GoOn() {
    if (RouteIndex >= RoutePoint.Count()) return false;
    const Ref<WayPoint> next = RoutePoint[RouteIndex++];
    if (!next) return false;
    CurrentWayPoint = next;
    Agent->SetDestination(PlaceNear(*next, RouteIndex == RoutePoint.Count()));
    return true;
}

float MewkinTouristController::TurnTo(Vector3 place, float degreesPerSecond) {
    const Vector3 way = place - GetTransform()->Position(), ahead(way.x, 0, way.z);
    if (ahead.LengthSquared() < 1e-4f) return 0;
    const Quaternion wanted = Quaternion::LookRotation(ahead);
    GetTransform()->SetRotation(RotateTowards(GetTransform()->Rotation(), wanted, degreesPerSecond * Time::Delta()));
    return Angle(GetTransform()->Rotation(), wanted);
}

void MewkinTouristController::UpdateMove() {
    const bool isLast = RouteIndex >= RoutePoint.Count();
    if (!Agent->IsPathPending() && Agent->RemainingDistance() < (isLast ? 0.1f : 0.8f) && !GoOn())
        return ChangeTouristState(S::REST);
    const bool isWalking = Agent->DrivesPosition();
    if (!isWalking && Agent->IsPathPending()) return;
    const Vector3 ahead = isWalking ? GetTransform()->Position() * 2 - m_LastPlace : Agent->SteeringTarget();
    m_LastPlace = GetTransform()->Position();
    const float left = TurnTo(ahead, isWalking ? SteeringSpeed : TurningSpeed);
    if (!isWalking) {
        if (left > 45) return;
        Agent->SetNextPosition(GetTransform()->Position());
        Agent->SetDrivesPosition(true);
        Agent->SetSpeed(MoveSpeed);
        const bool isRunning = MoveSpeed > 2.5f;
        if (mAnimator) mAnimator->SetSpeed(isRunning ? 1 : MoveSpeed / StrideOfWalk);
        CrossFadeAnimation(isRunning ? GetRunAnimationName() : GetWalkAnimationName(), 0.2f, 0, 0, true);
    }
    // Somebody may sit where it wants to go, or have built a house there.
    m_StuckSeconds += Time::Delta();
    if (m_StuckSeconds < 1.5f) return;
    m_StuckSeconds = 0;
    const Vector3 now = GetTransform()->Position();
    if ((now - std::exchange(m_Before, now)).LengthSquared() > 0.09f) return;
    if (isLast && IslandManager::Instance()->Companions->IsFreeFor(*this, now)) ChangeTouristState(S::REST);
    else ChangeTouristState(S::ACTION_SELECT);
}

// Resting: it sits down, looks around, cleans itself or takes a nap.

void MewkinTouristController::EnterRest() {
    Stop();
    static constexpr struct {
        const char* State;
        float Weight, Seconds, Longest;
    } rests[] = {{"idle01", 5, 8, 20},        {"idle_innocence", 3, 7, 15}, {"pawmo_04_160_grooming", 3, 6, 12},
                 {"sit_idle_look", 3, 8, 16}, {"sleep", 2, 20, 45},         {"island_normal_wavehand", 0.5f, 2, 2.4f}};
    float draw = Random::Range(0.0f, 16.5f);
    const auto* rest = std::begin(rests);
    while (rest + 1 != std::end(rests) && (draw -= rest->Weight) > 0) ++rest;
    const Text own = MewkinInfo ? MewkinInfo->GetRandomSpAnimationName() : Text();
    const Text state = !own.IsEmpty() && Random::Value() < 0.3f ? own : Text(rest->State);
    if (mAnimator) mAnimator->SetSpeed(1);
    CrossFadeAnimation(state, 0.25f, 0, 0, true);
    m_Seconds = Random::Range(rest->Seconds, rest->Longest);
}

void MewkinTouristController::UpdateRest() {
    m_Seconds -= Time::Delta();
    if (m_Seconds <= 0) return ChangeTouristState(S::ACTION_SELECT);
    // Cats like to see who watches them.
    const Ref<IslandCameraController> eye =
        IslandManager::IsExist() ? IslandManager::Instance()->CameraController : nullptr;
    if (eye && IsCheckView()) TurnTo(eye->GetTransform()->Position(), 70);
}

// A tap

bool MewkinTouristController::IsEnableTouristReaction() const {
    return IsInitEnd && !CheckTouristState(S::EVENT_PERFORM_WAIT) && !CheckTouristState(S::FACILITY_WARP) &&
           !CheckTouristState(S::STAY_LOOP) && !CheckTouristState(S::TAP_REACTION);
}

void MewkinTouristController::SetBackupData() {
    m_Backup.State = TouristState;
    if (StateMachine.mCurrentState) m_Backup.Routine = StateMachine.mCurrentState->mStateRoutine;
    if (mAnimator) {
        m_Backup.Animation = mAnimator->CurrentState().ShortId;
        m_Backup.AnimationSpeed = mAnimator->Speed();
    }
    if (Agent) {
        m_Backup.DrivesPosition = Agent->DrivesPosition();
        m_Backup.AgentSpeed = Agent->Speed();
    }
}

void MewkinTouristController::EnterTapReaction() {
    Stop();
    ResetEmotion();
    ChangeEmotion(EnumEmotion::Exclamation_NoChangeEye, false);
    const auto& reactions = Define::Mewkin::TapReactionAnimationArray;
    if (mAnimator) mAnimator->SetSpeed(1);
    PlayAnimation(reactions[Random::Range(0, static_cast<int32_t>(std::size(reactions)))].Name);
}

void MewkinTouristController::UpdateTapReaction() {
    if (const Ref<IslandCameraController> eye = IslandManager::Instance()->CameraController)
        TurnTo(eye->GetTransform()->Position(), TurningSpeed);
    if (!IsEndAnimation()) return;
    ResetEmotion();
    if (mAnimator && m_Backup.Animation != 0) {
        CrossFadeAnimation(m_Backup.Animation, 0.2f, 0, 0, true);
        mAnimator->SetSpeed(m_Backup.AnimationSpeed);
    }
    if (Agent) {
        Agent->SetDrivesPosition(m_Backup.DrivesPosition);
        Agent->SetSpeed(m_Backup.AgentSpeed);
    }
    TouristState = m_Backup.State;
    StateMachine.SetState(TouristState, m_Backup.Routine);
}

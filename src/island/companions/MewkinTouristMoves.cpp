#include "app/TalkView.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/values/Random.h"
#include "island/companions/BridgeController.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityBaseController.h"
#include "island/facilities/FacilityMoves.h"

// How a visitor gets from one place to another.

using S = MewkinTouristController::TouristStates;

static float DrawSpeed(const Shared<MewkinData::MewkinInfo>& info) {
    return info ? Random::Range(info->walkspeedmin, info->walkspeedmax) : Random::Range(0.6f, 0.8f);
}

void MewkinTouristController::EnterMove() {
    Stop();
    const Ref<AStarAlgorithm::AStarWayPointList> ways = Ways();
    if (!ways) return ChangeTouristState(S::ACTION_SELECT);
    if (!CheckTouristState(S::FACILITY_WARP) && IsCutOff(*ways)) return; // a warp needs no path
    const bool isVisit = CheckTouristState(S::FACILITY_MOVE) || CheckTouristState(S::FACILITY_WARP);
    const Ref<WayPoint> here =
        m_Walk.At ? m_Walk.At : ways->GetNearWayPointFromAreaDict(AreaGroup, GetTransform()->Position());
    const auto draw = [&] {
        return CheckTouristState(S::FREE_MOVE) ? ways->GetRandomTargetWayPoint(AreaGroup)
                                               : ways->GetRandomTargetWayPointFromAreaDict(AreaGroup);
    };
    const Ref<WayPoint> there = isVisit ? TargetFacility->TargetWayPoint : IslandCompanions::Emptiest(draw);
    ChooseSteps();
    const bool hasBegun = m_Walk.Begin(ways->WayPointListAll, here, there, DrawSpeed(MewkinInfo), !isVisit);
    if (!hasBegun && !CheckTouristState(S::FACILITY_WARP)) StateRno = -1;
}

// Chooses the animations for walking. An emotion changes them, for example if the cat carries something or has eaten
// too much.
void MewkinTouristController::ChooseSteps() {
    m_StepsOf = CurrentEmotion.Emotion;
    m_Walk.WalkState = GetWalkAnimationName();
    m_Walk.RunState = GetRunAnimationName();
}

// Returns true if the cat is cut off, since a house has been built around it, for example. Then it goes straight to the
// nearest way point.
bool MewkinTouristController::IsCutOff(const AStarAlgorithm::AStarWayPointList& ways) {
    const NavigationMesh* const ground = NavigationGround::Current();
    const Vector3 now = GetTransform()->Position();
    const Ref<WayPoint> near = ways.GetNearWayPointFromAreaDict(AreaGroup, now);
    const auto leadsTo = [&](const Ref<WayPoint>& place) {
        return !place || ground->FindPath(now, place->Position()).IsComplete;
    };
    if (!ground || leadsTo(near)) return false;
    // The nearest way point is cut off itself.
    if (leadsTo(ways.GetRandomTargetWayPointFromAreaDict(AreaGroup))) return false;
    ChangeTouristState(S::EVENT_PERFORM_WAIT2);
    Perform(FacilityMoves::ReturnToWay(this, near->Position()));
    return true;
}

void MewkinTouristController::UpdateMove() {
    if (StateRno < 0) return ChangeTouristState(S::ACTION_SELECT); // there is no path
    if (CheckTouristState(S::FACILITY_WARP) && HandOver()) return;
    if (m_IsSpecialAction) return UpdateSpecialAction();
    if (m_StepsOf != CurrentEmotion.Emotion) ChooseSteps();
    const IslandWalk::Result result = m_Walk.Update();
    if (result == IslandWalk::Result::Walking) {
        if (BeginSpecialAction()) m_Walk.Halt();
        return;
    }
    switch (TouristState) {
        case S::FACILITY_WARP: // waits until the screen is covered, or the cat has come there by itself
            if (IslandManager::Instance()->IsPlayTouristAddPerformanceTimeline) return;
            if (result == IslandWalk::Result::Arrived && TargetFacility) return TargetFacility->ChangeTarget(this);
            return ChangeTouristState(S::ACTION_SELECT);
        case S::BRIDGE_MOVE:
            return result == IslandWalk::Result::Stuck ? ChangeTouristState(S::ACTION_SELECT) : Cross();
        case S::FACILITY_MOVE:
            if (result == IslandWalk::Result::Arrived && TargetFacility) return TargetFacility->ChangeTarget(this);
            return ChangeTouristState(S::ACTION_SELECT);
        default: ChangeTouristState(result == IslandWalk::Result::Stuck ? S::ACTION_SELECT : S::REST);
    }
}

// Puts a cat into its new facility as soon as the screen is covered. Returns false while it has to walk on.
bool MewkinTouristController::HandOver() {
    const auto screen = GameStateManager::IsExist() ? GameStateManager::Instance() : Ref<GameStateManager>();
    if (!TargetFacility || !screen) {
        ChangeTouristState(S::ACTION_SELECT);
        return true;
    }
    const bool isArrival = IslandManager::Instance()->IsPlayTouristAddPerformanceTimeline;
    const bool isCovered = screen->IsFadeFinished && screen->IsFadeout;
    const Ref<CanvasGroup> filter =
        screen->mUIRoot && screen->mUIRoot->Talk ? screen->mUIRoot->Talk->TalkFadeFilter : Ref<CanvasGroup>();
    const bool isStoryCovered = !isArrival && filter && filter->IsOn() && filter->Alpha() >= 1;
    if (!isCovered && !isStoryCovered) return false;
    m_Walk.At = nullptr;
    if (isCovered && !isArrival) TargetFacility->ChangeTarget(this);
    else TargetFacility->EventChangeTarget(this);
    return true;
}

// Special animations on the way

bool MewkinTouristController::BeginSpecialAction() {
    const bool isTourist = IsOf({Category::TOURIST, Category::RESIDENT_TOURIST});
    const bool mayStop = isTourist ? CheckTouristState(S::TARGET_MOVE) || CheckTouristState(S::FACILITY_MOVE)
                                   : CheckTouristState(S::FREE_MOVE);
    if (!mayStop || !Agent || !Agent->DrivesPosition()) return false;
    SpActionTimer = std::max(0.0f, SpActionTimer - Time::Delta());
    if (SpActionTimer > 0 || (isTourist && CurrentEmotion.Emotion != EnumEmotion::None)) return false;
    SpActionTimer = SpActionTimeMax;
    const Text action = MewkinInfo ? MewkinInfo->GetRandomSpAnimationName() : Text();
    if (action.IsEmpty() || !mAnimator) return false;
    mAnimator->SetSpeed(1);
    PlayAnimation(action);
    m_IsSpecialAction = true;
    return true;
}

void MewkinTouristController::UpdateSpecialAction() {
    if (CheckTouristState(S::FREE_MOVE)) TurnToCamera(IslandWalk::TurningSpeed);
    m_IsSpecialAction = !IsEndAnimation();
}

// Bridges have way points of their own. A cat on a bridge belongs to neither side.

void MewkinTouristController::EnterBridgeMove() {
    Stop();
    IsOnBridge = false;
    ChooseSteps();
    if (!m_Walk.BeginToBridge(*TargetBridge, AreaGroup)) StateRno = -1;
}

void MewkinTouristController::Cross() {
    if (!TargetBridge || IsOnBridge) return ChangeTouristState(S::ACTION_SELECT);
    const BridgeController::BridgeEntranceData* far = TargetBridge->EndBeyond(AreaGroup);
    const auto there = far ? IslandManager::Instance()->IslandAreaManager->GetAreaData(far->IslandAreaId) : nullptr;
    const bool isFull = there && there->IsReleased && there->NowTouristMewkinNum() >= there->MaxTouristMewkinNum;
    if (isFull || !m_Walk.BeginOverBridge(*TargetBridge, AreaGroup)) return ChangeTouristState(S::ACTION_SELECT);
    AreaGroup = TargetBridge->WayPointAreaId;
    IsOnBridge = true;
}

// Moves the cat to the area at the nearer end: somebody in its way may have stopped it.
void MewkinTouristController::LeaveBridge() {
    if (!std::exchange(IsOnBridge, false) || !TargetBridge) return;
    const BridgeController::BridgeEntranceData* nearest = TargetBridge->NearestEnd(GetTransform()->Position());
    if (!nearest) return;
    AreaGroup = nearest->IslandAreaId;
    m_Walk.At = nearest->IslandEntrance;
    const auto area = IslandManager::Instance()->IslandAreaManager->GetAreaData(AreaGroup);
    if (area && area->AnimatorController && mAnimator && IsOf({Category::TOURIST, Category::RESIDENT_TOURIST}))
        mAnimator->SetController(area->AnimatorController);
}

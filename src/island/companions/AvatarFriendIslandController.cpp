/*
 * Runs a visiting cat as a state machine: it rests, then walks to a target in its area or over a
 * bridge to another one, and rests again. Setup() has to come first, as it fills the state table
 * and enters the first rest; OnUpdate() then drives the current state once the avatar is ready.
 * m_Walk does the moving and keeps the way point from which the next walk starts. A tap or a
 * present puts a reaction in between, and m_Interrupted tells where to go on afterwards.
 */
#include "island/companions/AvatarFriendIslandController.h"

#include "assets/LocalizeManager.h"
#include "characters/AvatarController.h"
#include "core/DateTimeUtil.h"
#include "core/define/Mewkin.h"
#include "core/hooks/IslandHooks.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"
#include "island/IslandFocus.h"
#include "island/IslandSectionManager.h"
#include "island/companions/BridgeController.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "save/UserData.h"
#include "save/player/Player.h"

COMPONENT(AvatarFriendIslandController, FIELD(Avatar));

using S = AvatarFriendIslandController::States;

static constexpr float SpeechSeconds = 3;

void AvatarFriendIslandController::Setup(const Shared<::VisitorInfo>& visitor, Vector3 position, int32_t areaGroup) {
    m_Visitor = visitor;
    m_Area = areaGroup;
    GetTransform()->SetPosition(position);
    m_Walk.Walker = GetTransform();
    m_Walk.Agent = GetComponent<NavigationAgent>();
    m_Walk.Motions = Avatar ? Avatar->mAnimator : nullptr;
    if (m_Walk.Agent) {
        // Remembered before the first walk, so that EnterSelect() can give the agent its usual
        // room back.
        m_Room = m_Walk.Agent->Room();
        m_Walk.Agent->Warp(position);
    }
    if (Avatar) Avatar->Setup(*visitor->MewkinData->GetDressUpSaveData());
    using Self = AvatarFriendIslandController;
    const struct {
        S State;
        void (Self::*Enter)();
        void (Self::*Update)();
    } states[] = {{S::ACTION_SELECT, &Self::EnterSelect, &Self::UpdateSelect},
                  {S::FREE_MOVE, &Self::EnterMove, &Self::UpdateMove},
                  {S::BRIDGE_MOVE, &Self::EnterBridge, &Self::UpdateBridge},
                  {S::TAP_REACTION, &Self::EnterReaction, &Self::UpdateReaction},
                  {S::FRIEND_TAP_REACTION, &Self::EnterReaction, &Self::UpdateReaction}};
    // Makes way for the new entries if Setup() runs again. WAIT gets no entry, so SetState() must
    // not be called with it.
    m_States.Clear();
    for (const auto& [state, enter, update] : states)
        m_States.mStateTable.Add(state,
                                 New<Machine::State>(Callback<>(this, enter), Callback<>(this, update), Callback<>()));
    m_States.SetState(S::ACTION_SELECT);
}

void AvatarFriendIslandController::OnUpdate() {
    if (!m_Visitor || !Avatar || !Avatar->mAnimator || !IslandManager::IsExist()) return;
    m_Silence = std::max(0.0f, m_Silence - Time::Delta());
    // Runs even before the avatar is ready, while the states wait for IsInitEnd().
    CheckView();
    if (Avatar->IsInitEnd()) m_States.Update();
}

bool AvatarFriendIslandController::IsSeen() const { return Avatar && Avatar->IsInitEnd() && !Avatar->IsHide(); }

// Hides the cat while it is far from the view, while the island is edited, and while companions are hidden.
void AvatarFriendIslandController::CheckView() {
    const Ref<Camera> eye = IslandManager::Instance()->Camera;
    const Vector3 at = eye ? eye->WorldToViewport(GetTransform()->Position()) : Vector3();
    // The view spans 0 to 1, so this includes a margin of a quarter on each side: x from -0.25 to
    // 1.25 still counts as seen.
    const bool isSeen = eye && std::abs(at.x - 0.5f) < 0.75f && std::abs(at.y - 0.5f) < 0.75f && at.z > 0 &&
                        at.z < 100 && !IslandManager::Instance()->IsEditMode &&
                        !IslandManager::Instance()->Companions->IsHidden();
    // Equal values mean that the avatar has to change: it is seen but hidden, or unseen but shown.
    // Otherwise nothing is called.
    if (isSeen == Avatar->IsHide()) isSeen ? Avatar->ShowMewkin() : Avatar->HideMewkin();
}

void AvatarFriendIslandController::Play(std::string_view state, float speed) {
    Avatar->mAnimator->SetSpeed(speed);
    Avatar->mAnimator->CrossFade(state, 0.2f, 0);
}

// Rests between two walks.

void AvatarFriendIslandController::EnterSelect() {
    constexpr const char* Rests[] = {"idle01", "idle_impatient", "sit_idle_look", "idle_innocence"};
    m_Walk.Halt();
    if (m_Walk.Agent) m_Walk.Agent->SetRoom(m_Room);
    // Must come before the next DrawBridge(), which looks for bridges from m_Area.
    LeaveBridge();
    if (Avatar && Avatar->mAnimator) Play(Rests[Random::Range(0, 4)]);
    m_Seconds = Random::Range(1.5f, 6.0f);
}

void AvatarFriendIslandController::UpdateSelect() {
    m_Seconds -= Time::Delta();
    if (m_Seconds > 0) return;
    m_Bridge = DrawBridge();
    m_States.SetState(m_Bridge ? S::BRIDGE_MOVE : S::FREE_MOVE);
}

void AvatarFriendIslandController::EnterMove() {
    const Ref<AStarAlgorithm::AStarWayPointList> ways = IslandManager::Instance()->Companions->WaysOf(m_Area);
    // The point kept from the last walk comes first; the nearest open one is looked up only when
    // there is none.
    const auto here =
        m_Walk.At || !ways ? m_Walk.At : ways->GetNearWayPointFromAreaDict(m_Area, GetTransform()->Position());
    if (ways)
        m_Walk.Begin(ways->WayPointListAll, here,
                     IslandCompanions::Emptiest([&] { return ways->GetRandomTargetWayPointFromAreaDict(m_Area); }),
                     Random::Range(1.0f, 1.5f));
}

void AvatarFriendIslandController::UpdateMove() {
    if (m_Walk.Update() != IslandWalk::Result::Walking) m_States.SetState(S::ACTION_SELECT);
}

// Returns a bridge to cross, or null if the cat stays. The more there is to see on this side, the more likely it stays.
Ref<BridgeController> AvatarFriendIslandController::DrawBridge() {
    const IslandManager& island = *IslandManager::Instance();
    const int32_t sights = island.Sections->GetOpenFacilityIdList(m_Area).Count();
    const auto area = island.IslandAreaManager ? island.IslandAreaManager->GetAreaData(m_Area) : nullptr;
    if (sights == 0 || !area) return nullptr;
    List<Ref<BridgeController>> bridges = List<Ref<BridgeController>>::Empty();
    for (const IslandAreaManager::BridgeData& bridge : area->BridgeList) {
        const auto there = island.IslandAreaManager->GetAreaData(bridge.ToAreaId);
        if (there && there->IsReleased && there->NowTouristMewkinNum() < there->MaxTouristMewkinNum &&
            bridge.BridgeController && bridge.BridgeController->BridgeId != m_CrossedBridge)
            bridges.Add(bridge.BridgeController);
    }
    // With 3 sights and 1 bridge, 0 to 3 is drawn and becomes -3 to 0. Below 0 the cat stays, so
    // the bridge has a chance of 1 in 4.
    const int32_t drawn = Random::Range(0, sights + bridges.Count()) - sights;
    // Staying once forgets the last bridge, so from the next draw on the cat may take it back.
    m_CrossedBridge = drawn < 0 ? -1 : bridges[drawn]->BridgeId;
    return drawn < 0 ? nullptr : bridges[drawn];
}

void AvatarFriendIslandController::EnterBridge() {
    // Without a way to the bridge, the state isn't changed here. UpdateBridge() takes the null as
    // stuck and goes back to rest.
    if (!m_Walk.BeginToBridge(*m_Bridge, m_Area)) m_Bridge = nullptr;
}

void AvatarFriendIslandController::UpdateBridge() {
    const IslandWalk::Result result = m_Bridge ? m_Walk.Update() : IslandWalk::Result::Stuck;
    if (result == IslandWalk::Result::Walking) return;
    // Crossing takes two walks in this one state: first to the bridge, then over it. Arriving with
    // m_IsOnBridge set is the end of the second.
    if (result == IslandWalk::Result::Arrived && !m_IsOnBridge) {
        m_IsOnBridge = m_Walk.BeginOverBridge(*m_Bridge, m_Area);
        if (m_IsOnBridge) return;
    }
    m_States.SetState(S::ACTION_SELECT);
}

// Moves the cat to the area at the nearer end of the bridge: a tap or somebody in its way may have stopped it.
void AvatarFriendIslandController::LeaveBridge() {
    // The flag is cleared even without a bridge, so that the area changes at most once per
    // crossing.
    if (!std::exchange(m_IsOnBridge, false) || !m_Bridge) return;
    if (const auto* end = m_Bridge->NearestEnd(GetTransform()->Position())) {
        m_Area = end->IslandAreaId;
        m_Walk.At = end->IslandEntrance;
    }
}

// What a tap and a present do. A walk goes on along the same way afterwards.

bool AvatarFriendIslandController::IsEnableTapTalkAndReaction() const {
    return m_Silence <= 0 && Doing() != S::TAP_REACTION && Doing() != S::FRIEND_TAP_REACTION &&
           IslandManager::Instance()->Focus->IsDispIcon3D();
}

void AvatarFriendIslandController::LetTalk(const Text& line, float seconds) {
    m_Silence = seconds;
    const Text& player = Data::UserData::Instance()->mPlayer->UserName;
    IslandHooks::SpeechMewkin(GetSceneObject(), line.Replace("<PLAYER>", player), "", true, seconds);
}

void AvatarFriendIslandController::React(S reaction, std::string_view motion) {
    // Only the view is kept, and UpdateReaction() may play it again, so the text must outlive the
    // reaction.
    m_Motion = motion;
    m_EndsReaction = reaction == S::TAP_REACTION;
    // A present during a tap's reaction keeps the state from before the tap, such as FREE_MOVE;
    // otherwise the cat would return to a reaction.
    if (Doing() != S::TAP_REACTION && Doing() != S::FRIEND_TAP_REACTION) m_Interrupted = Doing();
    m_States.SetState(reaction);
}

void AvatarFriendIslandController::CallTapReaction() {
    constexpr int32_t Lines = 10;
    if (!IsEnableTapTalkAndReaction()) return;
    LetTalk(LocalizeManager::GetWording(Format("RANDOMMEWKIN_DIALOGUE_{0:D4}", Random::Range(0, Lines))),
            SpeechSeconds);
    const auto& reactions = Define::Mewkin::TapReactionAnimationArray;
    React(S::TAP_REACTION, reactions[Random::Range(0, static_cast<int32_t>(std::size(reactions)))].Name);
}

void AvatarFriendIslandController::CallFriendTapReaction() {
    // Silence and a running reaction aren't checked, so a present also cuts into the reaction to a
    // tap. An odd second gives the dance, an even one the other motion.
    React(S::FRIEND_TAP_REACTION, DateTimeUtil::NowSeconds() % 2 ? "dance" : "idle_innocence");
}

void AvatarFriendIslandController::EnterReaction() {
    m_Walk.Halt();
    Play(m_Motion);
    m_Seconds = 0;
}

void AvatarFriendIslandController::UpdateReaction() {
    if (const Ref<Camera> eye = IslandManager::Instance()->Camera)
        m_Walk.TurnTo(eye->GetTransform()->Position(), IslandWalk::TurningSpeed);
    m_Seconds += Time::Delta();
    // The crossfade takes 0.2 seconds. Until 0.3 have passed, an end isn't accepted, as it could
    // still be that of the previous motion.
    if (m_Seconds < 0.3f || !Avatar->mAnimator->HasEnded()) return;
    if (!m_EndsReaction) return Play(m_Motion);
    // A rest begins anew, because the reaction has used m_Seconds for its own time.
    if (m_Interrupted == S::ACTION_SELECT) return m_States.SetState(S::ACTION_SELECT);
    Play("idle01"); // while it turns back to its way
    // Update leaves out the Enter handler, which would draw a new target or begin the way to the
    // bridge again.
    m_States.SetState(m_Interrupted, AgentRoutine::Update);
}

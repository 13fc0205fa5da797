#include "characters/AvatarLife.h"

#include "assets/AddressableKeyEnum.h"
#include "characters/AvatarController.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Joystick.h"
#include "engine/values/Random.h"
#include "island/IslandEffects.h"
#include "island/IslandManager.h"
#include "island/celebrations/IslandMist.h"
#include "island/companions/IslandCompanions.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"

COMPONENT(AvatarLife, FIELD(Avatar));

using S = AvatarLife::State;

namespace {

constexpr float Stride = 1.5f;            // units a second at which the steps of the walk look right
constexpr float Pace = 1.6f, Dash = 4.5f; // units a second, to near places and to far ones
// In units: below Near the cat walks, beyond Lost from its target it warps, and it follows if the view moves by Seen.
constexpr float Near = 3, Lost = 2, Seen = 2.5;

// Animations that the cat plays by itself: the first one, a choice for those in between, and the last one.
constexpr struct {
    const char *First, *Between[4], *Last;
} Sets[] = {
    {"island_normal_buy_color",
     {"island_normal_buy_hand_R", "island_normal_buy_hand_L", "island_normal_buy_back", "island_normal_buy_wear"},
     "island_normal_buy_color"},
    {"sit_in", {"sit_idle_look", "sit_idle_wash", "sit_idle_look", "sit_idle_wash"}, "sit_out"},
    {"idle01",
     {"island_normal_wavehand", "pawmo_04_041_interest_highposition", "pawmo_04_163_sniffing", "pawmo_04_161_restless"},
     "idle01"},
};
constexpr int32_t LastStep = 5;

} // namespace

void AvatarLife::OnStart() {
    m_Agent = GetComponent<NavigationAgent>();
    const struct {
        S Of;
        void (AvatarLife::*Enter)();
        void (AvatarLife::*Update)();
    } states[] = {{S::WAIT, nullptr, nullptr},
                  {S::ACTION_STORY, &AvatarLife::EnterSelect, nullptr},
                  {S::ACTION_SELECT, &AvatarLife::EnterSelect, &AvatarLife::UpdateSelect},
                  {S::ACTION, &AvatarLife::EnterAction, &AvatarLife::UpdateAction},
                  {S::ACTION_CAMERA_TARGET_MOVE, &AvatarLife::EnterMove, &AvatarLife::UpdateMove},
                  {S::ACTION_WARP, &AvatarLife::EnterWarp, &AvatarLife::UpdateWarp},
                  {S::TPS_MODE, &AvatarLife::EnterSelect, &AvatarLife::UpdateLed}};
    for (const auto& [state, enter, update] : states)
        m_States.mStateTable.Add(
            state, New<AgentStateMachine<S>::State>(enter ? Callback<>(this, enter) : Callback<>(),
                                                    update ? Callback<>(this, update) : Callback<>(), Callback<>()));
    m_SeenAt = GetTransform()->Position();
    if (m_Agent) m_Agent->Warp(m_SeenAt);
    Change(S::ACTION_SELECT);
}

// Dresses the cat: on a friend's island it is that friend's cat.
void AvatarLife::ChooseClothes() {
    const Text host = FriendManager::IsVisiting() ? FriendManager::Instance()->FriendIdVisiting : Text("");
    if (host == m_Host) return;
    m_Host = host;
    Avatar->IsPlayersOwn = host.IsEmpty();
    if (const auto looks = FriendManager::Instance()->GetFriendVisitMyMewkinData(host))
        Avatar->UpdateDressUpData(*looks->GetDressUpSaveData());
}

// True if the cat can't be shown: the friend's outfit is unknown, or the player hasn't made a cat yet.
bool AvatarLife::IsAway() const {
    using Flag = Define::OtherFlag::Id;
    if (FriendManager::IsVisiting()) return !FriendManager::Instance()->GetFriendVisitMyMewkinDataVisiting();
    return !Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Flag::FirstCharactorMake);
}

void AvatarLife::OnUpdate() {
    if (!Avatar || !Avatar->mAnimator || !m_Agent) return;
    ChooseClothes();
    // A story that hides all companions may still show this cat.
    const bool areAllHidden = IslandManager::IsExist() && IslandManager::Instance()->Companions->IsHidden();
    const bool isAway = IsAway(), isInView = IslandHooks::IsStoryPlaying() || !areAllHidden;
    const bool isHidden = isAway || IsHiddenByStory || !isInView;
    if (isHidden != Avatar->IsHide()) isHidden ? Avatar->HideMewkin() : Avatar->ShowMewkin();
    if (isAway || !Avatar->IsInitEnd()) return;
    const bool isInStory = Doing() == S::ACTION_STORY;
    if (IslandHooks::IsStoryPlaying() != isInStory) Change(isInStory ? S::ACTION_SELECT : S::ACTION_STORY);
    FollowView();
    if (Doing() == S::ACTION_SELECT || Doing() == S::ACTION) {
        LeaveWhatIsBuilt();
        FacePlayer();
    }
    m_States.Update();
    UpdateEffect();
}

// Hides the effect that the cat wears, such as sparkles, in stories and while it warps.
void AvatarLife::UpdateEffect() const {
    const Ref<SceneObject> effect = Avatar->Dress.At(DressUpModel::Place::Effect).BaseObject;
    const bool isShown = Doing() != S::ACTION_STORY && Doing() != S::ACTION_WARP;
    if (effect && effect->IsActive() != isShown) effect->SetActive(isShown);
}

// Moves the cat off a place where something has just been built, as all cats do.
void AvatarLife::LeaveWhatIsBuilt() {
    if (!m_Agent->IsOnMesh()) m_Agent->Warp(GetTransform()->Position());
}

void AvatarLife::ChangeStoryState(Vector3 position, Vector3 angles) {
    const Ref<Transform> body = GetTransform();
    if (!m_BeforeStory.HasValue()) m_BeforeStory = Stand{body->Position(), body->EulerAngles()};
    if (Doing() != S::ACTION_STORY) Change(S::ACTION_STORY);
    body->SetPosition(position);
    body->SetEulerAngles(angles);
}

void AvatarLife::ChangeIslandState() {
    if (!m_BeforeStory.HasValue()) return;
    const Stand before = m_BeforeStory.Value();
    m_BeforeStory.Reset();
    KillTweens(GetTransform());
    if (m_Agent) m_Agent->Warp(before.Position);
    GetTransform()->SetPosition(before.Position);
    GetTransform()->SetEulerAngles(before.Angles);
    if (Avatar && Avatar->mAnimator) Fade("idle01", 1, 0.1f);
}

void AvatarLife::Tap() {
    if (!IsAway() && IsEnableTargetCameraMove()) IslandHooks::ShowPlayerInfo();
}

void AvatarLife::FacePlayer() {
    if (IslandManager::IsExist() && IslandManager::Instance()->Camera)
        TurnTo(IslandManager::Instance()->Camera->GetTransform()->Position(), 160);
}

// Sends the cat to the middle of the view, a little nearer to the player, once the view rests somewhere else.
void AvatarLife::FollowView() {
    const Ref<Camera> eye = IslandManager::IsExist() ? IslandManager::Instance()->Camera : Ref<Camera>();
    if (!eye || !IsEnableTargetCameraMove()) return;
    const Vector3 from = eye->GetTransform()->Position(), ahead = eye->GetTransform()->Forward();
    if (ahead.y > -0.1f) return;
    const Vector3 middle = from - ahead * (from.y / ahead.y);
    const bool isResting = (middle - m_View).LengthSquared() < 1e-4f;
    m_View = middle;
    if (!isResting || (middle - m_SeenAt).LengthSquared() < Seen * Seen) return;
    m_SeenAt = middle;
    const Vector3 towardsEye = Vector3(-ahead.x, 0, -ahead.z).Normalized();
    // The cat stands at the side, where it hides nothing.
    const Vector3 place = middle + towardsEye * 1.5f - eye->GetTransform()->Right() * 1.6f;
    ChangeNavMeshTarget(IslandMist::Beside(place));
}

bool AvatarLife::IsEnableTargetCameraMove() const {
    return Doing() == S::ACTION_SELECT || Doing() == S::ACTION || Doing() == S::ACTION_CAMERA_TARGET_MOVE;
}

void AvatarLife::ChangeNavMeshTarget(Vector3 point) {
    const NavigationMesh* const ground = NavigationGround::Current();
    const Nullable<Vector3> place = ground ? ground->FindNearest(point, 4) : Nullable<Vector3>();
    if (!place.HasValue()) return;
    m_Target = place.Value();
    Change(S::ACTION_CAMERA_TARGET_MOVE);
}

// --- What it does by itself

void AvatarLife::EnterSelect() {
    Stop();
    Fade("idle01");
    m_Seconds = Random::Range(2.0f, 5.0f);
}

void AvatarLife::UpdateSelect() {
    m_Seconds -= Time::Delta();
    if (m_Seconds <= 0) Change(S::ACTION);
}

void AvatarLife::EnterAction() {
    const int32_t others = static_cast<int32_t>(std::size(Sets)) - (m_Set >= 0);
    const int32_t drawn = Random::Range(0, others);
    m_Set = m_Set >= 0 && drawn >= m_Set ? drawn + 1 : drawn; // never the same set twice in a row
    m_Step = 0;
    Fade(Sets[m_Set].First);
}

void AvatarLife::UpdateAction() {
    if (!HasEnded()) return;
    if (++m_Step > LastStep) return Change(S::ACTION_SELECT);
    Fade(m_Step == LastStep ? Sets[m_Set].Last : Sets[m_Set].Between[Random::Range(0, 4)]);
}

// --- Walking. It turns first, and then sets off.

void AvatarLife::Stop() {
    if (!m_Agent) return;
    m_Agent->SetDrivesPosition(false);
    m_Agent->SetDrivesRotation(false);
    m_Agent->SetNextPosition(GetTransform()->Position());
    m_Agent->SetSpeed(0);
}

void AvatarLife::EnterMove() {
    if (!m_Agent->DrivesPosition()) Stop();
    m_Agent->SetDestination(m_Target);
    m_Seconds = 0;
    m_Before = {};
}

float AvatarLife::TurnTo(Vector3 place, float degreesPerSecond) {
    const Vector3 way = place - GetTransform()->Position(), ahead(way.x, 0, way.z);
    if (ahead.LengthSquared() < 1e-4f) return 0;
    const Quaternion wanted = Quaternion::LookRotation(ahead), now = GetTransform()->Rotation();
    GetTransform()->SetRotation(RotateTowards(now, wanted, degreesPerSecond * Time::Delta()));
    return Angle(GetTransform()->Rotation(), wanted);
}

void AvatarLife::Walk() {
    const bool isFar = m_Agent->RemainingDistance() > Near;
    m_Agent->SetNextPosition(GetTransform()->Position());
    m_Agent->SetDrivesPosition(true);
    m_Agent->SetSpeed(isFar ? Dash : Pace);
    Fade(isFar ? "pawmo_00_023_dash_loop" : "walk", isFar ? 1 : Pace / Stride);
}

void AvatarLife::UpdateMove() {
    constexpr float Turning = 420, Steering = 240, Arrived = 0.1f, LongestStop = 2;
    if (m_Agent->IsPathPending()) return;
    if (m_Agent->RemainingDistance() < Arrived) {
        const bool isThere = (GetTransform()->Position() - m_Target).LengthSquared() < Lost * Lost;
        return Change(isThere ? S::ACTION_SELECT : S::ACTION_WARP);
    }
    const bool isWalking = m_Agent->DrivesPosition();
    const float left = TurnTo(m_Agent->SteeringTarget(), isWalking ? Steering : Turning);
    if (!isWalking && left < 45) Walk();
    if (isWalking && m_Agent->Speed() > Pace && m_Agent->RemainingDistance() < Near / 2) {
        m_Agent->SetSpeed(Pace);
        Fade("walk", Pace / Stride);
    }
    // Warps if the cat is stuck: somebody may block its path for good.
    m_Seconds += Time::Delta();
    if (m_Seconds < LongestStop) return;
    m_Seconds = 0;
    const Vector3 now = GetTransform()->Position();
    if ((now - std::exchange(m_Before, now)).LengthSquared() < 0.01f) Change(S::ACTION_WARP);
}

// --- Warping to places that it can't walk to

void AvatarLife::ShowPuff(Vector3 place) const {
    constexpr Vector3 Middle{0, 0.45f, 0};
    if (!Avatar->IsHide()) IslandEffects::CreateEffectTemporary(AddressableKeyEnum::ParticleWarpMewkin, place + Middle);
}

void AvatarLife::EnterWarp() {
    Stop();
    m_HasVanished = false;
    Fade("island_normal_warp_in");
    ShowPuff(GetTransform()->Position());
}

void AvatarLife::UpdateWarp() {
    if (!HasEnded()) return;
    if (std::exchange(m_HasVanished, true)) return Change(S::ACTION_SELECT);
    m_Agent->Warp(m_Target);
    Fade("island_normal_warp_out", 1, 0);
    ShowPuff(m_Target);
}

// --- The player leads it

void AvatarLife::SetLed(bool isLed) {
    m_Step = 0;
    if (isLed != (Doing() == S::TPS_MODE)) Change(isLed ? S::TPS_MODE : S::ACTION_SELECT);
}

// Moves the cat where the joystick points, as seen by the camera. The further it is pushed, the faster the cat.
void AvatarLife::UpdateLed() {
    constexpr float Least = 0.05f, Fastest = 10;
    const Ref<Joystick> stick = IslandHooks::MoveJoyStick();
    const Vector2 push = stick ? stick->Direction() : Vector2();
    const float strength = push.x * push.x + push.y * push.y, speed = strength * Fastest;
    const int32_t gait = strength < Least ? 0 : speed > 6 ? 3 : speed > 3 ? 2 : 1;
    constexpr const char* Gaits[] = {"idle01", "walk", "island_normal_run", "pawmo_00_023_dash_loop"};
    if (std::exchange(m_Step, gait) != gait) Fade(Gaits[gait], 1, 0.1f);
    if (gait == 0) return;
    const Vector3 view = GetTransform()->Position() - IslandManager::Instance()->Camera->GetTransform()->Position();
    const Quaternion turn =
        Quaternion::LookRotation({view.x, 0, view.z}) * Quaternion::LookRotation({push.x, 0, push.y});
    GetTransform()->SetRotation(turn);
    constexpr float Room = 0.8f; // distance from others: the cat runs through nobody
    const Vector3 here = GetTransform()->Position(), way = turn * Vector3::Forward * (speed * Time::Delta());
    const NavigationAgent* self = m_Agent.Get();
    if (NavigationAgent::CountNear(here + way, Room, self) > NavigationAgent::CountNear(here, Room, self)) return;
    m_Agent->Move(way);
    GetTransform()->SetPosition(m_Agent->NextPosition());
}

void AvatarLife::Fade(const char* state, float speed, float seconds) {
    Avatar->mAnimator->SetSpeed(speed);
    Avatar->mAnimator->CrossFade(state, seconds, 0);
}

bool AvatarLife::HasEnded() const { return Avatar->mAnimator->HasEnded(); }

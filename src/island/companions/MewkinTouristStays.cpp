/*
 * Runs the states in which a visitor keeps its place: a rest, the answer to a tap, a farewell, the
 * wait for a lesson and the stay after an event. Each Enter method halts the walk first, and the
 * matching Update method then watches a timer, the animation or a saved flag. Rest and lesson end
 * in ACTION_SELECT, the farewell ends with the companion destroyed, and the event stay has no exit
 * of its own. A tap instead returns to what it interrupted, so SetBackupData has to run before
 * EnterTapReaction changes the animator.
 */
#include "assets/ResManager.h"
#include "core/define/IslandTutorialData.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Template.h"
#include "engine/values/Random.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "save/UserData.h"
#include "save/player/Player.h"

// What a visitor does where it stands.

using S = MewkinTouristController::TouristStates;

// Resting: it sits down, looks around, cleans itself or takes a nap.

void MewkinTouristController::EnterRest() {
    Stop();
    static constexpr struct {
        const char* State;
        float Weight, Seconds, Longest;
    } rests[] = {{"idle01", 5, 8, 20},        {"idle_innocence", 3, 7, 15}, {"pawmo_04_160_grooming", 3, 6, 12},
                 {"sit_idle_look", 3, 8, 16}, {"sleep", 2, 20, 45},         {"island_normal_wavehand", 0.5f, 2, 2.4f}};
    // The upper limit is the sum of the weights, so it must change with the table. A draw of 9
    // leaves 4 after the first row and 1 after the second, then falls below zero at the third,
    // which picks the grooming.
    float draw = Random::Range(0.0f, 16.5f);
    const auto* rest = std::begin(rests);
    while (rest + 1 != std::end(rests) && (draw -= rest->Weight) > 0) ++rest;
    // In about three of ten rests its own animation replaces the drawn pose, but the duration
    // still comes from the drawn row.
    const Text own = MewkinInfo ? MewkinInfo->GetRandomSpAnimationName() : Text();
    const Text state = !own.IsEmpty() && Random::Value() < 0.3f ? own : Text(rest->State);
    if (mAnimator) mAnimator->SetSpeed(1);
    CrossFadeAnimation(state, 0.25f, 0, 0, true);
    m_Seconds = Random::Range(rest->Seconds, rest->Longest);
    if (IsOf({Category::ADMOB, Category::SURVEY})) m_Seconds += 20; // so that the player can tap on it in peace
}

void MewkinTouristController::UpdateRest() {
    m_Seconds -= Time::Delta();
    if (m_Seconds <= 0) return ChangeTouristState(S::ACTION_SELECT);
    if (IsCheckView()) TurnToCamera(70); // cats like to see who watches them
}

// A tap

bool MewkinTouristController::IsEnableTouristReaction() const {
    // A tap during a reaction is refused, since saving then would store TAP_REACTION itself as the
    // state to return to. EVENT_PERFORM_WAIT2 is not refused, so a visit in that state can be
    // interrupted, and IsPerforming looks at the backup for this reason.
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
        m_Backup.DrivesRotation = Agent->DrivesRotation();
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
    TurnToCamera(IslandWalk::TurningSpeed);
    if (!IsEndAnimation()) return;
    ResetEmotion();
    if (mAnimator && m_Backup.Animation != 0) {
        CrossFadeAnimation(m_Backup.Animation, 0.2f, 0, 0, true);
        mAnimator->SetSpeed(m_Backup.AnimationSpeed);
    }
    if (Agent) {
        Agent->SetDrivesPosition(m_Backup.DrivesPosition);
        Agent->SetDrivesRotation(m_Backup.DrivesRotation);
        Agent->SetSpeed(m_Backup.AgentSpeed);
    }
    // Sets the state directly and hands the saved routine to the machine, so that a state already
    // past its Enter step goes on instead of starting over. A rest interrupted with 5 seconds left
    // still has those 5 seconds, as m_Seconds is untouched here.
    TouristState = m_Backup.State;
    StateMachine.SetState(TouristState, m_Backup.Routine);
}

// A companion whose offer is over waves and vanishes.

void MewkinTouristController::EnterEscape() {
    Stop();
    ResetEmotion();
    if (mAnimator) mAnimator->SetSpeed(1);
    PlayAnimation("island_normal_wavehand");
}

void MewkinTouristController::UpdateEscape() {
    constexpr int32_t ParticleWarpMewkin = 615;
    TurnToCamera(IslandWalk::TurningSpeed);
    if (!IsEndAnimation()) return;
    // Passes here twice, and needs StateRno to be 0 at the start: the end of the wave starts the
    // warp, and the end of the warp removes the companion.
    if (StateRno++ == 0) {
        PlayAnimation("island_normal_warp_in");
        // The position is copied now and the callback is tied to the island manager, because the
        // effect may finish loading after this companion has been destroyed.
        const auto show = [at = GetTransform()->Position()](const Shared<Template>& effect) {
            const Ref<SceneObject> root = IslandManager::Instance()->mEffectTemporaryRoot;
            if (!root) return;
            if (const Ref<SceneObject> made = ResManager::InstantiateSceneObject(effect, root->GetTransform()))
                made->GetTransform()->SetPosition(at);
        };
        ResManager::Instance()->AddressableLoadAsset<Template>(ParticleWarpMewkin, {IslandManager::Instance(), show},
                                                               ResManager::CachePriority::Scene);
        return;
    }
    if (MewkinInfo) IslandManager::Instance()->Companions->RemoveMewkinTourist(MewkinInfo->mewkinid);
    Destroy(GetSceneObject());
}

// Companions with adverts and surveys wait beside the path until a lesson has introduced them.

void MewkinTouristController::EnterTutorialStay() {
    Stop();
    ResetEmotion();
    const Vector3 place = IsOf({Category::SURVEY}) ? Vector3(-6.63f, 3, -12.8f) : Vector3(3.5f, 3, -14.04f);
    if (Agent) Agent->Warp(place);
    // The way point it stood at no longer fits after the jump. With none set, EnterMove looks for
    // the one nearest to its new position.
    m_Walk.At = nullptr;
}

void MewkinTouristController::UpdateTutorialStay() {
    using Id = Define::IslandTutorialData::Id;
    TurnToCamera(IslandWalk::TurningSpeed);
    const auto lessons = TutorialUIManager::IsExist() ? TutorialUIManager::Instance() : Ref<TutorialUIManager>();
    const Id own = IsOf({Category::SURVEY}) ? Id::SurveyMewkin : Id::AdMobMewkin;
    // Any waiting request holds it here, but a running lesson does so only if it is its own. The
    // saved flag is looked at afterwards, so a flag set in the middle of its lesson doesn't
    // release it early.
    if (lessons && (lessons->IsRequestWait || (lessons->IsRequestProcessing && lessons->RequestFunction == own)))
        return;
    if (Data::UserData::Instance()->mPlayer->IslandTutorialFlag.IsOn(own)) ChangeTouristState(S::ACTION_SELECT);
}

// Won in an event

void MewkinTouristController::EnterEventGetStay() {
    Stop();
    ResetEmotion();
    if (mAnimator) mAnimator->SetSpeed(1);
    const Text own = MewkinInfo ? MewkinInfo->spanimation1 : Text();
    PlayAnimation(own.IsEmpty() ? Text("idle01") : own);
}

void MewkinTouristController::UpdateEventGetStay() {
    TurnToCamera(IslandWalk::TurningSpeed);
    // Starts the same animation again from its beginning, so that one without a loop repeats for
    // as long as the stay lasts.
    if (mAnimator && IsEndAnimation()) mAnimator->Play(mAnimator->CurrentState().ShortId, 0, 0);
}

/*
 * Turns a circle of dancers step by step and keeps visitors in time and in place on it. The walk
 * event calls Turn, which rotates the centre, and AngleOf turns that rotation into the position of
 * a place on the circle. This angle decides both when a visitor may take a place and when Dance
 * lets go of it. Visitors arrive through UniqueActionRoutine, which walks them to the place first,
 * or through EventChangeTarget, which puts them there at once; both then share Dance. The drum has
 * a routine of its own that keeps adjusting its volume.
 */
#include "island/facilities/Facility0013Controller.h"

#include "engine/anim/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "engine/sound/SoundSource.h"
#include "engine/tween/TransformTweens.h"
#include "island/IslandSound.h"
#include "island/companions/MewkinAnimationEvent.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/synchro/AnimatorSynchroGroupSetter.h"
#include "save/UserData.h"

#include <algorithm>
#include <cmath>

COMPONENT(Facility0013Controller, BASE(FacilityBaseController), FIELD(bonodoriEase), FIELD(intervalRotateY),
          FIELD(bonodoriCenter), FIELD(bonodoriWalkEvent), FIELD(taikoAudioSource));

using S = MewkinTouristController::TouristStates;

static constexpr float DegreesBetween = 45, EntryAngle = 330, ExitAngle = 50;
static constexpr int32_t bonodoriSynchroGroupId = 13002, FirstReceiver = 100;
static constexpr const char* bonodoriAnimStateName = "bonodori_dance";

void Facility0013Controller::OnAwake() {
    // Must be read before TaikoSeUpdateRoutine changes the volume of the source, as that routine
    // scales this value.
    if (taikoAudioSource) m_Volume = taikoAudioSource->Volume();
}

void Facility0013Controller::Init() {
    FacilityBaseController::Init();
    // Takes places 0, 2, 4 and so on, which leaves the odd ones to visitors. The marks are set
    // before the dummies are shown.
    for (int32_t i = 0; i < ExecutePosList.Count(); i += 2)
        ExecutePosList[i]->IsUsed = ExecutePosList[i]->IsUsedDummy = true;
    ShowDummies();
    if (!IsOpenFacility) return StopTaikoSE();
    FollowBeat();
    PlayTaikoSE();
}

void Facility0013Controller::SetOpen() {
    FacilityBaseController::SetOpen();
    FollowBeat();
}

void Facility0013Controller::FollowBeat() {
    if (bonodoriWalkEvent) bonodoriWalkEvent->mOnAnimationEvent.Set(this, &Facility0013Controller::Turn);
}

void Facility0013Controller::Turn() {
    constexpr float SecondsToTurn = 1;
    if (!bonodoriCenter) return;
    // Subtracting makes the angles of all places fall. With the default step of 11.25, a place
    // needs four beats to reach where its neighbour was, and 32 for the whole round.
    const Vector3 angles = bonodoriCenter->EulerAngles() - Vector3(0, intervalRotateY, 0);
    TweenRotation(bonodoriCenter, angles, SecondsToTurn).SetEase(bonodoriEase);
}

float Facility0013Controller::AngleOf(int32_t index) const {
    const float turn = bonodoriCenter ? bonodoriCenter->EulerAngles().y : 0;
    // The remainder keeps the sign of its first operand, so a negative result is lifted by 360.
    // With the centre at 0, place 1 gives -45 and so 315; with the centre at 90, it gives 45.
    const float angle = std::fmod(turn - DegreesBetween * static_cast<float>(index), 360.0f);
    return angle < 0 ? angle + 360 : angle;
}

// Visitors can join only at a place that has just come by.
bool Facility0013Controller::CheckExecutePositionReserved(const Tourist& /*tourist*/, int32_t index) const {
    // True means that the place can't be taken. A place at 340 is open to visitors, and one at 330
    // or less is closed until it comes round again. While m_IsPlaced is set, the angle doesn't
    // count.
    return !m_IsPlaced && AngleOf(index) <= EntryAngle;
}

void Facility0013Controller::EventChangeTarget(Tourist tourist) {
    // Set just for the search below and cleared right after it, so that visitors who come on foot
    // still have to wait for a place to come by.
    m_IsPlaced = true;
    const int32_t index = CheckExecutePosition(tourist);
    m_IsPlaced = false;
    if (index < 0) return FacilityBaseController::EventChangeTarget(tourist);
    tourist->ChangeTouristState(S::EVENT_PERFORM_WAIT);
    tourist->Perform(PerformanceMewkinAction(tourist, index));
}

// Dances in step with all others, until the place has gone round.
Routine Facility0013Controller::Dance(Tourist tourist, int32_t index) const {
    const Ref<SceneObject> place =
        ExecutePosList[index]->DummyAgent ? ExecutePosList[index]->DummyAgent : ExecutePosList[index]->ExecutePosition;
    if (!place) co_return;
    const FacilityMoves::Borrowed motions(tourist, place);
    const Ref<Animator> beat = bonodoriWalkEvent ? bonodoriWalkEvent->GetComponent<Animator>() : Ref<Animator>();
    // Ties the visitor to the dance group for as long as the dance lasts. The destructor needs
    // just the two numbers, so it can sign off without the visitor. Place 3 gets receiver 103,
    // which keeps the receivers of different places apart.
    struct Step {
        Step(const Tourist& who, int32_t receiver) : Receiver(receiver) {
            const auto setter = who->AddComponent<AnimatorSynchroGroupSetter>();
            setter->Init(bonodoriSynchroGroupId, receiver, who->mAnimator, false, eSynchroType::Children);
            setter->GetReceiver()->triggerStateName = bonodoriAnimStateName;
        }
        ~Step() { AnimatorSynchroGroupSetter::RemoveSetter(bonodoriSynchroGroupId, Receiver); }
        Step(const Step&) = delete;
        int32_t Receiver;
    };
    const Step step(tourist, FirstReceiver + index);
    if (tourist->mAnimator) tourist->mAnimator->SetSpeed(1);
    // Starts at the point that the beat's own animation has reached, so the newcomer is in step
    // from the first frame. Without a beat, the dance starts from its beginning.
    tourist->PlayAnimation(bonodoriAnimStateName, 0, beat ? beat->CurrentState().NormalizedTime : 0);
    // The place moves with the circle, so its position and rotation are copied on each frame. A
    // visitor who joined at 340 leaves at 50 or less, which takes 26 beats of 11.25 degrees.
    do {
        tourist->GetTransform()->SetPosition(place->GetTransform()->Position());
        tourist->GetTransform()->SetRotation(place->GetTransform()->Rotation());
        co_await Seconds(0);
    } while (AngleOf(index) > ExitAngle);
}

Routine Facility0013Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const ExecutePosData& place = *ExecutePosList[index];
    const Ref<SceneObject> at = place.DummyAgent ? place.DummyAgent : place.ExecutePosition;
    if (at) co_await FacilityMoves::WalkMewkin(tourist, at->GetTransform()->Position(), 0.4f, 2.3f);
    co_await Dance(tourist, index);
}

Routine Facility0013Controller::PerformanceMewkinAction(Tourist tourist, int32_t index) {
    const Shared<ExecutePosData> place = ExecutePosList[index];
    co_await Dance(tourist, index);
    // The place may have gone to someone else during the dance, so it is freed just when it still
    // belongs to this visitor.
    if (place->Mewkin == tourist) place->Free();
    co_await FacilityMoves::ReturnToWay(tourist, WayOn());
    tourist->ChangeTouristState(S::ACTION_SELECT);
}

// The drum can be heard when the player looks there, unless a dialog or a story is open.

void Facility0013Controller::PlayTaikoSE() {
    if (!taikoAudioSource) return;
    // Ends an earlier volume routine first, so that repeated calls don't leave two of them
    // running.
    mTaikoSeUpdateRoutine.Stop();
    mTaikoSeUpdateRoutine = StartRoutine(TaikoSeUpdateRoutine());
    // A drum that is already sounding is left alone, so that it doesn't start over.
    if (!taikoAudioSource->IsPlaying()) taikoAudioSource->Play();
}

void Facility0013Controller::StopTaikoSE() {
    mTaikoSeUpdateRoutine.Stop();
    if (taikoAudioSource) taikoAudioSource->Stop();
}

Routine Facility0013Controller::TaikoSeUpdateRoutine() const {
    constexpr float Interval = 0.1f;
    while (taikoAudioSource) {
        // Works from the stored volume and not from the current one, which would shrink further
        // with each pass. A stored 0.8 and a share of 0.5 give 0.4.
        taikoAudioSource->SetVolume(m_Volume * IslandSound::Share(taikoAudioSource->GetTransform()->Position()));
        co_await Seconds(Interval);
    }
}

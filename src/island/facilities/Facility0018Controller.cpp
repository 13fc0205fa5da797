/*
 * Runs a helper who appears at one station after another in puffs of smoke, and the visits to a
 * castle. A visitor takes the common path, then buys and sits or rests, gives up its place early
 * and joins the castle queue if there is room. WaitForCastle and Climb share m_Queue and
 * m_Climber: the first makes the head of the queue the climber, the second clears it again. So
 * Climb has to follow WaitForCastle directly in the same visit.
 */
#include "island/facilities/Facility0018Controller.h"

#include "engine/anim/Animator.h"
#include "engine/values/Random.h"
#include "island/IslandEffects.h"
#include "island/IslandFocus.h"
#include "island/companions/MewkinTouristController.h"

COMPONENT(Facility0018Controller, BASE(HostedFacilityController), FIELD(MewkinRedPosList), FIELD(CastleWaitPosList),
          FIELD(mSPointMoveList), FIELD(mSPointMoveListA1), FIELD(mSPointMoveListA2), FIELD(mSPointMoveListA3),
          FIELD(mSPointMoveListA4), FIELD(mSPointMoveListB1), FIELD(mSPointMoveListB2), FIELD(mSPointMoveListB3),
          FIELD(mSPointMoveListB4), FIELD(mSPointMoveListC1), FIELD(mSPointMoveListC2), FIELD(mCastleTower_AnimeName),
          FIELD(mCastleTower_AnimeTime), FIELD(mDoorRoot));

using namespace FacilityMoves;

static constexpr float Moment = 0.2f;

void Facility0018Controller::Init() {
    m_Climber = nullptr;
    m_Queue.Clear();
    HostedFacilityController::Init();
}

void Facility0018Controller::BeginWork(bool isOpening) {
    Employ(HELP_MEWKIN_RED_ID, isOpening, [this](const Host& helper) { return StartHelpRedAction(helper); });
}

// The helper moves in smoke, which doesn't show in the bird's-eye view.
Routine Facility0018Controller::StartHelpRedAction(Host helper) const {
    constexpr const char* Smoke = "EfcNinjaSmokeRed";
    const auto puff = [](Vector3 place) {
        const Ref<IslandManager> island = IslandManager::Instance();
        using Camera = IslandCameraController::CameraState;
        // No smoke appears in edit mode or with the edit icons either, but the helper still
        // changes its place.
        if (!island->IsEditMode && !island->IsDispEditIcon3D && !island->Focus->CheckCameraState(Camera::BIRDVIEW) &&
            !island->Focus->CheckCameraState(Camera::TO_BIRDVIEW))
            IslandEffects::CreateEffectTemporary(Smoke, place + Vector3(0, 0.45f, 0));
    };
    constexpr struct {
        const char* Motion;
        float Seconds;
    } poses[] = {{"siro_idle_KUNOICHI", 3}, {"island_tourist_lookat", 6}, {"syurikendojo_NinjaPose", 3}};
    // The first station gets no puff on arrival, because the helper hasn't vanished anywhere yet.
    bool isFirst = true;
    while (helper && !MewkinRedPosList.IsEmpty())
        for (const Ref<Transform>& station : MewkinRedPosList) {
            if (!std::exchange(isFirst, false)) puff(station->Position());
            // The helper may have gone during the waits of the previous station, so it is checked
            // again before its transform is used.
            if (!helper) co_return;
            helper->GetTransform()->SetPosition(station->Position());
            helper->GetTransform()->SetRotation(station->Rotation());
            co_await Seconds(2);
            for (const auto& pose : poses) {
                Fade(helper, pose.Motion, Moment);
                co_await Seconds(pose.Seconds);
            }
            // This puff covers the vanishing. After 0.3 seconds the loop goes on, and the next
            // puff covers the arrival at the next station.
            puff(station->Position());
            co_await Seconds(0.3f);
        }
}

Routine Facility0018Controller::BuyAndSit(Tourist tourist) const {
    co_await WalkAlong(tourist, Way(mSPointMoveListA1));
    for (int i = 0; i < 2; ++i) co_await Play(tourist, "island_normal_buy_color");
    Fade(tourist, "island_nikuyaki_stan", Moment);
    co_await Seconds(4);
    co_await WalkAlong(tourist, Way(mSPointMoveListA2));
    // Without a seat point the visitor skips the chair and walks straight on.
    if (!mSPointMoveListA3.IsEmpty()) {
        const Pose before = Pose::Of(*tourist->GetTransform()), seat = Pose::Of(*mSPointMoveListA3[0]);
        co_await JumpChairInOut(tourist, "chair_in", before, seat);
        Fade(tourist, "chair_idle", Moment);
        co_await Seconds(8);
        // The jump ends where the visitor stood before it sat down, but keeps the rotation of the
        // seat, so that it doesn't turn in the air.
        co_await JumpChairInOut(tourist, "chair_out", seat, {before.Position, seat.Rotation});
    }
    co_await WalkAlong(tourist, Way(mSPointMoveListA4));
}

Routine Facility0018Controller::Rest(Tourist tourist) const {
    co_await WalkAlong(tourist, Way(mSPointMoveListC1));
    co_await PlaySoftly(tourist, "rest_in", 0);
    // The draw gives 0 to 99: 0 to 50 choose "rest_idle", and 51 to 99 "sleep".
    Fade(tourist, Random::Range(0, 100) < 51 ? "rest_idle" : "sleep", Moment);
    co_await Seconds(15);
    co_await PlaySoftly(tourist, "rest_out", Moment);
    co_await WalkAlong(tourist, Way(mSPointMoveListC2));
}

// A climber whose visit was broken off no longer counts, so it can't block the tower for the
// others.
bool Facility0018Controller::IsCastleUse() const { return m_Climber && m_Climber->IsPerforming(); }

// Waits in the queue. When a visitor leaves it, the others move up.
Routine Facility0018Controller::WaitForCastle(Tourist tourist) {
    m_Queue.Add(tourist);
    // Starting at -1 makes the first pass differ from any real place, so the visitor walks to its
    // point at once. Each "continue" still waits in the loop header before the next look.
    for (int32_t place = -1;; co_await Seconds(0)) {
        m_Queue.RemoveIf([](const Tourist& one) { return !one || !one->IsPerforming(); });
        const int32_t now = m_Queue.IndexOf(tourist);
        // The head of the queue leaves only when the tower is free. If it is free at once, the
        // visitor never walks to a waiting point.
        if (now <= 0 && !IsCastleUse()) break;
        // With three waiting at 0, 1 and 2, the leaving of the first turns 1 into 0 and 2 into 1.
        // Both differ from the remembered place, so both walk one point on.
        if (now == place || now < 0) continue;
        place = now;
        co_await WalkAlong(tourist, {CastleWaitPosList[place]->Position()});
        if (!mSPointMoveListB1.IsEmpty()) co_await LookAtMewkin(tourist, mSPointMoveListB1[0]->Position(), 0.4f);
        WaitMewkin(tourist);
    }
    m_Queue.Remove(tourist);
    // Nothing waits between leaving the queue and this line. Otherwise the next in line could find
    // the tower free as well.
    m_Climber = tourist;
}

Ref<Animator> Facility0018Controller::GetDoorAnimator() const {
    return mDoorRoot ? mDoorRoot->GetSceneObject()->GetComponent<Animator>(Search::Below) : nullptr;
}

void Facility0018Controller::OpenDoor() const {
    if (const Ref<Animator> door = GetDoorAnimator()) door->Play("door_openclose", 0, 0);
}

Routine Facility0018Controller::Climb(Tourist tourist) {
    constexpr float SecondsToOpen = 0.5f;
    // Gives the tower back however the climb ends, also when the routine is dropped halfway. It
    // clears m_Climber only if that is still this visitor, so a later climber keeps its turn.
    struct Visit {
        ~Visit() {
            if (To && To->m_Climber == Who) To->m_Climber = nullptr;
        }
        Ref<Facility0018Controller> To;
        Tourist Who;
    };
    const Visit visit{this, tourist};
    co_await WalkAlong(tourist, Way(mSPointMoveListB1));
    OpenDoor();
    co_await Seconds(SecondsToOpen);
    co_await WalkAlong(tourist, Way(mSPointMoveListB2));
    if (!mSPointMoveListB3.IsEmpty()) {
        co_await WalkAlong(tourist, {mSPointMoveListB3[0]->Position()});
        co_await RotateMewkin(tourist, mSPointMoveListB3[0]->Rotation(), Moment);
    }
    Fade(tourist, mCastleTower_AnimeName, Moment);
    co_await Seconds(mCastleTower_AnimeTime);
    List<Vector3> down = WayBack(mSPointMoveListB2);
    for (int32_t i = 0; i < down.Count(); ++i) {
        // The door opens before the last point of the way down. With three points that is at i =
        // 2, when the visitor has reached the second.
        if (i + 1 == down.Count()) OpenDoor();
        co_await WalkAlong(tourist, {down[i]});
    }
    if (!mSPointMoveListB1.IsEmpty()) co_await WalkAlong(tourist, {mSPointMoveListB1[0]->Position()});
}

Routine Facility0018Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    co_await WalkAlong(tourist, Way(mSPointMoveList));
    co_await (index == 0 ? BuyAndSit(tourist) : Rest(tourist));
    // The place is freed only if it still belongs to this visitor, since somebody else may hold it
    // by now.
    if (ExecutePosList[index]->Mewkin == tourist) ExecutePosList[index]->Free(); // the next visitor may come
    // This limit keeps each index in the queue within CastleWaitPosList. When the queue is full,
    // the visitor skips the castle and leaves.
    if (m_Queue.Count() < CastleWaitPosList.Count()) {
        co_await WaitForCastle(tourist);
        co_await Climb(tourist);
    }
    co_await WalkAlong(tourist, Way(mSPointMoveListB4));
}

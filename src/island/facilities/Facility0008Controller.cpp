/*
 * Runs a shore where a visitor talks with the owner, takes a free place, fishes there and walks
 * back to the entrance. An event visit skips the talk and starts at the place itself. The owner's
 * work is an endless loop that a talk interrupts and that starts again once nobody is waiting.
 * Local guard objects hold the place and the talk, so both are given up even if a routine is cut
 * short.
 */
#include "island/facilities/Facility0008Controller.h"

#include "core/Attempt.h"
#include "engine/anim/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/IslandSectionBaseController.h"
#include "island/companions/MewkinTouristController.h"

DESCRIBE(Facility0008Controller::FishingPosData, FIELD(ExecutePosition), FIELD(WayPoints));
COMPONENT(Facility0008Controller, BASE(HostedFacilityController), FIELD(MainActionPosition), FIELD(FishingPlaces),
          FIELD(HostMewkinWayPoint), FIELD(HostMewkinWorkPoint), FIELD(HostMewkinWorkAnimName), FIELD(DummyMewkins),
          FIELD_AS(m_Fishing, "Fishing"));

using namespace FacilityMoves;
using Emotion = FacilityTargetPos::EnumEmotion;
using S = MewkinTouristController::TouristStates;

// Holds a place to fish until the visitor has left it, however that happens.
struct Facility0008Controller::Stay {
    // This entry is what FreePlace reads, so the place counts as taken from here on.
    Stay(Place place, const Tourist& who) : At(std::move(place)) { At->UserMewkin = who; }
    ~Stay() { At->UserMewkin = nullptr; }
    // A copy would clear the entry when it ended, while the original still held the place.
    Stay(const Stay&) = delete;
    Place At;
};

// A talk with the owner, who goes back to work afterwards if nobody else waits, also if the visitor has gone meanwhile.
struct Facility0008Controller::Talk {
    explicit Talk(Facility0008Controller* with) : With(with) {}
    ~Talk() {
        // An exception that leaves a destructor ends the program, so the call goes through
        // Attempt.
        Attempt("The end of a talk at the shore", [this] { End(); });
    }
    Talk(const Talk&) = delete;
    void End() {
        // The exchange makes a second call do nothing: the routine ends the talk early, and the
        // destructor calls this again later.
        if (const auto with = std::exchange(With, nullptr); with && with->IsOn() && with->ReserveMewkinList.IsEmpty())
            with->SendToWork(false);
    }
    Ref<Facility0008Controller> With;
};

int32_t Facility0008Controller::HostId() const {
    // Gives -1 if there is no section above this object.
    const auto section = GetSceneObject()->GetComponent<IslandSectionBaseController>(Search::Above);
    return section ? section->MewkinIcon : -1;
}

void Facility0008Controller::SendToWork(bool isOpening) {
    // The former loop is stopped before a new one starts, or two of them would move the same host.
    std::exchange(HostMewkinRoutine, {}).Stop();
    HostMewkinRoutine = Employ(HostId(), isOpening, [this](const Host& host) { return HostMewkinAction(host); });
}

// On another island, the shore may still be closed.
void Facility0008Controller::Init() {
    RandomSetDummyMewkin(0);
    HostedFacilityController::Init();
}

void Facility0008Controller::BeginWork(bool isOpening) {
    SendToWork(isOpening);
    RandomSetDummyMewkin(2);
}

// Walks from the counter to the work points and then visits them in turn without end: with three
// points, i runs 0, 1, 2, 0. The early return for an empty list also keeps the remainder from
// dividing by zero.
Routine Facility0008Controller::HostMewkinAction(Host host) const {
    const List<Vector3> places = Way(HostMewkinWorkPoint);
    if (places.IsEmpty()) co_return;
    co_await WalkAlong(host, Way(HostMewkinWayPoint));
    for (int32_t i = 0; host; i = (i + 1) % places.Count()) {
        co_await WalkAlong(host, {places[i]});
        // Looks at a spot ahead of the work point, so the host faces the way the point does.
        co_await LookAtMewkin(host, places[i] + HostMewkinWorkPoint[i]->Forward(), 0.1f);
        co_await PlaySoftly(host, HostMewkinWorkAnimName, 0.1f);
    }
}

// Shows some of the figures that fish, other ones each time.
void Facility0008Controller::RandomSetDummyMewkin(int32_t max) const {
    List<Ref<SceneObject>> left = DummyMewkins;
    for (const Ref<SceneObject>& figure : left) Show(figure, false);
    // Both sides of the second test shrink by one each round, so the first round decides: three
    // figures for a max of 2 show two, but a single figure shows none.
    for (int32_t i = 0; i < max && left.Count() >= max - i; ++i) {
        const int32_t drawn = Random::Range(0, left.Count());
        Show(left[drawn], true);
        if (const auto angler = left[drawn]->GetComponent<MewkinBaseController>()) {
            angler->SetRightHand(Fishing::Fishingrod);
            angler->PlayAnimation("fishing_idle_sit");
        }
        // Taken out so that the same figure can't be drawn twice.
        left.RemoveAt(drawn);
    }
}

Facility0008Controller::Place Facility0008Controller::FreePlace() const {
    // A place whose user no longer performs counts as free too, even if its entry is still set.
    const Place* const place =
        FishingPlaces.Find([](const Place& one) { return !one->UserMewkin || !one->UserMewkin->IsPerforming(); });
    return place ? *place : nullptr;
}

// Lets the owner and a visitor talk at the counter.
Routine Facility0008Controller::Greet(Tourist tourist, Host host) {
    // If the loop isn't running, the host isn't fetched from its work, as when another visitor was
    // waiting at the end of the last talk.
    if (HostMewkinRoutine.IsRunning()) {
        HostMewkinRoutine.Stop();
        tourist->PlayWaitAnimation(0);
        co_await WalkAlong(host, WayBack(HostMewkinWayPoint));
        if (MainActionPosition) co_await WalkAlong(host, {MainActionPosition->Position()});
    }
    if (tourist) co_await LookAtMewkin(host, tourist->GetTransform()->Position(), 0.1f);
    if (MainActionPosition) co_await LookAtMewkin(tourist, MainActionPosition->Position(), 0.3f);
    // Both get the same pace to stay in step. The visitor's part runs as a routine of its own, so
    // that the two speak at the same time; only the host's part is awaited.
    const float pace = Random::Range(1.0f, 1.25f);
    if (tourist) tourist->StartRoutine(Play(tourist, "conversation", pace));
    co_await Play(host, "conversationB", pace);
    if (host) host->PlayWaitAnimation(0.2f);
}

Routine Facility0008Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const Host host = Find(HostId());
    if (!host || !m_Fishing) co_return;
    // Made before Greet, which stops the owner's loop: if this routine is cut short during the
    // talk, the destructor still sends the owner back.
    Talk talk(this);
    co_await Greet(tourist, host);
    co_await Until([this] { return static_cast<bool>(FreePlace()); });
    // Looked up again and claimed with no wait in between, so no other visitor can slip in here.
    const Stay stay(FreePlace(), tourist);
    // Ended before the walk and the fishing, or the owner would stand idle until the visitor had
    // left.
    talk.End();
    if (ExecutePosList[index]->Mewkin == tourist) ExecutePosList[index]->Free(); // the next visitor may talk
    List<Vector3> way = Way(stay.At->WayPoints);
    way.Add(stay.At->ExecutePosition->Position());
    co_await WalkAlong(tourist, way);
    co_await RotateMewkin(tourist, stay.At->ExecutePosition->Rotation(), 0.1f);
    co_await Fishing::All(m_Fishing, tourist);
    // The place stays claimed until this walk is over, since the guard lives to the end of the
    // routine.
    co_await Leave(tourist, stay.At);
}

Routine Facility0008Controller::Leave(Tourist tourist, Place place) const {
    List<Vector3> way = WayBack(place->WayPoints);
    if (EntranceObject) way.Add(EntranceObject->GetTransform()->Position());
    co_await WalkAlong(tourist, way);
    tourist->ChangeEmotion(Random::Value() < 0.5f ? Emotion::None : Emotion::Shine, false);
}

void Facility0008Controller::EventChangeTarget(Tourist tourist) {
    const Place place = FreePlace();
    // With no free place, the visitor is handled like one of any other hosted facility.
    if (!place || !m_Fishing) return HostedFacilityController::EventChangeTarget(tourist);
    tourist->ChangeTouristState(S::EVENT_PERFORM_WAIT);
    tourist->Perform(PerformanceFishing(tourist, place));
}

Routine Facility0008Controller::PerformanceFishing(Tourist tourist, Place place) {
    const Stay stay(place, tourist);
    // The agent stops driving the visitor before it is set down at the place, so that it doesn't
    // work against the new position and rotation.
    if (tourist->Agent) tourist->Agent->SetDrivesPosition(false);
    if (tourist->Agent) tourist->Agent->SetDrivesRotation(false);
    tourist->GetTransform()->SetPosition(place->ExecutePosition->Position());
    tourist->GetTransform()->SetRotation(place->ExecutePosition->Rotation());
    co_await Fishing::All(m_Fishing, tourist, Random::Value());
    co_await Leave(tourist, place);
    co_await FacilityMoves::ReturnToWay(tourist, WayOn());
    // Ends the waiting state that EventChangeTarget set, once the visitor is back on its way.
    tourist->ChangeTouristState(S::ACTION_SELECT);
}

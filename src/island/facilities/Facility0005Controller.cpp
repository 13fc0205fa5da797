/*
 * Shares a counter, a place beside it and a shelf among the visitors. CheckExecutePosition claims
 * a place, and UniqueActionRoutine then plays what belongs to it. Two reservations steer this:
 * ReserveExecPos0 keeps the counter for a visitor who is still at the side, and
 * ReserveExecPos2Mewkin opens the shelf to a single visitor. Each is given up once its visitor has
 * claimed the place.
 */
#include "island/facilities/Facility0005Controller.h"

#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"

COMPONENT(Facility0005Controller, BASE(GiftFacilityController));

using Emotion = FacilityTargetPos::EnumEmotion;
using S = MewkinTouristController::TouristStates;

static bool IsLucky(float share) { return Random::Value() < share; }
// The upper end is excluded, so this gives 140023, 140024 or 140025.
static int32_t DrawPamphlet() { return 140023 + Random::Range(0, 3); }

void Facility0005Controller::Init() {
    ReserveExecPos0 = ReserveExecPos2Mewkin = nullptr;
    GiftFacilityController::Init();
}

GiftFacilityController::Host Facility0005Controller::FindHost(int32_t index) const {
    return IslandManager::Instance()->Residents->GetMewkinResidentFromMewkinId(index == Main ? HostMewkinId
                                                                                             : HelperMewkinId);
}

GiftFacilityController::Script Facility0005Controller::Draw() const {
    return {.Fetches = {{0, 0.8f}, {1, 0, "pamflet_pick", DrawPamphlet()}},
            .SecondsBack = 0.8f,
            .SecondsToLeave = 3.3f,
            .Carry = "pamflet_walk",
            .Send = "pamflet_send",
            .Receive = "pamflet_receive",
            .WalkOff = "pamflet_walk",
            .SendOff = "goodby_florist",
            .Idle = "idle_florist",
            .Happy = Emotion::WithPamflet,
            .VeryHappy = Emotion::WithPamfletShine};
}

// Places

bool Facility0005Controller::CheckExecutePositionReserved(const Tourist& tourist, int32_t index) const {
    // A visitor who goes on to the counter keeps the place beside it until then.
    if (index == Main) return ReserveExecPos0 && ExecutePosList[Side]->Mewkin == ReserveExecPos0;
    // The shelf works the other way round: it is closed to everybody unless this very visitor
    // holds the reservation. The counter's reservation lapses by itself if its visitor is no
    // longer at the side.
    return index == Shelf && (!ReserveExecPos2Mewkin || ReserveExecPos2Mewkin != tourist);
}

bool Facility0005Controller::IsFreeFor(const Tourist& tourist, int32_t index) const {
    return index < ExecutePosList.Count() && !ExecutePosList[index]->IsUsed &&
           !CheckExecutePositionReserved(tourist, index);
}

int32_t Facility0005Controller::CheckExecutePosition(const Tourist& tourist) {
    // A place marked as used with neither a visitor nor an active figure is given back first, or
    // it would stay blocked.
    for (const Shared<ExecutePosData>& place : ExecutePosList)
        if (!place->Mewkin && !(place->DummyAgent && place->DummyAgent->IsActive())) place->IsUsed = false;
    const bool isMainFree = IsFreeFor(tourist, Main), isSideFree = IsFreeFor(tourist, Side);
    // With both free, each gets half of the visitors. The shelf is tried only when neither can be
    // had, and -1 means that nothing is free.
    const int32_t taken = isMainFree && isSideFree    ? (IsLucky(0.5f) ? Main : Side)
                          : isMainFree                ? Main
                          : isSideFree                ? Side
                          : IsFreeFor(tourist, Shelf) ? Shelf
                                                      : -1;
    if (taken < 0) return taken;
    ExecutePosData& place = *ExecutePosList[taken];
    // Clears what the last visitor left, so it has to come before the new entries.
    place.Free();
    place.IsUsed = true;
    place.Mewkin = tourist;
    return taken;
}

// Opens the shelf for one visitor at a time, while at least two wait.
void Facility0005Controller::ChangeTarget(Tourist tourist) {
    const auto isWaiting = [&](int32_t i) { return i < WaitPosList.Count() && WaitPosList[i]->IsUsed; };
    const bool isInQueue = WaitPosList.Find([&](const auto& place) { return place->Mewkin == tourist; }) != nullptr;
    // A reservation blocks the shelf only while its visitor is performing. If that visitor gave up
    // on the way, the next one may overwrite it.
    const bool isShelfFree = ExecutePosList.Count() > Shelf && !ExecutePosList[Shelf]->IsUsed &&
                             !(ReserveExecPos2Mewkin && ReserveExecPos2Mewkin->IsPerforming());
    // The draw comes last, so it is made only when the shelf is really possible. Anyone already in
    // the queue stays with the usual way.
    if (!isShelfFree || isInQueue || !isWaiting(0) || !isWaiting(1) || !IsLucky(0.5f))
        return GiftFacilityController::ChangeTarget(tourist);
    // Set before the routine starts, because the shelf counts as free only for the visitor named
    // here.
    ReserveExecPos2Mewkin = tourist;
    tourist->ChangeTouristState(S::EVENT_PERFORM_WAIT2);
    tourist->Perform(CheckExecutePositionRoutine(tourist, -1, false));
}

// Actions

Routine Facility0005Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) {
    if (index == Main) co_return co_await GiftFacilityController::UniqueActionRoutine(tourist, Main, actionTime);
    if (index == Shelf) co_return co_await TakeFromShelf(tourist);
    const Host helper = FindHost(Side);
    co_await AwaitHost(helper);
    if (index != Side || !helper || helper->IsBusy()) co_return;
    tourist->ResetEmotion();
    // Shared by two routines, either of which may end first: the helper still says goodbye after
    // the visitor has gone on.
    const auto isDone = std::make_shared<bool>(false);
    // One in four goes on to the counter, if nobody else has reserved it. The reservation is made
    // before the talk, so that new arrivals can't take the counter meanwhile.
    const bool goesOn = !CheckExecutePositionReserved(tourist, Main) && IsLucky(0.25f);
    if (goesOn) ReserveExecPos0 = tourist;
    const Routine work = helper->StartRoutine(AskAtSide(tourist, helper, isDone));
    // The second condition matters if the helper's routine is stopped before it sets the flag; the
    // visitor would wait forever otherwise.
    co_await Until([=] { return *isDone || !work.IsRunning(); });
    if (!goesOn) co_return co_await Leave(tourist, "walk", 2.3f, IsLucky(0.5f) ? Emotion::None : Emotion::Shine);

    const Shared<ExecutePosData> counter = ExecutePosList[Main];
    co_await Until([=] { return !counter->IsUsed || !counter->Mewkin; });
    // Nothing may wait between the end of the wait above and this claim, or another visitor could
    // get in between. The reservation and the side place are given up only once the counter is
    // taken.
    counter->Free();
    counter->IsUsed = true;
    counter->Mewkin = tourist;
    const Occupied stay(counter, tourist);
    ReserveExecPos0 = nullptr;
    // Checked first, so that a place which has passed to another visitor isn't taken from them.
    if (ExecutePosList[Side]->Mewkin == tourist) ExecutePosList[Side]->Free();
    const Ref<SceneObject> before = counter->TargetPosition ? counter->TargetPosition : counter->ExecutePosition;
    if (before) co_await FacilityMoves::GoTo(tourist, before->GetTransform()->Position(), "walk", 0.4f, 2.3f);
    co_await GiftFacilityController::UniqueActionRoutine(tourist, Main, actionTime);
}

Routine Facility0005Controller::AskAtSide(Tourist tourist, Host helper, std::shared_ptr<bool> isDone) {
    const MewkinResidentController::Work work(helper);
    co_await Talk(tourist, helper, Counter(Side));
    *isDone = true;
    // Comes after the flag, so the visitor moves off while the helper is still waving.
    co_await FacilityMoves::Play(helper, "goodby_florist");
    helper->CrossFadeAnimation("idle_florist", 0.3f, 0, 0, true);
}

Routine Facility0005Controller::TakeFromShelf(Tourist tourist) {
    // No longer needed, since the place itself is marked as used by now and keeps others away.
    ReserveExecPos2Mewkin = nullptr;
    tourist->PlayAnimation("pamflet_pick");
    co_await Seconds(2);
    tourist->SetRightHand(DrawPamphlet());
    co_await Leave(tourist, "pamflet_walk", 1.3f, IsLucky(0.5f) ? Emotion::WithPamflet : Emotion::WithPamfletShine);
}

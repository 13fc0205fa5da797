/*
 * Gives arriving visitors a place, a spot in the queue or sends them on, and keeps the figures
 * that hold some places. Init draws the figures' places, SetOpen shows them, and Admit then
 * handles each arrival. The state lies in the places and in ReserveMewkinList. IsUsed can be out
 * of date, so FreeEmptyPlaces corrects it from the visitors and the active figures before a place
 * is chosen.
 */
#include "island/facilities/FacilityBaseController.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"

DESCRIBE(FacilityBaseController::ExecutePosData, FIELD(ExecutePosition), FIELD(TargetPosition), FIELD(DummyAgent),
         FIELD(TargetSize));
DESCRIBE(FacilityBaseController::WaitPosData, FIELD(TargetPosition));
COMPONENT(FacilityBaseController, FIELD(ExecutePosList), FIELD(WaitPosList), FIELD(MewkinDummyObject),
          FIELD(MewkinTouristDummyObject), FIELD(EntranceObject), FIELD(TargetWayPoint), FIELD(WayPointAnimations),
          FIELD(EntranceAnimations));

using S = MewkinTouristController::TouristStates;

// Leaves IsUsedDummy as it is, so Init has to clear that itself.
void FacilityBaseController::ExecutePosData::Free() {
    Mewkin = nullptr;
    IsUsed = false;
    ActionTimer = LongestStay;
}

void FacilityBaseController::WaitPosData::Free() {
    Mewkin = nullptr;
    IsUsed = false;
}

void FacilityBaseController::Show(const Ref<SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

// Every enabling starts afresh, with no visitors and newly drawn figures. Disabling only stops the
// routines and leaves the places as they were until then.
void FacilityBaseController::OnEnable() { Init(); }
void FacilityBaseController::OnDisable() { StopRoutines(); }

void FacilityBaseController::Init() {
    StopRoutines();
    ReserveMewkinList.Clear();
    IsDurationWait = false;
    List<int32_t> dummies = List<int32_t>::Empty();
    for (int32_t i = 0; i < ExecutePosList.Count(); ++i) {
        ExecutePosList[i]->Free();
        ExecutePosList[i]->IsUsedDummy = false;
        if (ExecutePosList[i]->DummyAgent) dummies.Add(i);
    }
    for (const Shared<WaitPosData>& place : WaitPosList) place->Free();
    // By default half the places with a figure are held, rounded down: 5 give 2. An override
    // mustn't return more than it is given, or the draw below runs out of places.
    const int32_t held = DummiesOf(dummies.Count());
    for (int32_t i = 0; i < held; ++i) {
        const int32_t drawn = Random::Range(0, dummies.Count());
        ExecutePosData& place = *ExecutePosList[dummies[drawn]];
        place.IsUsed = place.IsUsedDummy = true;
        // Taking the drawn entry out keeps a place from being drawn twice.
        dummies.RemoveAt(drawn);
    }
    ShowDummies();
}

void FacilityBaseController::OpenWith(int32_t firstHeld) {
    for (int32_t i = firstHeld; i < ExecutePosList.Count(); ++i) {
        ExecutePosData& place = *ExecutePosList[i];
        // A figure never takes the place of a visitor who is already there.
        if (!place.DummyAgent || place.Mewkin) continue;
        place.IsUsed = place.IsUsedDummy = true;
        Show(place.DummyAgent, true);
    }
    IsOpenFacility = true;
    Show(MewkinDummyObject, true);
    if (TargetWayPoint) TargetWayPoint->OpenMove();
}

void FacilityBaseController::ShowDummies() const {
    for (const Shared<ExecutePosData>& place : ExecutePosList)
        Show(place->DummyAgent, IsOpenFacility && place->IsUsedDummy);
    Show(MewkinDummyObject, IsOpenFacility);
}

void FacilityBaseController::SetOpen() {
    // Starting past the last place adds no figures, so those drawn by Init stay. It has to come
    // before ShowDummies, which shows them only when IsOpenFacility is set.
    OpenWith(ExecutePosList.Count());
    ShowDummies();
}

bool FacilityBaseController::CheckExecutePositionReserved(const Tourist& /*tourist*/, int32_t /*index*/) const {
    return false;
}

// Frees places whose visitor has gone, or whose figure doesn't show.
void FacilityBaseController::FreeEmptyPlaces() const {
    for (const Shared<ExecutePosData>& place : ExecutePosList)
        if (!place->Mewkin && !(place->DummyAgent && place->DummyAgent->IsActive())) place->IsUsed = false;
}

int32_t FacilityBaseController::CheckExecutePosition(const Tourist& tourist) {
    FreeEmptyPlaces();
    for (int32_t i = 0; i < ExecutePosList.Count(); ++i) {
        ExecutePosData& place = *ExecutePosList[i];
        if (place.IsUsed || CheckExecutePositionReserved(tourist, i)) continue;
        place.IsUsed = true;
        // Has to be set together with IsUsed. Without a visitor or an active figure, the next
        // FreeEmptyPlaces would give the place away again.
        place.Mewkin = tourist;
        place.ActionTimer = LongestStay;
        return i;
    }
    return -1;
}

Vector3 FacilityBaseController::WayOn() const {
    return TargetWayPoint ? TargetWayPoint->Position() : GetTransform()->Position();
}

// Counts from visitors and figures instead of IsUsed, so it needs no cleaning up first. Four
// places with one visitor and one active figure give 2, and two empty places in the queue make it
// 4.
int32_t FacilityBaseController::CountFree() const {
    int32_t free = 0;
    for (const Shared<ExecutePosData>& place : ExecutePosList)
        free += !place->Mewkin && !(place->DummyAgent && place->DummyAgent->IsActive());
    for (const Shared<WaitPosData>& place : WaitPosList) free += !place->Mewkin;
    return free;
}

// Arriving visitors

void FacilityBaseController::ChangeTarget(Tourist tourist) { Admit(tourist, false); }
void FacilityBaseController::EventChangeTarget(Tourist tourist) { Admit(tourist, true); }

void FacilityBaseController::Admit(const Tourist& tourist, bool isWarp) {
    FreeEmptyPlaces();
    // Ends at the number of places if none is free.
    int32_t free = 0;
    while (free < ExecutePosList.Count() && ExecutePosList[free]->IsUsed) ++free;
    for (const Shared<WaitPosData>& place : WaitPosList)
        if (!place->Mewkin) place->IsUsed = false;
    // While anyone queues, a newcomer has to queue too, even if a place is free. So it can't
    // overtake those who wait.
    const bool isQueueing = WaitPosList.Find([](const Shared<WaitPosData>& place) { return place->IsUsed; }) != nullptr;
    if (free < ExecutePosList.Count() && !isQueueing && !CheckExecutePositionReserved(tourist, free)) {
        tourist->ChangeTouristState(S::EVENT_PERFORM_WAIT2);
        return tourist->Perform(CheckExecutePositionRoutine(tourist, -1, isWarp));
    }
    const int32_t place = Queue(tourist, isWarp);
    if (place < 0) {
        // Only a visitor that was placed here also loses its area group when there is no room.
        if (isWarp) tourist->AreaGroup = 0;
        return SendAway(tourist);
    }
    tourist->ChangeTouristState(S::EVENT_PERFORM_WAIT2);
    tourist->Perform(UpdateWaitPositionRoutine(tourist, place));
}

int32_t FacilityBaseController::Queue(const Tourist& tourist, bool isWarp) {
    ReserveMewkinList.RemoveIf([](const Tourist& one) { return !one || !one->IsPerforming(); });
    const int32_t last = ReserveMewkinList.Count();
    // The list can be shorter than the row of places still held. If the first of three has left
    // it, the count is 2 while the third may still hold place 2. The newcomer is then refused, so
    // that two don't share a place.
    for (int32_t i = last; i < WaitPosList.Count(); ++i)
        if (WaitPosList[i]->IsUsed) return -1;
    if (last >= WaitPosList.Count()) return -1;
    ReserveMewkinList.Add(tourist);
    static constexpr const char* waits[] = {"idle01", "idle_impatient", "idle_innocence"};
    tourist->OverrideWaitAnimName = waits[Random::Range(0, 3)];
    WaitPosData& place = *WaitPosList[last];
    place.IsUsed = true;
    place.Mewkin = tourist;
    if (isWarp && place.TargetPosition) {
        tourist->GetTransform()->SetPosition(place.TargetPosition->GetTransform()->Position());
        // The agent has to move along with the transform, so that both are at the same point.
        if (tourist->Agent) tourist->Agent->Warp(tourist->GetTransform()->Position());
    }
    return last;
}

// Also undoes what Queue has set, so it suits visitors who waited as well as those who never got a
// place.
void FacilityBaseController::SendAway(const Tourist& tourist) {
    for (const Shared<WaitPosData>& place : WaitPosList)
        if (place->Mewkin == tourist) place->Free();
    ReserveMewkinList.Remove(tourist);
    tourist->OverrideWaitAnimName = "";
    tourist->BackupAnimName = "";
    tourist->ChangeTouristState(S::ACTION_SELECT);
}

/*
 * Brings a section's residents, way points, bot cats and synchronised animators in line with the
 * steps passed in the save. SectionProgressList drives all but the animators: code that needs a
 * cat's latest state walks it backwards, the rest goes forwards. The two list methods beginning
 * with Init set both states, passed and not passed, while their Update counterparts only switch on
 * what a passed step opens. The searches for group members are routines, stopped when the section
 * is disabled and started anew when it is enabled.
 */
#include "engine/objects/Transform.h"
#include "island/IslandSectionBaseController.h"
#include "island/companions/WayPoint.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinBotCreater.h"
#include "island/residents/MewkinResidentController.h"
#include "island/sections/SectionLife.h"
#include "island/synchro/AnimatorSynchroGroupSetter.h"
#include "social/FriendManager.h"

// The residents of a section.

void IslandSectionBaseController::OnEnable() { InitSync(); }
void IslandSectionBaseController::OnDisable() { StopRoutines(); }

// StopRoutines has to stay ahead of InitSync, because it would also end the searches that are
// started there.
void IslandSectionBaseController::Init() {
    StopRoutines();
    UpdateSectionMewkin(false);
    InitFacilityEventController();
    InitWayPointList();
    InitBuilding();
    InitBotMewkinList();
    InitSync();
    InitSpecificObject();
}

// Places or removes each resident. The latest step that names a cat decides.
void IslandSectionBaseController::UpdateSectionMewkin(bool isForce) {
    if (!IslandManager::IsExist()) return;
    IslandResidents& residents = *IslandManager::Instance()->Residents;
    // On a visit this also removes cats named only by steps that are not passed, which the loop
    // below never touches.
    if (FriendManager::IsVisiting()) RemoveMewkinAll();
    Set<int32_t> handled = Set<int32_t>::Empty();
    for (int32_t i = SectionProgressList.Count() - 1; i >= 0; --i) {
        if (!SectionProgressList[i]->IsPassed()) continue;
        for (const SectionProgressData::SectionMewkinData& who : SectionProgressList[i]->MewkinData) {
            // If steps 3 and 7 are both passed and name cat 5, step 7 is met first and decides; at
            // step 3 the cat is already in handled.
            if (handled.Contains(who.MewkinId)) continue;
            handled.Add(who.MewkinId);
            if (!who.IsCreate || !who.MewkinTransform) residents.RemoveMewkinResidentFromMewkinId(who.MewkinId);
            else residents.Settle(who, isForce);
        }
    }
}

void IslandSectionBaseController::RemoveMewkinAll() {
    for (const Shared<SectionProgressData>& step : SectionProgressList)
        for (const SectionProgressData::SectionMewkinData& who : step->MewkinData)
            IslandManager::Instance()->Residents->RemoveMewkinResidentFromMewkinId(who.MewkinId);
}

// IsCreate is not looked at, so a cat that a step has sent away still yields the place in that
// step's entry, which may itself be null.
Ref<Transform> IslandSectionBaseController::GetTransformMewkinInTrouble(int32_t mewkinId) const {
    for (int32_t i = SectionProgressList.Count() - 1; i >= 0; --i)
        if (SectionProgressList[i]->IsPassed())
            for (const SectionProgressData::SectionMewkinData& who : SectionProgressList[i]->MewkinData)
                if (who.MewkinId == mewkinId) return who.MewkinTransform;
    return nullptr;
}

// Assigns both states, so points of steps that are not passed are closed again. A point listed
// under several steps gets the state of the last one.
void IslandSectionBaseController::InitWayPointList() {
    for (const Shared<SectionProgressData>& step : SectionProgressList)
        for (const SectionProgressData::WayPointData& one : step->WayPointDataList)
            if (one.WayPoint) one.WayPoint->IsMove = step->IsPassed();
}

// Closes nothing, and calls OpenMove again for points of earlier steps that are open already.
void IslandSectionBaseController::UpdateWayPointList(bool isOpenFirst) {
    for (const Shared<SectionProgressData>& step : SectionProgressList)
        for (const SectionProgressData::WayPointData& one : step->WayPointDataList)
            if (one.WayPoint && one.IsOpenFirst == isOpenFirst && step->IsPassed()) one.WayPoint->OpenMove();
}

void IslandSectionBaseController::InitBotMewkinList() {
    for (const Shared<SectionProgressData>& step : SectionProgressList)
        for (const SectionProgressData::BotMewkinData& one : step->BotMewkinDataList)
            if (one.BotCreater) step->IsPassed() ? one.BotCreater->Setup() : one.BotCreater->ClearData();
}

void IslandSectionBaseController::UpdateBotMewkinList(bool isOpenFirst) {
    for (const Shared<SectionProgressData>& step : SectionProgressList)
        for (const SectionProgressData::BotMewkinData& one : step->BotMewkinDataList)
            if (one.BotCreater && one.IsOpenFirst == isOpenFirst && step->IsPassed()) one.BotCreater->Setup();
}

// Looks for the members of synchronised groups. This goes on as long as the section is active, since they may come and
// go.
void IslandSectionBaseController::InitSync() {
    // OnEnable and Init both lead here, so without stopping the old searches each member would be
    // looked for twice.
    for (const Routine& search : std::exchange(m_Searches, List<Routine>::Empty())) search.Stop();
    for (const Shared<AnimatorSynchroGroup>& group : AnimatorSynchroGroupList) {
        AnimatorSynchroGroupSetter::RemoveSetter(group->groupId);
        for (int32_t i = 0; i < group->SynchroObjectList.Count(); ++i)
            m_Searches.Add(StartRoutine(AnimatorSynchroGroup::Keep(group->groupId, i, group->SynchroObjectList[i])));
    }
}

/*
 * Prepares the buildings of the player's own area and directs the cameras of the opening. Init
 * first gives out missing free designs, unless a friend's island is being visited, then sets up
 * the area object and the buildings, counting in m_Building those that have yet to finish. The
 * other building methods look a building up by its section and do nothing if there is none. The
 * camera methods share one task, which selects a view by priority and can switch to it without a
 * blend.
 */
#include "island/companions/MirelAreaController.h"

#include "analytics/IslandLogs.h"
#include "analytics/ItemLogs.h"
#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "core/ItemGetLog.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/cameras/CameraBrain.h"
#include "island/IslandCameraController.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressManager.h"
#include "island/companions/MirelBuildingController.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"

COMPONENT(MirelAreaController, FIELD(MirelBuildingInfoObject), FIELD(ObjectControl), FIELD(MirelBuildingControllerList),
          FIELD(OpeningCameras));

using Flag = Define::OtherFlag::Id;

void MirelAreaController::Init() {
    if (!FriendManager::IsVisiting()) GiveFreeDesigns();
    InitIslandObject();
    // Counts the whole list before any building starts, so that one which finishes at once can't
    // bring the count to zero early. With three entries, one of them null, the loop takes off one
    // and the two callbacks the rest.
    m_Building = MirelBuildingControllerList.Count();
    // Each call of Init has its own round number. A callback left over from an earlier call finds
    // another number in m_Round and subtracts 0, so it can't disturb the new count.
    const auto ended = [this, round = ++m_Round] { m_Building -= round == m_Round; };
    for (const Ref<MirelBuildingController>& building : MirelBuildingControllerList) {
        if (building) building->Init({this, ended});
        else --m_Building;
    }
}

void MirelAreaController::InitIslandObject() {
    if (ObjectControl && AssetHooks::IsRemoteDataLoaded()) ObjectControl->Init(true);
}

void MirelAreaController::GiveFreeDesigns() {
    const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    bool hasGiven = false;
    for (const int32_t section : Sections) {
        const auto design = table ? table->GetInfoFromSectionIdAndSelectionAndChoiceId(section, 0, 0) : nullptr;
        // A design the player already owns is skipped together with its selection. This makes
        // repeated calls harmless and keeps a later choice for the section from being set back to
        // 0.
        if (!design || save->mItem->HasMirelSelectBuilding(design->id)) continue;
        save->mIsland->SetSelectionPerSectionDic(section, 0, 0);
        save->mItem->AddMirelSelectBuilding(design->id, 1, false);
        // The log names the first section as the place and the distance from it as the sub id: if
        // the first were 10, section 12 would be sent as 10 and 2.
        ActionLog::Send_build_choice_home({.build_id = design->id,
                                           .build_id_before = -1,
                                           .build_seg = 0,
                                           .section_id = Sections[0],
                                           .section_sub_id = section - Sections[0]});
        ActionLog::Send_item_gets({.ItemId = design->id,
                                   .Num = 1,
                                   .NumAfter = 1,
                                   .Source = Define::ActionLog::GET_SPOT::InitialAcquisition,
                                   .GetId = DateTimeUtil::NowSeconds(),
                                   .IsSentAtOnce = true});
        hasGiven = true;
    }
    // Saving and sending happen once after the loop, and not at all if nothing was given. The
    // island is sent last, when the new selections have been saved.
    if (!hasGiven) return;
    save->SaveItemData();
    save->SaveIslandData();
    FriendManager::SendPutMeIsland();
}

// Returns null if no building has this section; empty entries in the list are passed over.
Ref<MirelBuildingController> MirelAreaController::GetMirelBuildingController(int32_t sectionId) const {
    const auto* found = MirelBuildingControllerList.Find(
        [=](const Ref<MirelBuildingController>& building) { return building && building->SectionId == sectionId; });
    return found ? *found : nullptr;
}

void MirelAreaController::SetMyHouseActive() {
    const Ref<MirelBuildingController> house = GetMirelBuildingController(Sections[0]);
    if (house && house->BuildingObject) house->BuildingObject->GetSceneObject()->SetActive(true);
}
void MirelAreaController::HideMyHomeObject(int32_t sectionId) {
    if (const Ref<MirelBuildingController> building = GetMirelBuildingController(sectionId))
        building->HideBiuldingObject();
}
void MirelAreaController::ShowMyHomeObject(int32_t sectionId) {
    if (const Ref<MirelBuildingController> building = GetMirelBuildingController(sectionId))
        building->ShowBiuldingObject();
}

void MirelAreaController::InitOpeningCameraPosition() {
    const Shared<Data::UserData> save = Data::UserData::Instance();
    if (!save->mPlayer->OtherFlag.IsOn(Flag::InputName)) {
        // Until the name is entered, one of two fixed views is used. If the list is too short for
        // the index, the camera stays as it is, and the progress focus below is still skipped.
        const int32_t view = save->mPlayer->OtherFlag.IsOn(Flag::EncountScorvane) ? 3 : 1;
        if (view < OpeningCameras.Count()) StartTask(this, SetCameraToOpeningPosition(OpeningCameras[view], {}, true));
        return;
    }
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const int32_t first = table ? table->GetProgressIdFromObjectName("S0000_02") : -1;
    // Once the name is entered, the camera goes to this first progress step only while it has not
    // been passed. A missing table gives -1 and ends here too.
    if (first < 0 || save->mIsland->IsPassedProgressId(first) || !IslandManager::IsExist()) return;
    const Ref<IslandManager> island = IslandManager::Instance();
    if (const auto place = island->Progress->GetProgressController(first)) island->Focus->FocusProgress(*place, -1);
}

// Without a view, all opening cameras drop to priority 0, which leaves the choice to the cameras
// outside this list.
void MirelAreaController::EndOpeningCameraPosition() { StartTask(this, SetCameraToOpeningPosition(nullptr, {}, true)); }

Task<> MirelAreaController::SetCameraToOpeningPosition(Ref<VirtualCamera> view, Callback<> finished, bool isImmediate) {
    const Ref<IslandCameraController> rig =
        IslandManager::IsExist() ? IslandManager::Instance()->CameraController : nullptr;
    const Ref<CameraBrain> brain = rig ? rig->Brain() : nullptr;
    // The cut has to be set before the priorities change, or the brain could begin a blend to the
    // new view.
    if (brain && isImmediate) brain->BlendStyle = CameraBlendStyle::Cut;
    for (const Ref<VirtualCamera>& each : OpeningCameras)
        if (each) each->Priority = 0;
    if (view) view->Priority = 100;
    co_await Frame();
    // The style may go back only when the view has been reached, otherwise the switch could still
    // turn into a blend. Without a brain or a view there is nothing to wait for beyond the one
    // frame above.
    co_await Until([=] { return !brain || !view || brain->HasReached(view); });
    if (brain && isImmediate) {
        // Restores the usual blend, not the one found at the start, so a different style set
        // before an immediate switch is lost.
        brain->BlendStyle = CameraBlendStyle::EaseInOut;
        brain->BlendSeconds = IslandCameraController::DefaultBlendSeconds;
    }
    finished();
}

/*
 * Keeps two choices for a site, the one that shows and the saved one, and moves between them.
 * Begin() sets both from the save, ChangeTargetsSectionBuilding() changes only the first, and
 * Save() or Revert() makes them equal again. Sites of the heroine take their section and buildings
 * from the MirelBuildingController beside them, others from the section of their progress step.
 * Ownership, prices and conditions are asked anew on each call, so nothing here has to be
 * refreshed after a purchase.
 */
#include "island/designs/IslandEditModeData.h"

#include "analytics/IslandLogs.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "island/IslandProgressController.h"
#include "island/IslandSectionManager.h"
#include "island/companions/MirelAreaController.h"
#include "island/companions/MirelBuildingController.h"
#include "island/designs/IslandDesigns.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

COMPONENT(IslandEditModeData, FIELD(EditAreaType), FIELD(EditType), FIELD(CompletionListIndex),
          FIELD(IsEnableHideObject), FIELD(IconPosOffset));

static Data::UserData& UserSave() { return *Data::UserData::Instance(); }

Ref<IslandSectionBaseController> IslandEditModeData::Section() const {
    return IslandManager::IsExist() ? IslandManager::Instance()->Sections->GetSectionData(ProgressID()) : nullptr;
}

int32_t IslandEditModeData::SectionID() const {
    // A building of the heroine knows its section itself, so this works without the island
    // manager.
    if (const auto home = GetComponent<MirelBuildingController>()) return home->SectionId;
    const Ref<IslandSectionBaseController> section = Section();
    return section ? section->SectionId : -1;
}

int32_t IslandEditModeData::ProgressID() const {
    const auto place = GetComponent<IslandProgressController>();
    return place ? place->ProgressId : -1;
}

// Prefers the origin set at the step, then that of the heroine's building, and falls back to the
// site itself, so there is a place even if neither is set.
Ref<Transform> IslandEditModeData::IconPlace() const {
    if (const auto place = GetComponent<IslandProgressController>(); place && place->IconOrigin)
        return place->IconOrigin;
    if (const auto home = GetComponent<MirelBuildingController>(); home && home->IconOrigin)
        return home->IconOrigin->GetTransform();
    return GetTransform();
}

IslandSelectBuildingData::Infos IslandEditModeData::SelectBuildingInfoList() const {
    const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
    return table ? table->GetInfosFromSectionIdAndSelection(SectionID(), CompletionListIndex, true)
                 : IslandSelectBuildingData::Infos::Empty();
}

bool IslandEditModeData::IsOwned(const Design& design) { return UserSave().mItem->GetItemNum(design.id) > 0; }

bool IslandEditModeData::IsEditable() const {
    if (EditType == ENUM_EDIT_TYPE::NONE) return false;
    if (!IsMirel()) return UserSave().mIsland->IsPassedProgressId(ProgressID());
    // There must be something to choose between. A place that may stay empty needs one design, as
    // empty or built are already two options; another needs two.
    return UserSave().mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::MirelAreaOpend) &&
           SelectBuildingInfoList().Count() >= (IsEnableHideObject ? 1 : 2);
}

bool IslandEditModeData::IsComplete() const {
    // Also true if the list is empty, as then no design is lacking.
    return !SelectBuildingInfoList().Find([](const Shared<Design>& design) { return !IsOwned(*design); });
}

bool IslandEditModeData::IsPossible() const {
    return SelectBuildingInfoList().Find([](const Shared<Design>& design) {
        // Free designs don't count, because they are given away and not bought. The design must be
        // released, lacking and affordable all at once, so one that is too expensive doesn't make
        // the site possible.
        return design->cost > 0 && design->IsMeetReleaseCondition() && !IsOwned(*design) &&
               IslandDesigns::SaleOf(*design).CanPay();
    });
}

void IslandEditModeData::Begin() {
    ChoiceID = UserSave().mIsland->GetSelectionPerSectionDic(SectionID(), CompletionListIndex);
    // A negative choice becomes 0, the first design. For the heroine's sites it stays negative.
    if (!IsMirel()) ChoiceID = std::max(ChoiceID, 0); // there is always a building
    ChoiceIDBefore = ChoiceID;
}

void IslandEditModeData::ChangeTargetsSectionBuilding(int32_t choiceId) {
    // Compares with what shows now, so tapping the same design twice, or reverting without a
    // change, doesn't rebuild anything.
    if (choiceId == ChoiceID) return;
    ChoiceID = choiceId;
    if (const auto home = GetComponent<MirelBuildingController>())
        return home->CreateObjectForSelectBuilding(CompletionListIndex, choiceId);
    if (const Ref<IslandSectionBaseController> section = Section())
        StartTask(section, section->CreateCompletionObjectForSelectBuilding(CompletionListIndex, choiceId));
}

int32_t IslandEditModeData::ItemOf(int32_t choiceId) const {
    const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
    const auto design =
        table ? table->GetInfoFromSectionIdAndSelectionAndChoiceId(SectionID(), CompletionListIndex, choiceId)
              : nullptr;
    return design ? design->id : -1;
}

void IslandEditModeData::ReloadEditSectionObject() const {
    // The heroine's buildings have no such section objects to update here.
    if (const Ref<IslandSectionBaseController> section = IsMirel() ? nullptr : Section())
        section->ReloadEditSectionObject(CompletionListIndex, false);
}

// Leaves the save alone, since trying a design has never written to it.
void IslandEditModeData::Revert() {
    ChangeTargetsSectionBuilding(ChoiceIDBefore);
    ReloadEditSectionObject();
}

void IslandEditModeData::Save() {
    const int32_t section = SectionID();
    UserSave().mIsland->SetSelectionPerSectionDic(section, CompletionListIndex, ChoiceID);
    UserSave().SaveIslandData();
    ReloadEditSectionObject();
    // Takes the old id for the log and makes the shown design the saved one. After a change from 0
    // to 2, before is 0 and both fields are 2; a second Save() then finds 2 and 2 and logs
    // nothing.
    const int32_t before = std::exchange(ChoiceIDBefore, ChoiceID);
    if (before == ChoiceID) return;
    if (IsMirel())
        ActionLog::Send_build_choice_home({.build_id = ItemOf(ChoiceID),
                                           .build_id_before = ItemOf(before),
                                           .build_seg = 1,
                                           .section_id = MirelAreaController::Sections[0],
                                           .section_sub_id = section - MirelAreaController::Sections[0]});
    else
        ActionLog::Send_build_choice({.task_id = 0,
                                      .task_name = "",
                                      .build_id = ItemOf(ChoiceID),
                                      .build_id_before = ItemOf(before),
                                      .build_seg = 2,
                                      .section_id = section,
                                      .section_sub_id = CompletionListIndex});
}

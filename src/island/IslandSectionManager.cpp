/*
 * Finds the sections in the scene, gives each its range of steps from the table, and answers
 * questions by checking the ends of those ranges against the save. InitSections has to run first,
 * since the list is empty until then and lookups find nothing. A section counts as complete once
 * its EndProgressNo is passed. After a step, UpdateSectionMewkin brings the residents up to date
 * and then hands over newly rescued cats.
 */
#include "island/IslandSectionManager.h"

#include "analytics/ItemLogs.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/island/IslandData.h"
#include "island/facilities/FacilityBaseController.h"
#include "island/residents/IslandResidents.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "social/FriendManager.h"

#include <algorithm>

namespace {

constexpr int32_t FirstSpecialSection = 9900; // from here on, sections have no cat to rescue

// A section without steps has -1 at both ends. Rejecting negative numbers here makes it count as
// neither begun nor complete.
bool IsPassed(int32_t progress) {
    return progress >= 0 && Data::UserData::Instance()->mIsland->IsPassedProgressId(progress);
}

// Returns the first match in list order. Empty entries are passed over, so a test may use its
// argument without a check.
template <class Test>
IslandSectionManager::Section FindSection(const List<IslandSectionManager::Section>& all, Test test) {
    for (const IslandSectionManager::Section& section : all)
        if (section && test(*section)) return section;
    return nullptr;
}

// Progress that was restored by the support team comes without the list of restored sections.
void CompleteClearedSections(const List<IslandSectionManager::Section>& all) {
    // What follows changes and saves island data, which must not happen while the player is on a
    // friend's island.
    if (FriendManager::IsVisiting()) return;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    List<int32_t>& cleared = save->mIsland->GetInfoPerIslandSelected()->ClearedSectionList;
    const int before = cleared.Count();
    for (const IslandSectionManager::Section& section : all)
        if (IsPassed(section->EndProgressNo) && !cleared.Contains(section->SectionId)) cleared.Add(section->SectionId);
    // The list can only grow above, so an equal count means that nothing was added and no save is
    // needed.
    if (cleared.Count() == before) return;
    save->mItem->UpdateListRequiredMaterialYet();
    save->SaveIslandData();
}

} // namespace

void IslandSectionManager::InitSections() {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!mIsland.IslandRoot || !table) return;
    SectionDataList = mIsland.IslandRoot->GetComponents<IslandSectionBaseController>(Search::Below, true);
    for (const Section& section : SectionDataList) {
        // Takes the ends from the first and last entry of the keyword's group, which therefore has
        // to be in the order of the steps. Ids 12, 13 and 14 give the range 12 to 14.
        const auto steps = table->ProgressGroupDic.Get(section->MissionKeyword);
        section->StartProgressNo = steps.IsEmpty() ? -1 : steps.First()->id;
        section->EndProgressNo = steps.IsEmpty() ? -1 : steps.Last()->id;
    }
    // Needs the EndProgressNo of every section, so it cannot move into the loop above.
    CompleteClearedSections(SectionDataList);
    // Has to come before the sections' Init, which places their cats; afterwards it would remove
    // them again.
    mIsland.Residents->RemoveMewkinResidentAll();
    for (const Section& section : SectionDataList) section->Init();
    mIsland.Residents->InitResidentMewkinBot();
    TakeSavedMewkin();
}

void IslandSectionManager::UpdateSectionMewkin(bool isForce) {
    for (const Section& section : SectionDataList)
        if (section) section->UpdateSectionMewkin(isForce);
    mIsland.Residents->InitResidentMewkinBot();
    TakeSavedMewkin();
}

// A step that lies in no section's range is ignored.
void IslandSectionManager::UpdateSection(int32_t progressId) {
    if (const Section section = GetSectionData(progressId)) section->UpdateSection();
}

void IslandSectionManager::UpdateWays(bool isOpenFirst) {
    for (const Section& section : SectionDataList) {
        if (!section) continue;
        section->UpdateWayPointList(isOpenFirst);
        section->UpdateBotMewkinList(isOpenFirst);
    }
}

// Contains refuses negative numbers, so -1 finds nothing, not even a section whose ends are -1.
IslandSectionManager::Section IslandSectionManager::GetSectionData(int32_t progressId) const {
    return FindSection(SectionDataList, [=](const auto& section) { return section.Contains(progressId); });
}

IslandSectionManager::Section IslandSectionManager::GetSectionDataFromSectionId(int32_t sectionId) const {
    return FindSection(SectionDataList, [=](const auto& section) { return section.SectionId == sectionId; });
}

IslandSectionManager::Section IslandSectionManager::GetSectionDataFromKeyword(const Text& keyword) const {
    return FindSection(SectionDataList, [&](const auto& section) { return section.MissionKeyword == keyword; });
}

bool IslandSectionManager::IsSectionClear(int32_t sectionId) const {
    const Section section = GetSectionDataFromSectionId(sectionId);
    return section && IsPassed(section->EndProgressNo);
}

// Searches for a section of the area that is not complete. An area without sections therefore
// counts as complete, while a section without steps keeps its area incomplete.
bool IslandSectionManager::IsAreaComplete(int32_t areaId) const {
    return !FindSection(SectionDataList, [=](const auto& section) {
        return section.AreaId == areaId && !IsPassed(section.EndProgressNo);
    });
}

int32_t IslandSectionManager::GetSectionIdIfEndProgress(int32_t progressId) const {
    // Without the test for negative numbers, -1 would match a section that has no steps.
    const Section section = FindSection(
        SectionDataList, [=](const auto& one) { return progressId >= 0 && one.EndProgressNo == progressId; });
    return section ? section->SectionId : -1;
}

// Relies on the state kept in each facility's controller, not on the save.
List<int32_t> IslandSectionManager::GetOpenFacilityIdList(int32_t areaId) const {
    List<int32_t> open = List<int32_t>::Empty();
    for (const Section& section : SectionDataList)
        if (section && section->AreaId == areaId && section->FacilityController &&
            section->FacilityController->IsOpenFacility)
            open.Add(section->SectionId);
    return open;
}

Ref<FacilityBaseController> IslandSectionManager::GetFacilityController(int32_t sectionId) const {
    const Section section = GetSectionDataFromSectionId(sectionId);
    return section ? section->FacilityController : nullptr;
}

void IslandSectionManager::UpdateFacilityEventController() {
    for (const Section& section : SectionDataList)
        if (section) section->UpdateFacilityEventController();
}

int32_t IslandSectionManager::GetNumSavedMewkin() const {
    int32_t saved = 0;
    // Each complete section adds one, whatever number of cats it brings. With sections 3 and 9901
    // complete, the result is 1, because ids from 9900 on are left out.
    for (const Section& section : SectionDataList)
        saved += section && section->SectionId < FirstSpecialSection && IsPassed(section->EndProgressNo);
    return saved;
}

// Can be called repeatedly: a cat for which AddPossessionMewkinIdList returns false is skipped,
// and without a new cat nothing is saved or logged.
void IslandSectionManager::TakeSavedMewkin() const {
    const Shared<MewkinData> table = GetTables().MewkinMasterData;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    if (!table || FriendManager::IsVisiting()) return;
    constexpr int32_t SavedInSection = 4;
    bool hasNew = false;
    for (const Section& section : SectionDataList) {
        if (!section || !IsPassed(section->EndProgressNo)) continue;
        for (const auto& [id, info] : table->MewkinIdDict) {
            // A complete section gives the cats that the table assigns to it, and also its own
            // MewkinIcon, even if the table does not assign that one.
            const bool isSaved =
                info->pictdisptype == SavedInSection && info->pictreleasesectionid == section->SectionId;
            if (!isSaved && id != section->MewkinIcon) continue;
            if (!save->mMewkin->AddPossessionMewkinIdList(id, false)) continue;
            hasNew = true;
            ActionLog::AddGetItemInfo(
                {.ItemId = static_cast<int32_t>(Define::Item::Id::ShopMewkin) + id,
                 .Num = 1,
                 .NumAfter = save->mMewkin->PossessionMewkinIdList.Count(),
                 .Source = Define::ActionLog::GET_SPOT::IslandSectionComplete,
                 .SourceId1 = id == section->MewkinIcon ? section->SectionId : -1, // for the cat in trouble
                 .HasPlayId = true});
        }
    }
    // Saving and sending wait until after the loops, so they happen once however many cats are
    // new.
    if (!hasNew) return;
    save->SaveMewkinData();
    ActionLog::SendGetItemInfos();
}

// A section is in progress from its first passed step until its last. One with a single step never
// is, since both ends are passed together.
bool IslandSectionManager::IsSectionProgressing() const {
    return static_cast<bool>(FindSection(SectionDataList, [](const auto& section) {
        return IsPassed(section.StartProgressNo) && !IsPassed(section.EndProgressNo);
    }));
}

// The last step of a section is answered at once. Its other steps fall through to the keyword
// test, which gives false for keywords of sections.
bool IslandSectionManager::IsSelectMewkinInTrouble(const Text& missionKeyword, int32_t progressId) const {
    const Section section = GetSectionDataFromKeyword(missionKeyword);
    if (section && section->EndProgressNo == progressId) return true;
    return !IslandData::IsKeywordOfSection(missionKeyword);
}

/*
 * Decides which cats and creatures the picture book lists, counts them, and hands out the rewards
 * for collecting them. The listing rules depend on the island's sections, the prizes of stages and
 * what the player owns. The rewards are worked through in table order: FindNext looks for the
 * first one that the save doesn't have as received, CountMissing measures the distance to it, and
 * Take grants it and so moves on to the next.
 */
#include "popups/island/PictureBook.h"

#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinRewardData.h"
#include "design/island/IslandData.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "island/IslandSectionManager.h"
#include "popups/items/GetItemPopup.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/items/Item.h"

#include <algorithm>

namespace PictureBook {
namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

using Prize = PuzzleRewardLotteryData::MewkinRewardGroupData;

// Returns true if the player's island has a section that passes the test.
template <class Test>
bool IsOnIsland(const Test& test) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    // Without a table or an island, no section can pass, so the entry stays hidden; CanBeWon below
    // answers true when its tables are missing.
    if (!table || !IslandManager::HasInstance()) return false;
    const auto* section = IslandManager::Instance()->Sections->SectionDataList.Find(test);
    // Passing the test isn't enough: the section's mission must also be among those of the loaded
    // island table.
    return section && table->MissionKeywordList.Contains((*section)->MissionKeyword);
}

// Returns true if the cat or creature can be won in stages from some step of this island on. Also returns true if it
// isn't among the prizes of stages, since the player gets it in another way.
bool CanBeWon(int32_t id, Prize::Type type) {
    const Shared<PuzzleRewardLotteryData> table = GetTables().PuzzleRewardLotteryMasterData;
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    if (!table || !steps) return true;
    // Cats and creatures share this table, so the id must be compared together with the type.
    const auto* prize = table->mewkindatalist.Find(
        [=](const auto& row) { return row->id == id && static_cast<Prize::Type>(row->type) == type; });
    return !prize || steps->GetProgressIdFromObjectName((*prize)->releaseprogressid) >= 0;
}

// Returns the index of the next reward in the table, or -1.
int32_t FindNext() {
    const Shared<MewkinRewardData> table = GetTables().MewkinRewardMasterData;
    // The loop condition also tests the table, so a missing one gives -1, as if there were no more
    // rewards. A reward is known by its clearnum, which Take must store in the same form.
    for (int32_t i = 0; table && i < table->rewardlist.Count(); ++i)
        if (!Save().mMewkin->IsReceivedCompleteRewardGroup(table->rewardlist[i]->clearnum)) return i;
    return -1;
}

} // namespace

bool IsListed(const MewkinData::MewkinInfo& cat) {
    // Each value of pictdisptype is a rule for listing. 0 hides the cat, 3 hides it until the
    // player owns it, and values without a case list it always. 1 and 4 both need a section on
    // this island: 1 finds it by the cat, 4 by the section's id.
    switch (cat.pictdisptype) {
        case 0: return false;
        case 1: return IsOnIsland([&](const auto& section) { return section->MewkinIcon == cat.mewkinid; });
        case 2: return CanBeWon(cat.mewkinid, Prize::Type::Mewkin);
        case 3: return Save().mMewkin->IsPossesionMewkin(cat.mewkinid);
        case 4: return IsOnIsland([&](const auto& section) { return section->SectionId == cat.pictreleasesectionid; });
        default: return true;
    }
}

bool IsListed(const EnvironmentBiologyData::EnvironmentBiologyInfo& creature) {
    // The numbers differ from those for cats: here 1 stands for prizes of stages and 2 for owned
    // creatures.
    switch (creature.pictdisptype) {
        case 0: return false;
        case 1: return CanBeWon(creature.id, Prize::Type::EnvironmentBiology);
        case 2: return Save().EnvironmentBiology->IsPossesion(creature.id);
        default: return true;
    }
}

int32_t CountListed() {
    int32_t listed = 0;
    if (const Shared<MewkinData> table = GetTables().MewkinMasterData)
        for (const auto& cat : table->MewkinPictBookList) listed += IsListed(*cat);
    if (const Shared<EnvironmentBiologyData> table = GetTables().EnvironmentBiologyMasterData)
        for (const auto& creature : table->EnvironmentBiologyPictBookList) listed += IsListed(*creature);
    return listed;
}

int32_t CountOwned() {
    // Counts what the save holds without asking IsListed, so entries that the book hides count
    // towards the rewards too.
    return Save().mMewkin->PossessionMewkinIdList.Count() + Save().EnvironmentBiology->PossessionIdList.Count();
}

int32_t CountMissing() {
    const int32_t next = FindNext();
    if (next < 0) return -1;
    // With a reward at 10 and 7 owned, 3 are missing. With 12 owned the result is 0 and not -2,
    // which keeps negative numbers free for "no more rewards".
    return std::max(GetTables().MewkinRewardMasterData->rewardlist[next]->clearnum - CountOwned(), 0);
}

Task<> Take() {
    const int32_t next = FindNext();
    // One call gives one reward. If the player has enough for several, Take must be called again
    // for each.
    if (next < 0 || CountMissing() > 0) co_return;
    const auto reward = GetTables().MewkinRewardMasterData->rewardlist[next];
    List<WinEntry> items = List<WinEntry>::Empty();
    const auto grant = [&] {
        // Marks the reward as received in the same step that adds its items, so that FindNext
        // passes over it from then on.
        Save().mMewkin->AddMewkinCompleteRewardGroupInfoList(reward->clearnum);
        for (const auto& item :
             GetTables().MewkinRewardMasterData->GetRewardGroupInfoListFromGroupId(reward->groupid)) {
            // The log gets the reward's position counted from 1, hence next + 1.
            Save().mItem->AddItemWithActionLog(item->itemid, item->num, Define::ActionLog::GET_SPOT::PictBookReward,
                                               next + 1, 0, true);
            items.Add({.ItemId = item->itemid, .Num = item->num});
        }
    };
    // The dialog appears if the grant succeeded and brought items. A reward with an empty group is
    // marked as received without a dialog.
    if (Data::SaveSnapshot::Try("A reward of the picture book", grant) && !items.IsEmpty())
        co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("COMMON_PICTBOOK_BONUS_TITLE"),
                                            PopupManager::CloseType::Back);
}

} // namespace PictureBook

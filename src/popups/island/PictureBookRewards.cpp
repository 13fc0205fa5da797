/*
 * Hands out collection rewards one at a time. The next reward is the first table row that the save
 * doesn't mark as received, and the number of owned entries is measured against that row's
 * clearnum. Take marks the row and adds its items before it shows them. The position isn't kept
 * anywhere: each call searches the table again, so the save alone decides what comes next.
 */
#include "popups/island/PictureBookRewards.h"

#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinRewardData.h"
#include "popups/items/GetItemPopup.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/items/Item.h"

#include <algorithm>

namespace PictureBookRewards {
namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Its place in the table, or -1.
int32_t FindNext() {
    const Shared<MewkinRewardData> table = GetTables().MewkinRewardMasterData;
    for (int32_t i = 0; table && i < table->rewardlist.Count(); ++i)
        if (!Save().mMewkin->IsReceivedCompleteRewardGroup(table->rewardlist[i]->clearnum)) return i;
    return -1;
}

} // namespace

int32_t CountOwned() {
    return Save().mMewkin->PossessionMewkinIdList.Count() + Save().EnvironmentBiology->PossessionIdList.Count();
}

int32_t CountMissing() {
    const int32_t next = FindNext();
    if (next < 0) return -1;
    // With a clearnum of 15 and 12 owned this gives 3. With 16 owned the difference of -1 becomes
    // 0, which keeps -1 free to mean that no reward is left.
    return std::max(GetTables().MewkinRewardMasterData->rewardlist[next]->clearnum - CountOwned(), 0);
}

Task<> Take() {
    const int32_t next = FindNext();
    if (next < 0 || CountMissing() > 0) co_return;
    const auto reward = GetTables().MewkinRewardMasterData->rewardlist[next];
    List<WinEntry> items = List<WinEntry>::Empty();
    {
        const Data::UserData::Together together;
        // The save knows a reward by its clearnum, while its items are found by groupid.
        Save().mMewkin->AddMewkinCompleteRewardGroupInfoList(reward->clearnum);
        for (const auto& item :
             GetTables().MewkinRewardMasterData->GetRewardGroupInfoListFromGroupId(reward->groupid)) {
            Save().mItem->AddItemWithActionLog(item->itemid, item->num, Define::ActionLog::GET_SPOT::PictBookReward,
                                               next + 1, 0, true);
            items.Add({.ItemId = item->itemid, .Num = item->num});
        }
    }
    if (!items.IsEmpty())
        co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("COMMON_PICTBOOK_BONUS_TITLE"),
                                            PopupManager::CloseType::Back);
}

} // namespace PictureBookRewards

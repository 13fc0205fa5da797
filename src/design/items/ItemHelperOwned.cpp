/*
 * Answers what the player owns by comparing the inventory with the design tables or the id ranges.
 * Apart from PartnerCount_NotUseMaster, which gets its items from the caller, the functions read
 * the current user data anew on each call, so that must exist first.
 */
#include "design/DesignTables.h"
#include "design/companions/PartnerDatas.h"
#include "design/items/ItemHelper.h"
#include "design/player/PlayerIconDatas.h"
#include "save/UserData.h"
#include "save/items/Item.h"

namespace ItemHelper {

namespace {

const Data::User::Item& PlayersItems() { return *Data::UserData::Instance()->mItem; }

template <class Table>
int32_t CountOwned(const Shared<Table>& table) {
    if (!table) return 0;
    int32_t count = 0;
    // The comparison adds 0 or 1, so an item held three times still counts once.
    for (const auto& row : table->datas) count += PlayersItems().GetItemNum(row.Key) > 0;
    return count;
}

} // namespace

int32_t PartnerCount() { return CountOwned(GetTables().mPartnerDatas); }
int32_t PlayerIconCount() { return CountOwned(GetTables().mPlayerIconDatas); }

int32_t PartnerCount_NotUseMaster(const Data::User::Item& _item) {
    int32_t count = 0;
    for (const auto& [id, num] : _item.mItemInventry) count += IsPartner(id) && num > 0;
    return count;
}

Ribbon GetEnableRibbonData() {
    using Define::Item::Id;
    // The order sets the priority: a player with several ribbons gets the one for rank 1, even if
    // another expires later.
    for (const Id id : {Id::EventLimitedItem_MasterRank_001, Id::EventLimitedItem_MasterRank_002,
                        Id::EventLimitedItem_MasterRank_003}) {
        const int64_t deadline = PlayersItems().GetEarliestItemDeadline(static_cast<int32_t>(id));
        if (deadline != Data::User::Item::NoDeadline) return {static_cast<int32_t>(id), deadline};
    }
    return {};
}

ItemNum CalRewardValues(int32_t itemid, int32_t itemnum, int32_t insteaditemid, int32_t insteaditemnum) {
    // Other kinds come back unchanged even if they are owned; GetConversionItemInfo covers
    // companions, creatures, buildings and clothes.
    const bool isOwned = (IsPartner(itemid) || IsPlayerIcon(itemid)) && PlayersItems().GetItemNum(itemid) > 0;
    return isOwned ? ItemNum{insteaditemid, insteaditemnum} : ItemNum{itemid, itemnum};
}

} // namespace ItemHelper

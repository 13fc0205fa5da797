/*
 * Indexes the rewards of tap events and draws an item from them. Initialize must run after
 * rewardlist is filled and before GetRewarItem, which finds its reward through the dictionary.
 */
#include "design/island/IslandTapEventRewardData.h"

#include "core/master/RowLookUp.h"
#include "core/master/WeightedDraw.h"

DESCRIBE(IslandTapEventRewardData::ItemData, FIELD(itemid), FIELD(itemnum), FIELD(itemratio), FIELD(itemrare));
DESCRIBE(IslandTapEventRewardData::RewardData, FIELD(id), FIELD(itemlist));
DESCRIBE(IslandTapEventRewardData, FIELD(version), FIELD(rewardlist));

void IslandTapEventRewardData::Initialize() { TapEventRewardDic = Data::Master::IndexBy(&RewardData::id, rewardlist); }

Shared<IslandTapEventRewardData::RewardData> IslandTapEventRewardData::GetRewardData(int32_t id) const {
    return Data::Master::FindBy(&RewardData::id, rewardlist, id);
}

// Null means that there is no reward with this id, so callers have to check before they use the
// item.
Shared<IslandTapEventRewardData::ItemData> IslandTapEventRewardData::GetRewarItem(int32_t id) const {
    const Shared<RewardData> reward = GetTapEventReward(id);
    return reward ? Data::Master::DrawBy(&ItemData::itemratio, reward->itemlist) : nullptr;
}

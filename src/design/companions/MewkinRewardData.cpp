/*
 * Groups the reward items by groupid, so that one group can hold several items. Initialize must
 * run before groups are looked up.
 */
#include "design/companions/MewkinRewardData.h"

#include "core/master/RowLookUp.h"

DESCRIBE(MewkinRewardData::RewardInfo, FIELD(clearnum), FIELD(groupid));
DESCRIBE(MewkinRewardData::RewardGroupInfo, FIELD(groupid), FIELD(itemid), FIELD(num));
DESCRIBE(MewkinRewardData, FIELD(version), FIELD(rewardlist), FIELD(rewardgroupinfolist));

void MewkinRewardData::Initialize() {
    RewardGroupInfoDict = Data::Master::GroupBy(&RewardGroupInfo::groupid, rewardgroupinfolist);
}

/*
 * Describes the reward table's fields and indexes its groups by id. Initialize has to run after
 * datalist is filled and before a group is looked up.
 */
#include "design/events/MasterQuestRankingRewardGroupData.h"

DESCRIBE(MasterQuestRankingRewardGroupData::ItemData, FIELD(itemid), FIELD(num));
DESCRIBE(MasterQuestRankingRewardGroupData::Data, FIELD(groupid), FIELD(itemlist));
DESCRIBE(MasterQuestRankingRewardGroupData, FIELD(version), FIELD(datalist));

void MasterQuestRankingRewardGroupData::Initialize() {
    DataDict.Clear();
    for (const Shared<Data>& group : datalist) DataDict.TryAdd(group->groupid, group);
}

/*
 * Describes the ranking's rewards and indexes them by id. Initialize must run once datalist is
 * filled, since GetDataFromDict searches only the dictionary.
 */
#include "design/events/MasterQuestRankingRewardData.h"

DESCRIBE(MasterQuestRankingRewardData::Data, FIELD(rankstartid), FIELD(rankendid), FIELD(rewardgroupid));
DESCRIBE(MasterQuestRankingRewardData::RewardData, FIELD(rewardid), FIELD(datalist));
DESCRIBE(MasterQuestRankingRewardData, FIELD(version), FIELD(datalist));

void MasterQuestRankingRewardData::Initialize() {
    DataDict.Clear();
    for (const Shared<RewardData>& reward : datalist) DataDict.TryAdd(reward->rewardid, reward);
}

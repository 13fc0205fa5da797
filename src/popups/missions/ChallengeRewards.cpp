#include "popups/missions/ChallengeRewards.h"

#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "events/MissionManager.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"

namespace {

using Define::ActionLog::GET_SPOT;
using Reward = MissionDatas::RewardData;
using Status = Data::User::MissionSaves::MissionSave::MISSIONSTATUS;

constexpr auto Key = Define::Item::Id::DeilyChallengeKey;

Data::UserData& Save() { return *Data::UserData::Instance(); }
int32_t Stock() { return Save().mItem->GetItemNum(static_cast<int32_t>(Key)); }

bool HasDaily() { return static_cast<bool>(MissionManager::Instance()->DailyMissions()); }
const MissionDatas& Daily() { return *MissionManager::Instance()->DailyMissions(); }
Data::User::MissionSaves::MissionGroupSave& Today() {
    return *Save().mMissions->GetMissionGroupSave(Daily().groupid, true);
}

// Keys that it didn't need are lost with it.
void OpenBox(List<WinEntry>& found) {
    auto& today = Today();
    const int32_t keys = std::exchange(today.mTreasureBoxKeyNum, Daily().treasurebox->needkeynum);
    today.mNeedKeyNum = today.mTreasureBoxKeyNum;
    for (const Shared<Reward>& reward : Daily().treasurebox->rewards) {
        Save().mItem->AddItemWithActionLog(reward->itemid, reward->num, GET_SPOT::DailyChallengeTreasureReward, keys, 0,
                                           false);
        found.Add({.ItemId = reward->itemid, .Num = reward->num});
    }
    ActionLog::Send_challenge_open({.key_num = keys}, false);
}

} // namespace

ChallengeRewards::Keys ChallengeRewards::CountKeys() {
    if (!HasDaily()) return {};
    const auto& today = Today();
    return {std::max(today.mTreasureBoxKeyNum - today.mNeedKeyNum, 0), today.mTreasureBoxKeyNum};
}

Reward ChallengeRewards::RewardOf(const MissionDatas::MissionData& mission) {
    const int32_t id = mission.reward->itemid;
    return ItemHelper::IsUniqueItem(id) && Save().mItem->GetItemNum(id) > 0 ? *mission.insteadreward : *mission.reward;
}

List<WinEntry> ChallengeRewards::Receive(const MissionDatas::MissionData& mission) {
    auto found = List<WinEntry>::Empty();
    const auto progress = Save().mMissions->GetMissionSave(mission.id);
    if (!progress->IsNeedClosed()) return found;
    {
        const Data::UserData::Together together;
        const Reward reward = RewardOf(mission);
        auto& today = Today();
        progress->SetStatus(Status::CLOSE);
        Save().mItem->AddItemWithActionLog(reward.itemid, reward.num, GET_SPOT::DailyChallengeReward, mission.id, 0,
                                           false);
        ActionLog::Send_challenge_reward({.challenge_id = mission.id,
                                          .item_id = reward.itemid,
                                          .get_num = reward.num,
                                          .get_key_num = mission.rewardkeynum,
                                          .start_time = today.DailyStartTime(),
                                          .end_time = today.DailyExpireTime},
                                         false);
        today.mNeedKeyNum -= mission.rewardkeynum;
        if (today.mNeedKeyNum < 1) OpenBox(found);
    }
    ActionLog::SendStack();
    return found;
}

List<WinEntry> ChallengeRewards::UseStock() {
    auto found = List<WinEntry>::Empty();
    if (!HasDaily() || Stock() < 1) return found;
    {
        const Data::UserData::Together together;
        while (Stock() > 0) {
            auto& today = Today();
            const int32_t before = Stock(), used = std::clamp(today.mNeedKeyNum, 1, before);
            Save().mItem->RemoveItem(static_cast<int32_t>(Key), used);
            ActionLog::Send_item_uses({.item_id = static_cast<int32_t>(Key),
                                       .use_num = used,
                                       .num_before = before,
                                       .num_after = Stock(),
                                       .source = Define::ActionLog::USE_SPOT::DailyCharengeKey,
                                       .use_id = DateTimeUtil::NowSeconds()},
                                      false);
            today.mNeedKeyNum -= used;
            if (today.mNeedKeyNum < 1) OpenBox(found);
            if (Stock() >= before) break; // it can't be taken away
        }
    }
    ActionLog::SendStack();
    return found;
}

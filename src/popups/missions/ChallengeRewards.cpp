/*
 * Grants the rewards of daily missions and the contents of the treasure box, and counts its keys.
 * The state is in the save: mTreasureBoxKeyNum is the price of the current box, mNeedKeyNum is
 * what it still lacks, and keys from elsewhere lie in the stock as an item. Receive and UseStock
 * both lower mNeedKeyNum and open the box once it falls below 1. Both change the save inside
 * SaveSnapshot::Try and send the stacked logs only if that succeeds.
 */
#include "popups/missions/ChallengeRewards.h"

#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "design/events/EventPopularityVoteData.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/StageDatas.h"
#include "events/MissionManager.h"
#include "events/ScheduleManager.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/events/PopularityVoteEventSave.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "session/StageContext.h"

namespace {

using Define::ActionLog::GET_SPOT;
using Reward = MissionDatas::RewardData;
using Status = Data::User::MissionSaves::MissionSave::MISSIONSTATUS;

constexpr auto Key = Define::Item::Id::DeilyChallengeKey;

Data::UserData& Save() { return *Data::UserData::Instance(); }
int32_t Stock() { return Save().mItem->GetItemNum(static_cast<int32_t>(Key)); }

// Daily() and Today() dereference the missions unchecked, so they need this to be true.
bool HasDaily() { return static_cast<bool>(MissionManager::Instance()->DailyMissions()); }
const MissionDatas& Daily() { return *MissionManager::Instance()->DailyMissions(); }
Data::User::MissionSaves::MissionGroupSave& Today() {
    return *Save().mMissions->GetMissionGroupSave(Daily().groupid, true);
}

// Opens the box and returns its contents. Surplus keys are lost.
List<WinEntry> OpenBox() {
    auto found = List<WinEntry>::Empty();
    auto& today = Today();
    // Sets the price of the next box and keeps the old one for the logs. If 2 keys were missing
    // and a mission gave 3, mNeedKeyNum is -1 here, and the next box still starts at its full
    // price.
    const int32_t keys = std::exchange(today.mTreasureBoxKeyNum, Daily().treasurebox->needkeynum);
    today.mNeedKeyNum = today.mTreasureBoxKeyNum;
    const auto give = [&](int32_t item, int32_t num) {
        Save().mItem->AddItemWithActionLog(item, num, GET_SPOT::DailyChallengeTreasureReward, keys, 0, false);
        found.Add({.ItemId = item, .Num = num});
    };
    for (const Shared<Reward>& reward : Daily().treasurebox->rewards) give(reward->itemid, reward->num);
    ActionLog::Send_challenge_open({.key_num = keys}, false);
    if (const WinEntry tickets = ChallengeRewards::VoteTickets(); tickets.Num > 0) {
        give(tickets.ItemId, tickets.Num);
        // VoteTickets compares this total with the maximum, so it must grow with each gift.
        // Tickets above 0 also mean that the manager and the save exist.
        ScheduleManager::Instance()->mCurrentSave_PopularityVote()->TotalGetCount += tickets.Num;
    }
    return found;
}

} // namespace

ChallengeRewards::Keys ChallengeRewards::CountKeys() {
    if (!HasDaily()) return {};
    const auto& today = Today();
    // Price minus missing keys, plus the stock. With a price of 10, 4 keys missing and 3 in stock,
    // this gives 9 of 10. A larger stock can lift the first number above the second.
    return {today.mTreasureBoxKeyNum + Stock() - today.mNeedKeyNum, today.mTreasureBoxKeyNum};
}

WinEntry ChallengeRewards::VoteTickets() {
    const Ref<ScheduleManager> schedules = ScheduleManager::IsExist() ? ScheduleManager::Instance() : nullptr;
    const auto save = schedules ? schedules->mCurrentSave_PopularityVote() : nullptr;
    const auto vote = schedules ? schedules->mCurrentSchedule_PopularityVoteData : nullptr;
    if (!save || !vote || !save->IsPlayEnable()) return {};
    const int32_t num = vote->GetDailyMissionReward();
    // Tickets come in full or not at all. With a maximum of 10 and 3 per box, a total of 7 still
    // allows them, while a total of 8 doesn't.
    const bool isEnough = vote->GetDailyMissionRewardMax() < num + save->TotalGetCount;
    return num > 0 && !isEnough ? WinEntry{.ItemId = vote->BaseData->VoteItemID, .Num = num} : WinEntry{};
}

Reward ChallengeRewards::RewardOf(const MissionDatas::MissionData& mission) {
    const int32_t id = mission.reward->itemid;
    // The substitute is dereferenced only if it is needed, so other missions can do without one.
    return ItemHelper::IsUniqueItem(id) && Save().mItem->GetItemNum(id) > 0 ? *mission.insteadreward : *mission.reward;
}

std::optional<ChallengeRewards::Receipt> ChallengeRewards::Receive(const MissionDatas::MissionData& mission) {
    const auto progress = Save().mMissions->GetMissionSave(mission.id);
    Receipt receipt{.Keys = CountKeys()};
    // A mission that isn't due is no failure: the receipt has the current keys and an empty box.
    if (!progress->IsNeedClosed()) return receipt;
    const auto grant = [&] {
        // Must come before the item is added. Otherwise a unique item would already count as
        // owned, and the player would be given the substitute as well as the log of it.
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
        receipt.Keys = CountKeys();
        if (today.mNeedKeyNum < 1) receipt.Box = OpenBox();
    };
    if (!Data::SaveSnapshot::Try("The reward of a mission", grant)) return {};
    ActionLog::SendStack();
    return receipt;
}

List<WinEntry> ChallengeRewards::UseStock() {
    auto found = List<WinEntry>::Empty();
    if (!HasDaily() || Stock() < 1) return found;
    const auto use = [&] {
        auto& today = Today();
        const Shared<Stage> stage = GetStageContext().mStage;
        // Takes no more than the box lacks and no more than there is. With 4 missing and 6 in
        // stock, 4 are used and 2 stay; with 3 in stock, all 3 are used and the box stays shut.
        // The check for an empty stock above keeps the bounds of clamp in order.
        const int32_t before = Stock(), used = std::clamp(today.mNeedKeyNum, 1, before);
        Save().mItem->RemoveItem(static_cast<int32_t>(Key), used);
        ActionLog::Send_item_uses({.item_id = static_cast<int32_t>(Key),
                                   .use_num = used,
                                   .num_before = before,
                                   .num_after = Stock(),
                                   .source = Define::ActionLog::USE_SPOT::DailyCharengeKey,
                                   .source_id1 = stage ? stage->stageid : 0,
                                   .use_id = DateTimeUtil::NowSeconds()},
                                  false);
        // Leaving here keeps mNeedKeyNum as it was, so the box never gets keys that are still in
        // the stock.
        if (Stock() >= before) return; // the keys couldn't be removed
        today.mNeedKeyNum -= used;
        if (today.mNeedKeyNum < 1) found = OpenBox();
    };
    if (!Data::SaveSnapshot::Try("The treasure box", use)) return found;
    ActionLog::SendStack();
    return found;
}

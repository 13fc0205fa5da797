/*
 * Builds the records for items that the player gets, uses or runs out of, and the list of active
 * unlimited items that goes into them. A gain or use is completed with the last stage from the
 * save, and then its item id picks the name under which it is sent. Rewards with several items are
 * first collected in a shared list, so they have to be added before SendGetItemInfos is called.
 * Building a record reads the user's save, which must be loaded by then.
 */
#include "analytics/ItemLogs.h"

#include "analytics/ActionLogManager.h"
#include "analytics/Parameter.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/values/Static.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/puzzle/RirePower.h"

namespace ActionLog {
namespace {

using Define::Item::BoosterId;
using Define::Item::Id;

// Gains that wait for SendGetItemInfos, in the order in which they were added. They are held in
// memory, so they don't outlast the game's process.
Static<List<ItemGetLog>> s_GetItemInfoList;

// Neither this nor TheQueue checks its pointers, so the save and these parts of it have to exist.
Data::User::Item& TheItems() { return *Data::UserData::Instance()->mItem; }
Data::User::ActiionLogSaves& TheQueue() { return *Data::UserData::Instance()->mActionLogSaves; }

template <class Record>
void SetLastStage(Record& record) {
    // These describe the last stage that the save has stored, which needn't be one that is being
    // played.
    record.stage_type = TheQueue().mLastStageType;
    record.ev_id = TheQueue().mLastEventID;
    record.stage_id = TheQueue().GetLastStageID();
}

// The names of the records for getting and using an item. Unlimited lives and boosters have records of their own.
struct KindPair {
    const char *Get, *Use;
};
KindPair KindsOf(int32_t item) {
    // Boosters are a range of ids, so they are tested before the single ids.
    if (ItemHelper::IsWithin(item, Id::PaidBoosterMissile, Id::FreeBooster_Max))
        return {"item_get_booster", "item_use_booster"};
    // An id without an enumerator is still a valid value of Id, whose underlying type is fixed. It
    // ends in the default case and is recorded as "other".
    switch (static_cast<Id>(item)) {
        case Id::PaidJewel:
        case Id::FreeJewel: return {"item_get_gem", "item_use_gem"};
        case Id::Life: return {"item_get_heart", "item_use_heart"};
        case Id::Acorn: return {"item_get_acorn", "item_use_acorn"};
        default: return {"item_get_other", "item_use_other"};
    }
}

// Sends a record under the name of another kind. This needs both kinds to have the same fields, as
// the five item_get records of GAIN and the five item_use records of USE do.
template <class Record>
void SendAs(const char* kind, const Record& record, bool sendsNow) {
    RecordView view = View(record);
    view.Kind = kind;
    SendLog(view, sendsNow);
}

// Creates a record with the fields that are common to all received items.
template <class Record>
Record Describe(const ItemGetLog& gain) {
    Record record;
    record.source = gain.Source;
    record.source_id1 = gain.SourceId1;
    record.source_id2 = gain.SourceId2;
    SetLastStage(record);
    // These checks are made at compile time, so record types without a field can use this
    // function, too. item_get_mewkin, for example, has no get_id or item_id and skips both.
    if constexpr (requires { record.get_id; }) record.get_id = gain.GetId;
    if constexpr (requires { record.item_id; }) record.item_id = gain.ItemId;
    // Without HasPlayId the field keeps its default, so the item isn't assigned to a play.
    if constexpr (requires { record.play_id; })
        if (gain.HasPlayId) record.play_id = ActionLogManager::Instance()->playid;
    return record;
}

// `left` already includes the gain, so the time before is calculated backwards. With 900 seconds
// gained and 1500 left, it was 600 before and is 1500 after.
template <class Record>
Record DescribeTime(const ItemGetLog& gain, int64_t seconds, int64_t left) {
    auto record = Describe<Record>(gain);
    record.time = seconds;
    record.time_total_before = left - seconds;
    record.time_total_after = left;
    return record;
}

} // namespace

// Call this after the item has been added to the save: the remaining unlimited time and the number
// of lives are read from there, not from `gain`.
void Send_item_gets(const ItemGetLog& gain) {
    const Data::User::Item& items = TheItems();
    const int32_t id = gain.ItemId;
    if (ItemHelper::IsInfinityHeart(id)) {
        Send_item_get_infiniteheart(
            DescribeTime<ActionLog_item_get_infiniteheart>(gain, items.GetInfinityLifeTime(id, gain.Num),
                                                           items.GetInfinityLifeRemineSec()),
            gain.IsSentAtOnce);
    } else if (ItemHelper::IsInfinityItem(id)) {
        auto record = DescribeTime<ActionLog_item_get_infinitebooster>(gain, items.GetInfinityBoosterTime(id, gain.Num),
                                                                       items.GetInfinityBoosterRemineSec(id));
        record.booster_type = ItemHelper::ItemIdToBoosterId(static_cast<Id>(id));
        Send_item_get_infinitebooster(record, gain.IsSentAtOnce);
    } else {
        // Lives may have been refilled meanwhile, so the numbers in `gain` may be outdated.
        const bool isLife = id == static_cast<int32_t>(Id::Life);
        // The record for "other" items serves all five plain kinds, and KindsOf supplies the name
        // at the end.
        auto record = Describe<ActionLog_item_get_other>(gain);
        record.get_num = gain.Num;
        // For lives, the current count is taken as the number after the gain. With 5 lives now and
        // 2 received, the record says 3 before and 5 after.
        record.num_before = isLife ? items.LifeCount() - gain.Num : gain.NumBefore;
        record.num_after = isLife ? items.LifeCount() : gain.NumAfter;
        record.infinite_seg = CreateParameterInfiniteSeg();
        SendAs(KindsOf(id).Get, record, gain.IsSentAtOnce);
    }
}

// `use` is a copy, so completing it leaves the caller's record unchanged. play_id isn't filled in
// here, so a caller that wants it has to set it.
void Send_item_uses(ActionLog_item_use_other use, bool sendsNow) {
    const auto id = static_cast<int32_t>(use.item_id.Value);
    if (ItemHelper::IsInfinityItem(id)) return;
    use.infinite_seg = CreateParameterInfiniteSeg();
    SetLastStage(use);
    SendAs(KindsOf(id).Use, use, sendsNow);
}

void AddGetItemInfo(const ItemGetLog& gain) {
    // Drops empty and negative amounts, so they never become records.
    if (gain.Num > 0) s_GetItemInfoList.Add(gain);
}

void SendGetItemInfos() {
    // The list is emptied before the loop. An item that is added during the sending waits for the
    // next call and can't disturb the iteration. The cast gives std::exchange the list itself to
    // assign to.
    for (ItemGetLog gain : std::exchange(static_cast<List<ItemGetLog>&>(s_GetItemInfoList), {})) {
        // Send_item_gets takes its timing from this flag, so clearing it queues those records like
        // the two other kinds here.
        gain.IsSentAtOnce = false;
        if (ItemHelper::IsMewkin(gain.ItemId)) {
            auto record = Describe<ActionLog_item_get_mewkin>(gain);
            // Companions are numbered from the first id of their range: ShopMewkin + 7 is sent as
            // 7. Creatures below work the same way.
            record.mewkin_id = gain.ItemId - static_cast<int32_t>(Id::ShopMewkin);
            record.num_total = gain.NumAfter;
            Send_item_get_mewkin(record, false);
        } else if (ItemHelper::IsEnvironmentBiology(gain.ItemId)) {
            auto record = Describe<ActionLog_item_get_organism>(gain);
            record.organism_id = gain.ItemId - static_cast<int32_t>(Id::ShopEnvironmentBiology);
            record.num_total = gain.NumAfter;
            Send_item_get_organism(record, false);
        } else {
            Send_item_gets(gain);
        }
    }
}

void Send_item_end_infinitebooster(Id item) {
    const auto plays = TheQueue().GetInfinitePlayLog(item);
    // Without stored counters there is nothing to report or reset.
    if (!plays) return;
    const auto id = static_cast<int32_t>(item);
    // Keeps lose_cnt from becoming negative if more wins than plays were counted. 5 plays and 3
    // wins give 2 losses; 3 plays and 5 wins are sent as 5 plays without a loss.
    const int32_t played = std::max(plays->PlayCount, plays->WinCount);
    ActionLog_item_end_infinitebooster record{.time = TheItems().GetInfinityBoosterEffectTime(id),
                                              // The booster's item id, unlike in the record of getting it.
                                              .booster_type = id,
                                              .play_cnt = played,
                                              .win_cnt = plays->WinCount,
                                              .lose_cnt = played - plays->WinCount,
                                              .finish_type = TheItems().GetInfiniteBoosterEndType(id)};
    SetLastStage(record);
    SendLog(View(record), true);
    // Must follow the building of the record, which uses these counters. Saving afterwards keeps
    // the same plays from being reported again after a restart.
    TheQueue().ResetInfinitePlayLog(item);
    Data::UserData::Instance()->SaveActionLogs();
}

void Stack_power_up() {
    if (!GetTables().RirePowerMasterData) return;
    const Data::User::RirePower& power = *Data::UserData::Instance()->RirePower;
    // Sends one record for each source that has gained something. GetNum decides that, while
    // GetPoint is the amount sent. power_num and rank describe the total, so they are the same in
    // each record. get_route starts at one: source 0 is sent as 1.
    for (const auto& [source, points] : power.RirePowerPointDic)
        if (points->GetNum > 0)
            Send_power_up({.get_num = points->GetPoint,
                           .power_num = power.TotalCurrentPoint(),
                           .get_route = static_cast<int32_t>(source) + 1,
                           .rank = power.CurrentRank()},
                          false);
}

// power_num and rank are read at the time of the call, so points that should count have to be
// added before.
void Stack_power_skill(int32_t skill_id) {
    const Data::User::RirePower& power = *Data::UserData::Instance()->RirePower;
    Send_power_skill({.skill_id = skill_id, .power_num = power.TotalCurrentPoint(), .rank = power.CurrentRank()});
}

Text CreateParameterInfiniteSeg() {
    // One item id of each booster stands for it in the questions to the save below.
    static constexpr std::pair<const char*, Id> Boosters[] = {
        {"booster_rocketbomb", Id::BoosterMissilexBombInfiniteLife_15},
        {"booster_horn", Id::BoosterRainbowInfiniteLife_15},
        {"booster_boom", Id::BoosterBoomerangInfiniteLife_15},
    };
    const Data::User::Item& items = TheItems();
    Parameter running("infinity_type");
    // An unlimited item is listed if it is enabled or if its state is still set. If just the lives
    // are, the result is [{"infinity_type":"heart","value":1}]; if nothing is, it is [].
    if (items.IsInfinityLifeEnable() || items.mIsInfinityLifeState) running.Add("heart", 1);
    for (const auto& [name, item] : Boosters) {
        const auto id = static_cast<int32_t>(item);
        if (items.IsInfinityBoosterEnable(id) || items.IsInfinityBoosterState(id)) running.Add(name, 1);
    }
    return running.ToJson();
}

} // namespace ActionLog

/*
 * Turns a player's answer to a continue offer into analytics records. The short form of Send
 * reports the answer alone, while the long form also sorts the rewards at stake into separate
 * fields: ranking points, the win bonus with its boosters, two kinds of ids, and the rest as
 * items. Both take the stage type, event and stage id from the saved action log state and the play
 * id from ActionLogManager, so these must still describe the stage in question. Lists are sent as
 * JSON text that is put together here by hand.
 */
#include "popups/puzzle/ContinueLogs.h"

#include "analytics/ActionLogManager.h"
#include "analytics/PuzzleLogs.h"
#include "core/define/Item.h"
#include "design/events/EventPowerUpData.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleUtil.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

namespace {

using Define::Item::Id;
using Define::Item::ItemDispType;

// Returns a JSON array, or an absent text for an empty list.
Text ToList(const List<Text>& entries) { return entries.IsEmpty() ? Text() : "[" + Join(entries, ",") + "]"; }

// Doubled braces stand for literal ones, so item 5 with num 2 becomes {"item_type":5,"value":2}.
Text Describe(int32_t item, int32_t num) { return Format(R"({{"item_type":{0},"value":{1}}})", item, num); }

// Returns the boosters of a power-up level as JSON.
Text DescribePowerUp(int32_t level) {
    // A booster that isn't in this table adds no entry to the log.
    constexpr struct {
        Id Item;
        const char* Name;
    } Names[] = {{Id::Immediately_Homing, "boom"},
                 {Id::Immediately_Missile, "rocket"},
                 {Id::Immediately_Bomb, "bomb"},
                 {Id::Immediately_MillorBall, "horn"}};
    List<Text> entries = List<Text>::Empty();
    const auto event = ScheduleManager::Instance()->mCurrentSchedule_PowerUpData;
    const auto info = event ? event->GetLevelInfo(level) : nullptr;
    if (info)
        for (const int32_t booster : info->boosters)
            for (const auto& name : Names)
                if (static_cast<int32_t>(name.Item) == booster)
                    entries.Add(Format(R"({{"sp_type":"{0}","value":{1}}})", name.Name, 1));
    // Without a current event or level data this gives "[]", whereas ToList gives an absent text
    // for an empty list.
    return "[" + Join(entries, ",") + "]";
}

} // namespace

void ContinueLogs::Send(const Answer& answer, int64_t seconds) {
    const Data::User::ActiionLogSaves& last = *Data::UserData::Instance()->mActionLogSaves;
    ActionLog::Send_continue_base_dialog({.time = seconds,
                                          .continue_seg = answer.IsContinued,
                                          .stage_type = last.mLastStageType,
                                          .continue_cnt = answer.Continues,
                                          .ev_id = last.mLastEventID,
                                          .stage_id = last.GetLastStageID(),
                                          .play_id = ActionLogManager::Instance()->playid});
}

void ContinueLogs::Send(const Answer& answer, int64_t seconds, int32_t price, const List<LostReward>& lost) {
    const Data::User::ActiionLogSaves& last = *Data::UserData::Instance()->mActionLogSaves;
    // The bool adds 1 for a purchase: after two earlier ones, accepting gives 3 and refusing gives
    // 2.
    const int32_t continues = answer.Continues + answer.IsContinued;
    // Both ids stay -1 unless a lost reward below sets them.
    ActionLog::ActionLog_continue_dialog log{.mewkin_id = -1,
                                             .organism_id = -1,
                                             .continue_seg = answer.IsContinued,
                                             .spend_ccy = price,
                                             .stage_type = last.mLastStageType,
                                             .continue_cnt = continues,
                                             .ev_id = last.mLastEventID,
                                             .stage_id = last.GetLastStageID(),
                                             .move_add = PuzzleUtil::GetContinuePlusNum(continues + 1),
                                             .play_id = ActionLogManager::Instance()->playid,
                                             .time = seconds};
    List<Text> items = List<Text>::Empty(), points = items;
    for (const LostReward& reward : lost) {
        const int32_t id = reward.ItemId;
        // The reason is looked at before the item id, since several kinds of points share the
        // MasterCup id (see LostRewards.cpp).
        switch (reward.Why) {
            case ItemDispType::SPRankingPoint:
            case ItemDispType::MasterRankingPoint:
                points.Add(Format(R"({{"point_type":"{0}","value":{1}}})", EnumName(reward.Why), reward.Num));
                break;
            case ItemDispType::PowerUpBonus:
                // Num holds a power-up level here, not an amount, so the boosters are looked up by
                // it.
                log.continuous_win_bonus = reward.Num;
                log.sp_add = DescribePowerUp(reward.Num);
                break;
            case ItemDispType::EatingContestPoint: // there is no item for these points
                items.Add(Describe(0, reward.Num));
                break;
            default:
                // Takes off the base that Prize in LostRewards.cpp has added, so ShopMewkin + 7 is
                // logged as 7. A second reward of the same kind would replace the first.
                if (ItemHelper::IsMewkin(id)) log.mewkin_id = id - static_cast<int32_t>(Id::ShopMewkin);
                else if (ItemHelper::IsEnvironmentBiology(id))
                    log.organism_id = id - static_cast<int32_t>(Id::ShopEnvironmentBiology);
                else items.Add(Describe(id, reward.Num));
        }
    }
    // With nothing to list, these fields are absent instead of holding "[]".
    log.item_id = ToList(items);
    log.point_id = ToList(points);
    ActionLog::Send_continue_dialog(log);
}

#pragma once

#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/IEventSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

// The analytics records of pickaxes and the attic's buttons, which have the same fields. Both are stored as items: the
// city's stages give them, and a new event may start with some.
namespace EventPoints {

template <class Record>
Record Describe(const Data::User::IEventSave& save, Define::Item::Id item, int32_t num, int32_t total) {
    const Data::UserData& data = *Data::UserData::Instance();
    return {.play_id = ActionLogManager::Instance()->playid,
            .stage_id = data.mActionLogSaves->GetLastStageID(),
            .stage_type = data.mActionLogSaves->mLastStageType,
            .ev_id = save.GetActionLogEventID(),
            .e_level = data.mPlayer->GetMaterQuestCurrentID(),
            .type = Define::ActionLog::EventTokenGetSpot::PuzzleClear,
            .get_num = num,
            .point_num = data.mItem->GetItemNum(item),
            .point_num_total = total};
}

// Returns the event's record of what the player starts with. Also sends the record of the item.
template <class Record>
Record DescribeStart(const Data::User::IEventSave& save, Define::Item::Id item) {
    const int32_t num = Data::UserData::Instance()->mItem->GetItemNum(item);
    ActionLog::Send_item_gets({.ItemId = static_cast<int32_t>(item),
                               .Num = num,
                               .NumAfter = num,
                               .Source = Define::ActionLog::GET_SPOT::EventReward,
                               .GetId = DateTimeUtil::NowSeconds(),
                               .SourceId1 = save.GetActionLogEventID()});
    Record record = Describe<Record>(save, item, num, num);
    record.play_id = "";
    record.type = Define::ActionLog::EventTokenGetSpot::Present;
    return record;
}

} // namespace EventPoints

/*
 * Adds rewards to the player's items and files an analytics entry for each gain. Give does both,
 * while Note only files the entry, for gains that the caller has already stored elsewhere.
 */
#include "puzzle/results/Gains.h"

#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/ItemGetLog.h"
#include "design/puzzle/StageDatas.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

int32_t Gains::StageId() {
    const Shared<Stage> stage = GetStageContext().mStage;
    return stage ? stage->stageid : 0;
}

void Gains::Give(int32_t itemid, int32_t num, GET_SPOT source, int64_t sourceId, bool isPlaying, int64_t sourceId2) {
    // Callers may pass an amount of 0 or less, which neither changes the items nor leaves an
    // entry.
    if (num < 1) return;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // One time serves both the item and the entry, so that the two match.
    const int64_t now = DateTimeUtil::NowSeconds();
    // Must be read before AddItem. The number afterwards is read back and not calculated, so the
    // entry shows what the save really holds.
    const int32_t before = items.GetItemNum(itemid);
    items.AddItem(itemid, num, now);
    ActionLog::AddGetItemInfo({.ItemId = itemid,
                               .Num = num,
                               .NumBefore = before,
                               .NumAfter = items.GetItemNum(itemid),
                               .Source = source,
                               .GetId = now,
                               .SourceId1 = sourceId,
                               .SourceId2 = sourceId2,
                               .HasPlayId = isPlaying});
}

void Gains::Give(Define::Item::Id itemid, int32_t num) { Give(static_cast<int32_t>(itemid), num); }

void Gains::Note(int32_t itemid, int32_t owned) {
    ActionLog::AddGetItemInfo({.ItemId = itemid,
                               .Num = 1,
                               .NumAfter = owned,
                               .Source = GET_SPOT::StageClear,
                               .GetId = DateTimeUtil::NowSeconds(),
                               .SourceId1 = StageId(),
                               .HasPlayId = true});
}

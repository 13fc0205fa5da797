/*
 * Ends unlimited lives and boosters whose time is up, and counts the stages played and won while
 * they run. Each item has a stored state and a separate test of whether it's still enabled; a set
 * state on an item no longer enabled means that its end hasn't been handled yet. The End functions
 * handle it once, sending the log before they clear the data it's based on.
 */
#include "puzzle/stage/EndlessItems.h"

#include "analytics/ItemLogs.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

namespace EndlessItems {

using Define::Item::Id;

// Returns true only on the call that handles the end. Clearing the state makes later calls return
// false.
bool EndLives() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    Data::User::Item& items = *data->mItem;
    if (!items.mIsInfinityLifeState || items.IsInfinityLifeEnable()) return false;
    Data::User::ActiionLogSaves& logs = *data->mActionLogSaves;
    if (const auto plays = logs.GetInfinitePlayLog(Id::infiniteLife_15)) {
        // Taking the larger count keeps the losses from going negative: 3 plays and 4 wins are
        // sent as 4 plays and 0 losses, while 5 and 3 give 2 losses.
        const int32_t played = std::max(plays->PlayCount, plays->WinCount);
        ActionLog::Send_item_end_infiniteheart({.time = items.GetInfinityHeartEffectTime(),
                                                .play_cnt = played,
                                                .win_cnt = plays->WinCount,
                                                .lose_cnt = played - plays->WinCount,
                                                .finish_type = items.GetInfinityHeartEndType(),
                                                .stage_type = logs.mLastStageType,
                                                .ev_id = logs.mLastEventID,
                                                .stage_id = logs.GetLastStageID()});
        logs.ResetInfinitePlayLog(Id::infiniteLife_15);
        data->SaveActionLogs();
    }
    // Done even when there was no play log. It has to follow the log entry, which reads the effect
    // time.
    items.mIsInfinityLifeState = false;
    items.ClearInfinityLifeTime();
    return true;
}

// Works like EndLives for a single booster, but its log entry carries no play counts.
bool EndBooster(Id item) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const auto id = static_cast<int32_t>(item);
    if (!items.IsInfinityBoosterState(id) || items.IsInfinityBoosterEnable(id)) return false;
    ActionLog::Send_item_end_infinitebooster(item);
    items.SetInfinityBoosterState(id, false);
    items.ClearInfinityBoosterTime(id);
    return true;
}

namespace {

// count selects which counter to raise. Stages of type None and Repel aren't counted.
void Count(void (Data::User::ActiionLogSaves::*count)(Id item)) {
    using Define::Stage::StageType;
    const StageType type = GetStageContext().mStageType;
    if (type == StageType::None || type == StageType::Repel) return;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const Data::User::Item& items = *data->mItem;
    for (const Id item : Define::Item::InfiniteItemIdTbl) {
        const auto id = static_cast<int32_t>(item);
        // Either sign is enough, so an item that runs out during a stage still counts for it, as
        // long as its end hasn't been handled. Calling EndLives or EndBooster before CountWin
        // would lose that win.
        const bool isRunning = item == Id::infiniteLife_15
                                   ? items.mIsInfinityLifeState || items.IsInfinityLifeEnable()
                                   : items.IsInfinityBoosterState(id) || items.IsInfinityBoosterEnable(id);
        if (isRunning) ((*data->mActionLogSaves).*count)(item);
    }
}

} // namespace

void CountPlay() { Count(&Data::User::ActiionLogSaves::AddInfinitePlayLogPlayCount); }
void CountWin() { Count(&Data::User::ActiionLogSaves::AddInfinitePlayLogWinCount); }

} // namespace EndlessItems

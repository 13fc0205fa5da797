/*
 * Works out which levels of a season pass are reached, which presents are open on the free and
 * ticket tracks, and hands them out. The design supplies costs and rewards, and the save holds
 * points, level and taken marks. TakeTokens turns tokens from the inventory into points but leaves
 * the level alone; Reach then derives the level from the points, and IsOpen compares against that
 * stored level. So after new points, Reach has to run before TakeAll can find the presents of the
 * new levels.
 */
#include "events/seasonpass/PassLevels.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/puzzle/StageDatas.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

namespace {

Data::UserData& Saved() { return *Data::UserData::Instance(); }

} // namespace

int32_t PassLevels::Last() const { return m_Design->SeasonPassRewardDataList.Count() - 1; }

// Adds up the cost of each level until the sum exceeds the points. With costs of 10, 20 and 30, 29
// points give level 0, 30 give level 1, and 60 or more stop at level 2, the last.
int32_t PassLevels::LevelAt(int32_t points) const {
    int32_t level = -1;
    for (int32_t total = 0; level < Last(); ++level) {
        total += m_Design->GetNeedToken(level + 1);
        if (total > points) break;
    }
    return level;
}

bool PassLevels::IsTaken(int32_t level, Track track) const {
    return (track == Track::Free ? m_Save->FreeRewardReceiveDataList : m_Save->TicketRewardReceiveDataList).Get(level);
}

// A level without items is never open, so it can't be marked as taken through Take. The level must
// be a valid index, as Items looks up its row directly.
bool PassLevels::IsOpen(int32_t level, Track track) const {
    return level <= m_Save->CurrentSeasonPassLevel && (track == Track::Free || m_Save->IsPurchasedTicket) &&
           !IsTaken(level, track) && !Items({level, track}).IsEmpty();
}

bool PassLevels::IsBest(int32_t level, Track track) const {
    const auto& row = *m_Design->SeasonPassRewardDataList[level];
    return (track == Track::Free ? row.IsFreeHighest : row.IsTicketHighest) > 0;
}

List<EventItems::Prize> PassLevels::Items(const Present& present) const {
    const auto& row = *m_Design->SeasonPassRewardDataList[present.Level];
    const int32_t id = present.Of == Track::Free ? row.FreeRewardTableId : row.TicketRewardTableId;
    const auto* table =
        m_Design->SeasonPassRewardTableDataList.Find([=](const auto& each) { return each->TableID == id; });
    // An id without a table means that the level has no present on this track; callers test for
    // the empty list.
    return table ? EventItems::Of((*table)->EventSeasonPassItemDataList) : List<EventItems::Prize>();
}

bool PassLevels::IsSwapped(int32_t level, Track track) const {
    const List<EventItems::Prize> items = Items({level, track});
    // Compares the first item alone, as Look shows no other.
    return !items.IsEmpty() && Look(level, track).ItemId != items.First().Id;
}

WinEntry PassLevels::Look(int32_t level, Track track) const {
    const List<EventItems::Prize> items = Items({level, track});
    return items.IsEmpty() ? WinEntry() : EventItems::Look(items.First(), IsTaken(level, track));
}

PassLevels::Owed PassLevels::OwedForTicket() const { return OwedUpTo(m_Save->CurrentSeasonPassLevel); }
List<WinEntry> PassLevels::AllForTicket() const { return OwedUpTo(Last()).Items; }

// Leaves out presents already taken, but doesn't ask whether the ticket is bought, so the offer
// can be shown beforehand. A level of -1 gives nothing. Presents counts levels with items, while
// Items merges their contents, so the two numbers can differ.
PassLevels::Owed PassLevels::OwedUpTo(int32_t last) const {
    Owed owed;
    for (int32_t level = 0; level <= last; ++level) {
        const List<EventItems::Prize> items =
            IsTaken(level, Track::Ticket) ? List<EventItems::Prize>() : Items({level, Track::Ticket});
        owed.Presents += !items.IsEmpty();
        for (const EventItems::Prize& prize : items)
            for (const WinEntry& item : EventItems::Expect(prize)) EventItems::Merge(owed.Items, item);
    }
    return owed;
}

List<WinEntry> PassLevels::TakeAll() {
    List<Present> open;
    for (int32_t level = 0; level <= Last(); ++level)
        for (const Track track : {Track::Free, Track::Ticket})
            if (IsOpen(level, track)) open.Add({level, track});
    return Take(open);
}

List<WinEntry> PassLevels::Take(const List<Present>& presents) {
    const Data::UserData::Together together;
    List<WinEntry> taken;
    for (const Present& present : presents) {
        // Checked again for each present, because an earlier entry may have changed the save: a
        // duplicate in the list is skipped here once the first has been marked.
        if (!IsOpen(present.Level, present.Of)) continue;
        const List<EventItems::Prize> items = Items(present);
        present.Of == Track::Free ? m_Save->AddFreeRewardReceiveData(present.Level)
                                  : m_Save->AddTicketRewardReceiveData(present.Level);
        const int32_t event = m_Save->GetActionLogEventID();
        // Captures this round's present and event by reference, so it may be used during the Give
        // call below but not kept for later.
        const auto tell = [&](const WinEntry& item) {
            ActionLog::Send_receive_reward_season({.item_id = item.ItemId,
                                                   .get_num = item.Num,
                                                   .stage_index = m_Save->CurrentStageDispID,
                                                   .e_level = Saved().mPlayer->GetMaterQuestCurrentID(),
                                                   .stage_type = Saved().mActionLogSaves->mLastStageType,
                                                   .ev_id = event,
                                                   .pass_level = present.Level,
                                                   .pass_seg = present.Of},
                                                  false);
        };
        for (const WinEntry& item :
             EventItems::Give(items, Define::ActionLog::GET_SPOT::SeasonPassReward, event, 0, tell))
            EventItems::Merge(taken, item);
    }
    // Runs once after the loop, when all the presents have been marked and given.
    EventItems::Keep();
    return taken;
}

void PassLevels::TakeTokens(Define::Item::Id token) {
    Data::User::Item& items = *Saved().mItem;
    // The whole stock is converted, which is why the log below reports num before and 0 after.
    // With no tokens, nothing is logged or saved.
    const int32_t num = items.GetItemNum(token);
    if (num < 1) return;
    const Data::UserData::Together together;
    // Read before the addition, since the log needs the new total as before + num: 120 points and
    // 30 tokens give 150.
    const int32_t before = m_Save->CurrentSeasonPassPointTotal;
    m_Save->CurrentSeasonPassPointTotal += num;
    items.AddItem(token, -num, DateTimeUtil::NowSeconds());
    const Shared<Stage> stage = GetStageContext().mStage;
    ActionLog::Send_item_uses({.item_id = token,
                               .use_num = num,
                               .num_before = num,
                               .num_after = 0,
                               .source_id1 = stage ? stage->stageid : 0,
                               .use_id = DateTimeUtil::NowSeconds(),
                               .play_id = ActionLogManager::Instance()->playid},
                              false);
    // The level is computed from the new total, as the one in the save stays old until Reach.
    ActionLog::Send_event_point_season({.play_id = "",
                                        .stage_id = "",
                                        .stage_index = m_Save->CurrentStageDispID,
                                        .e_level = Saved().mPlayer->GetMaterQuestCurrentID(),
                                        .stage_type = Saved().mActionLogSaves->mLastStageType,
                                        .ev_id = m_Save->GetActionLogEventID(),
                                        .type = Define::ActionLog::EventTokenGetSpot::FromInventory,
                                        .get_num = num,
                                        .point_num = before + num,
                                        .pass_level = m_Design->GetLv(before + num)});
    // Points and tokens are in separate parts of the save, and both have changed. Saving just one
    // could lose the points or let the same tokens count twice.
    Saved().SaveEventData();
    Saved().SaveItemData();
}

void PassLevels::Reach() {
    m_Save->BeforeSeasonPassPoint = m_Save->CurrentSeasonPassPointTotal;
    // Has to come before IsCompleted, which compares the new level with the last.
    m_Save->CurrentSeasonPassLevel = LevelAt(m_Save->CurrentSeasonPassPointTotal);
    m_Save->IsCompleted = m_Save->CurrentSeasonPassLevel == Last();
    Saved().SaveEventData();
}

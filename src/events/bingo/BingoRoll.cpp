/*
 * Spends tickets on sheets of nine spaces and records each step for a later replay. Play runs
 * Open, Pay and Tell in this order: Open turns tickets into opened spaces and completed lines, Pay
 * compares the raised line count with the goals, and Tell reports the result. The save is changed
 * along the way and ends in the final state, while the returned roll keeps the steps that led
 * there. TakeTickets is separate: it moves tickets from the inventory into the save and has to run
 * before Play for them to count.
 */
#include "events/bingo/BingoRoll.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "design/events/EventBingoData.h"
#include "design/puzzle/StageDatas.h"
#include "events/frame/EventItems.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

using Data::User::EventBingoSave;
using Define::ActionLog::GET_SPOT;
using Define::Event::BingoSheet;

namespace {

using enum Define::Event::SpaceID;
using SpaceID = BingoRoll::SpaceID;
using BingoID = BingoRoll::BingoID;

// In the order in which they are checked.
constexpr struct Line {
    // The ids don't follow the order of the table: ID_004 and ID_008 are the diagonals, on either
    // side of the columns.
    BingoID Id;
    // The spaces are numbered row by row, so ID_001 to ID_003 form the first row and ID_005 is the
    // centre.
    SpaceID Spaces[3];
    // Names the list of the sheet to which a completed line is added, so CountLines needs no case
    // for each direction.
    List<BingoID> BingoRoll::Sheet::*Kind;
} Lines[] = {
    {BingoID::ID_001, {ID_001, ID_002, ID_003}, &BingoRoll::Sheet::Rows},
    {BingoID::ID_002, {ID_004, ID_005, ID_006}, &BingoRoll::Sheet::Rows},
    {BingoID::ID_003, {ID_007, ID_008, ID_009}, &BingoRoll::Sheet::Rows},
    {BingoID::ID_005, {ID_001, ID_004, ID_007}, &BingoRoll::Sheet::Columns},
    {BingoID::ID_006, {ID_002, ID_005, ID_008}, &BingoRoll::Sheet::Columns},
    {BingoID::ID_007, {ID_003, ID_006, ID_009}, &BingoRoll::Sheet::Columns},
    {BingoID::ID_004, {ID_001, ID_005, ID_009}, &BingoRoll::Sheet::Diagonals},
    {BingoID::ID_008, {ID_003, ID_005, ID_007}, &BingoRoll::Sheet::Diagonals},
};

// Adds only lines that are full and not yet marked in the sheet, so a line counts once even if
// later rolls check the sheet again. A single space can complete several: if the centre is the
// last one opened, its row, its column and both diagonals add 4.
void CountLines(EventBingoSave& save, BingoSheet& sheet, BingoRoll::Sheet& shown) {
    for (const Line& line : Lines) {
        const bool isFull = std::ranges::all_of(line.Spaces, [&](SpaceID space) { return sheet.GetSpace(space); });
        if (!isFull || sheet.BingoLineList[line.Id]) continue;
        sheet.SetBingoLine(line.Id, true);
        save.AddBingoNum(1);
        (shown.*line.Kind).Add(line.Id);
    }
}

void AddTo(List<WinEntry>& all, const List<WinEntry>& more) {
    for (const WinEntry& item : more) EventItems::Merge(all, item);
}

} // namespace

void BingoRoll::TakeTickets(EventBingoSave& save) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const int32_t more = items.BingoTicket(), before = save.TicketNum;
    // Without this, each opening of the popup would log and save a transfer of nothing.
    if (more < 1) return;
    // TicketNum falls again as tickets are spent, while the accumulated number isn't reduced by a
    // roll. With 2 tickets in the save and 3 in the inventory, TicketNum becomes 5.
    save.TicketNum += more;
    save.AccumulationTicketNum += more;
    // Emptying the inventory makes a second call return early, so no ticket is added twice.
    items.SetBingoTicket(0);
    const Shared<Stage> stage = GetStageContext().mStage;
    ActionLog::Send_item_uses({.item_id = Define::Item::Id::BingoEventTicket,
                               .use_num = 1, // all tickets are reported as one use, which the analytics expect
                               .num_before = before,
                               .num_after = 0,
                               .source_id1 = stage ? stage->stageid : 0,
                               .use_id = DateTimeUtil::NowSeconds(),
                               .play_id = ActionLogManager::Instance()->playid},
                              false);
    ActionLog::Send_event_point_bingo({.play_id = "",
                                       .stage_id = "",
                                       .stage_index = save.CurrentStageDispID,
                                       .ev_id = save.GetActionLogEventID(),
                                       .type = Define::ActionLog::EventTokenGetSpot::FromInventory,
                                       .get_num = more,
                                       .point_num = save.TicketNum,
                                       .point_num_total = save.AccumulationTicketNum,
                                       .sheet = save.SheetIndex + 1,
                                       .bingo_num_total = save.BingoNum},
                                      false);
    // Both saves belong together: tickets leave the items and enter the event data, and if only
    // one were written, they would be lost or doubled.
    const Data::UserData::Together together;
    Data::UserData::Instance()->SaveItemData();
    Data::UserData::Instance()->SaveEventData();
}

BingoRoll BingoRoll::Play(const EventBingoData& design, EventBingoSave& save) {
    // Lives until the return, so the changes made by all the steps below fall within its scope.
    const Data::UserData::Together together;
    BingoRoll roll;
    // Open reduces TicketNum, so the number for the log has to be taken before it.
    const int32_t tickets = save.TicketNum;
    roll.Open(design, save);
    roll.Pay(design, save);
    roll.Tell(save, tickets);
    EventItems::Keep();
    return roll;
}

void BingoRoll::Open(const EventBingoData& design, EventBingoSave& save) {
    // Goes through as many sheets as the tickets last for, and also stops if there is no current
    // sheet.
    for (Shared<BingoSheet> sheet; save.TicketNum > 0 && (sheet = save.GetCurrentSheet());) {
        save.LotterySpaceReward(design);
        Sheet& shown = Sheets.Add({});
        while (save.TicketNum > 0 && !sheet->IsComplete()) {
            // Walks through the lottery list from the front as GetSpaceNum falls. With 9 entries,
            // 9 gives index 0 and 8 gives index 1. A value of 0 would point past the end, which
            // the check for a complete sheet prevents.
            const SpaceID place = sheet->LotteryList[sheet->LotteryList.Count() - sheet->GetSpaceNum()];
            // Reduced before the space is recorded, so TicketsLeft is the number after this ticket
            // was used.
            --save.TicketNum;
            sheet->SetSpace(place);
            const auto& space = *sheet->GetSpaceData(place);
            shown.Opened.Add({place, space.ItemID, space.ItemNum, save.TicketNum});
            AddTo(Won, EventItems::Give({{space.ItemID, space.ItemNum}}, GET_SPOT::BingoMassReward,
                                        save.GetActionLogEventID()));
        }
        // Lines are counted once the sheet is full or the tickets have run out, and before
        // NextSheet makes another sheet current.
        CountLines(save, *sheet, shown);
        shown.IsFull = sheet->IsComplete();
        // The sheet can only be unfinished here if no tickets are left, so this also ends the
        // outer loop.
        if (!shown.IsFull) continue;
        save.NextSheet();
        // Prepares the new sheet even if no ticket remains to be spent on it.
        save.LotterySpaceReward(design);
    }
}

// Several goals can be paid in one roll. With goals at 1, 3 and 5, a rise from 0 to 4 lines pays
// the first two.
void BingoRoll::Pay(const EventBingoData& design, EventBingoSave& save) {
    List<WinEntry> prizes;
    for (const auto& goal : design.RewardDataList) {
        if (goal->BingoNum > save.BingoNum || save.RewardReceiveDataDict.Get(goal->BingoNum)) continue;
        // Marked before the table is looked up, so a goal without a table counts as received and
        // isn't tried again.
        save.AddRewardReceiveData(goal->BingoNum);
        const auto* table =
            design.RewardTableDataList.Find([&](const auto& row) { return row->TableID == goal->RewardTableId; });
        if (!table) continue;
        const List<WinEntry> given = EventItems::Give(EventItems::Of((*table)->EventBingoItemDataList),
                                                      GET_SPOT::BingoReward, save.GetActionLogEventID());
        for (const WinEntry& item : given)
            ActionLog::Send_receive_reward_bingo({.item_id = item.ItemId,
                                                  .get_num = item.Num,
                                                  .stage_index = save.CurrentStageDispID,
                                                  .ev_id = save.GetActionLogEventID(),
                                                  .sheet = save.SheetIndex + 1,
                                                  .bingo_num = goal->BingoNum,
                                                  .bingo_num_total = save.BingoNum});
        AddTo(prizes, given);
    }
    // The prizes for goals come before the rewards for spaces in the list that is shown to the
    // player.
    AddTo(prizes, std::exchange(Won, {}));
    Won = prizes;
}

// Logs the whole roll, by the space that the last ticket has opened. The save may already contain a new sheet.
void BingoRoll::Tell(const EventBingoSave& save, int32_t tickets) const {
    ActionLog::SendGetItemInfos();
    // A roll that opened nothing has no last space to report.
    if (Sheets.IsEmpty() || Sheets.Last().Opened.IsEmpty()) return;
    const Sheet& last = Sheets.Last();
    // The number of sheets completed before this roll.
    const int32_t before = last.IsFull ? save.SheetIndex - 1 : save.SheetIndex;
    // A full last sheet has already been replaced in the save, hence the step back by one. Sheets
    // filled earlier in the same roll are included in before. If before is 2, Spaces is 9 and the
    // last place has the value 4, mass_index is 2 * 9 + 4 + 1 = 23.
    constexpr auto Spaces = static_cast<int32_t>(ID_MAX);
    ActionLog::Send_mass_open_bingo({.use_num = tickets,
                                     .point_num = save.TicketNum,
                                     .ev_id = save.GetActionLogEventID(),
                                     .point_num_total = save.AccumulationTicketNum,
                                     .mass_index = before * Spaces + static_cast<int32_t>(last.Opened.Last().Place) + 1,
                                     .sheet = before + 1,
                                     .bingo_num_total = save.BingoNum},
                                    false);
}

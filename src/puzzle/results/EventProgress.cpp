/*
 * Adds what a won stage has earned to the save of the event that the stage counts for, and reports
 * the gain to analytics. The event type in the stage context selects the save, and events without
 * one fall through as empty results. The points helpers change the save first and then log the new
 * totals, so the order inside them matters. AddBoardPoints and AddRewardTokens run for the win
 * itself and also note the gains in WinParamter. AddAgain repeats an amount later, when the event
 * already stands at its next stage, and therefore corrects the stage number in the logs of points
 * and tickets.
 */
#include "puzzle/results/EventProgress.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "events/EventPoints.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

using Define::Item::Id;
using Define::Stage::EventType;
using Define::Stage::StageType;

namespace {

using PointType = Define::ActionLog::EventTokenGetSpot;

ScheduleManager& Events() { return *ScheduleManager::Instance(); }
Text PlayId() { return ActionLogManager::Instance()->playid; }
Text StageName() { return Text(std::to_string(Gains::StageId())); }
int32_t MasterLevel() { return Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(); }

// There are two season passes and two co-op battles, which differ in the stages that count for them.
struct Pass {
    Shared<Data::User::EventSeasonPassESSave> Save;
    Shared<EventSeasonPassESData> Data;
    // Stays 0 without a save, so that BoardTokens can compare passes and battles without testing
    // for null.
    int32_t Plays = 0;
};
// Both passes are returned through the ES types, so the callers can treat them alike. They differ
// in where the play count comes from: a field for ES, a method for NS. Save and Data may be null
// even for the right event.
Pass FindPass(EventType event) {
    if (event == EventType::SeasonPassES) {
        const auto save = Events().mCurrentSave_SeasonPassES();
        return {save, Events().mCurrentSchedule_SeasonPassESData, save ? save->PlayCount : 0};
    }
    // Other events give an empty Pass. AddPassPoints ignores it, which lets AddAgain call it
    // without checking the event.
    if (event != EventType::SeasonPassNS) return {};
    const auto save = Events().mCurrentSave_SeasonPassNS();
    return {save, Events().mCurrentSchedule_SeasonPassNSData, save ? save->GetPuzzlePlayCount() : 0};
}

struct Raid {
    Shared<Data::User::EventCoopMonsterBattleESSave> Save;
    Shared<EventCoopMonsterBattleESData> Data;
    int32_t Plays = 0;
};
// Works like FindPass, for the two battles. An event is a pass or a battle but not both, so at
// most one of the two functions returns something for it.
Raid FindRaid(EventType event) {
    if (event == EventType::CoopMonsterBattleES) {
        const auto save = Events().mCurrentSave_CoopMonsterBattleES();
        return {save, Events().mCurrentSchedule_CoopMonsterBattleESData, save ? save->PlayCount : 0};
    }
    if (event != EventType::CoopMonsterBattleNS) return {};
    const auto save = Events().mCurrentSave_CoopMonsterBattleNS();
    return {save, Events().mCurrentSchedule_CoopMonsterBattleNSData, save ? save->GetPuzzlePlayCount() : 0};
}

// ahead is the number of stages by which the event has already moved on since the stage that has given the points.
void AddPassPoints(const Pass& pass, int32_t points, PointType type, int32_t ahead = 0) {
    // The data is needed as well as the save, because the log contains the pass level. If either
    // is missing, no points are added.
    if (!pass.Save || !pass.Data) return;
    // A reference into the save: the addition changes the save, and the log below reads the new
    // value. With 120 points before and 30 added, it reports get_num 30 and point_num 150, and the
    // level that belongs to 150.
    int32_t& total = pass.Save->CurrentSeasonPassPointTotal;
    total += points;
    // With CurrentStageDispID at 8 and ahead at 1, stage_index is 7, the stage that has given the
    // points.
    ActionLog::Send_event_point_season({.play_id = PlayId(),
                                        .stage_id = StageName(),
                                        .stage_index = pass.Save->CurrentStageDispID - ahead,
                                        .e_level = MasterLevel(),
                                        .stage_type = GetStageContext().mStageType,
                                        .ev_id = pass.Save->GetActionLogEventID(),
                                        .type = type,
                                        .get_num = points,
                                        .point_num = total,
                                        .pass_level = pass.Data->GetLv(total)},
                                       false);
}

void AddRaidPoints(const Raid& raid, int32_t points, int32_t ahead = 0) {
    if (!raid.Save || !raid.Data) return;
    // The current total and the total of all points grow by the same amount. Both must change
    // before the log is sent, since it reports them as they are after the gain.
    raid.Save->SetCurrentPointTotal(raid.Save->CurrentPointTotal() + points);
    raid.Save->AllPointTotal += points;
    ActionLog::Send_event_point_raid({.play_id = PlayId(),
                                      .stage_id = StageName(),
                                      .stage_index = raid.Save->CurrentStageDispID - ahead,
                                      .e_level = MasterLevel(),
                                      .stage_type = GetStageContext().mStageType,
                                      .ev_id = raid.Save->GetActionLogEventID(),
                                      .attend = raid.Save->GetMissionDayNum(),
                                      .get_num = points,
                                      .point_num = raid.Save->CurrentPointTotal(),
                                      .point_num_total = raid.Save->AllPointTotal},
                                     false);
}

void AddBingoTickets(int32_t tickets, int32_t ahead = 0) {
    const auto save = Events().mCurrentSave_Bingo();
    if (!save) return;
    // TicketNum and AccumulationTicketNum both grow by the new tickets, and the log reports them
    // separately.
    save->TicketNum += tickets;
    save->AccumulationTicketNum += tickets;
    // The sheet is reported counting from 1, so SheetIndex 0 becomes sheet 1.
    ActionLog::Send_event_point_bingo({.play_id = PlayId(),
                                       .stage_id = StageName(),
                                       .stage_index = save->CurrentStageDispID - ahead,
                                       .ev_id = save->GetActionLogEventID(),
                                       .type = PointType::Puzzle,
                                       .get_num = tickets,
                                       .point_num = save->TicketNum,
                                       .point_num_total = save->AccumulationTicketNum,
                                       .sheet = save->SheetIndex + 1,
                                       .bingo_num_total = save->BingoNum},
                                      false);
}

// Decides the number of tickets for the win, and leaves the rest to the overload that takes a
// number.
void AddBingoTickets(WinParamter& win) {
    // Tested here too, although the other overload does it again: without a save, win must not
    // show tickets that nobody receives.
    if (!Events().mCurrentSave_Bingo()) return;
    // A stage with the rate chance gives 3 tickets instead of 1. The amount is kept in win and is
    // not derived from the board.
    win.bingo_eventPoint = GetStageContext().PuzzleBingo3RateChanceValidStage ? 3 : 1;
    AddBingoTickets(win.bingo_eventPoint);
}

// Gives the player an item of the event. It is reported with the other rewards of the win, or separately if isAgain is
// true, since it is given later.
template <class Record>
Record GiveEventItem(const Data::User::IEventSave& save, Id item, int32_t num, int32_t& total, bool isAgain) {
    Gains::Give(item, num);
    if (isAgain) ActionLog::SendGetItemInfos();
    // total refers to a counter in the save. It has to grow before Describe is called, which is
    // given the total including these items.
    total += num;
    return EventPoints::Describe<Record>(save, item, num, total);
}

// Needs a save of the search event, because it is dereferenced here. The overload for the win
// tests this before it calls.
void GivePickaxes(int32_t num, bool isAgain) {
    const auto save = Events().mCurrentSave_SearchEvent();
    ActionLog::Send_event_point_search(GiveEventItem<ActionLog::ActionLog_event_point_search>(
                                           *save, Id::SearchEventFreePickaxe, num, save->TotalGetPickaxeCount, isAgain),
                                       !isAgain);
}

// The same steps as for pickaxes, with the item and the counter of the fashion event. It also
// needs an existing save.
void GiveFashionPoints(int32_t num, bool isAgain) {
    const auto save = Events().mCurrentSave_FashionFortune();
    ActionLog::Send_event_point_fashion(
        GiveEventItem<ActionLog::ActionLog_event_point_fashion>(*save, Id::FashionFortunePoint, num,
                                                                save->TotalGetFortunePointCount, isAgain),
        !isAgain);
}

void GivePickaxes(WinParamter& win) {
    const auto save = Events().mCurrentSave_SearchEvent();
    // PickaxeCountPlans holds the number to give. If it is below 1, or the event has no save or
    // data, neither win nor the player's items change.
    if (!save || !Events().mCurrentSchedule_SearchEventData || save->PickaxeCountPlans < 1) return;
    win.searchEvent_PickaxePoint = save->PickaxeCountPlans;
    GivePickaxes(save->PickaxeCountPlans, false);
}

void GiveFashionPoints(WinParamter& win) {
    const auto save = Events().mCurrentSave_FashionFortune();
    if (!save || !Events().mCurrentSchedule_FashionFortuneData || save->FortunePointNum < 1) return;
    win.fashionFortune_FortunePoint = save->FortunePointNum;
    // Passing false leaves the item report to the other rewards of the win.
    GiveFashionPoints(save->FortunePointNum, false);
}

} // namespace

namespace EventProgress {

// The result is null if StageEvent doesn't know the event, so the callers have to test it.
Shared<Data::User::EventStageSave> SaveOf(EventType event) {
    const StageEvent* kind = StageEvent::Find(event);
    return kind ? kind->Save().As<Data::User::EventStageSave>() : nullptr;
}

// Covers both kinds of battle, since FindRaid returns the NS save through the ES type as well.
Shared<Data::User::EventCoopMonsterBattleESSave> Battle() { return FindRaid(GetStageContext().mEventType).Save; }

// Test an id with this before passing it to AddRewardTokens, which takes whatever isn't a pass
// token for a battle token.
bool IsToken(int32_t itemid) {
    const auto id = static_cast<Id>(itemid);
    return id == Id::SeasonPassESEventToken || id == Id::SeasonPassNSEventToken ||
           id == Id::CoopMonsterBattleESEventToken || id == Id::CoopMonsterBattleNSEventToken;
}

void AddRewardTokens(WinParamter& win, int32_t itemid, int32_t num) {
    const EventType event = GetStageContext().mEventType; // the rewards only contain tokens of this event
    const auto id = static_cast<Id>(itemid);
    // The id only decides between pass and battle. Which of the two passes or battles gets the
    // points follows from the event of the stage.
    if (id == Id::SeasonPassESEventToken || id == Id::SeasonPassNSEventToken) {
        const Pass pass = FindPass(event);
        // Returns before win is changed, so win counts just the tokens that were really added.
        if (!pass.Save || !pass.Data) return;
        // PuzzleClear marks points from the stage's rewards, while those from the board are sent
        // as Puzzle.
        AddPassPoints(pass, num, PointType::PuzzleClear);
    } else {
        const Raid raid = FindRaid(event);
        if (!raid.Save || !raid.Data) return;
        AddRaidPoints(raid, num);
    }
    // Adds instead of assigning, because the rewards can contain tokens more than once: 5 and then
    // 10 give 15.
    win.rewardEventTokenPoint += num;
}

int32_t BoardTokens(const WinParamter& win) {
    const StageContext& stage = GetStageContext();
    // At most one of the two is set for an event, so the larger one is its play count. For other
    // events it is 0.
    const int32_t plays = std::max(FindPass(stage.mEventType).Plays, FindRaid(stage.mEventType).Plays);
    // With 12 tokens on a stage with the rate chance, a play count of 0 or 1 gives 24, and from 2
    // on it gives 12. The result depends on the count at the time of the call, and win itself
    // stays unchanged.
    return stage.Puzzle2RateChanceValidStage && plays < 2 ? 2 * win.event_token_point : win.event_token_point;
}

void AddBoardPoints(WinParamter& win) {
    const StageContext& stage = GetStageContext();
    const EventType event = stage.mEventType;
    // Bingo and the ES events are played on stages of their own. The events in the other branch
    // collect on the ordinary stages. The remaining stage types add nothing here.
    if (stage.mStageType == StageType::Event) {
        if (event == EventType::Bingo) AddBingoTickets(win);
        if (event == EventType::SeasonPassES) AddPassPoints(FindPass(event), BoardTokens(win), PointType::Puzzle);
        if (event == EventType::CoopMonsterBattleES) AddRaidPoints(FindRaid(event), BoardTokens(win));
    } else if (stage.mStageType == StageType::Normal || stage.mStageType == StageType::EndContents ||
               stage.mStageType == StageType::Emergency) {
        if (event == EventType::SearchEvent) GivePickaxes(win);
        if (event == EventType::FashionFortune) GiveFashionPoints(win);
        if (event == EventType::SeasonPassNS) AddPassPoints(FindPass(event), BoardTokens(win), PointType::Puzzle);
        if (event == EventType::CoopMonsterBattleNS) AddRaidPoints(FindRaid(event), BoardTokens(win));
    }
}

// Adds points exactly as passed, without applying the rate chances again. The caller has to pass
// the amount that was really given, for example 24 and not 12 if the board tokens counted twice.
void AddAgain(int32_t points) {
    // Relies on AdvanceStage having run once since the win, which raised CurrentStageDispID by
    // one.
    constexpr int32_t Ahead = 1;
    const EventType event = GetStageContext().mEventType;
    // The flag is set if the event is known and has a save, before the points are added.
    if (const StageEvent* kind = StageEvent::Find(event); kind && kind->Save())
        kind->Save()->Set(Data::User::IEventSave::FlagBit::HasPaid);
    if (event == EventType::SearchEvent) return GivePickaxes(points, true);
    if (event == EventType::FashionFortune) return GiveFashionPoints(points, true);
    // Calls the overload with a number, so points is the number of tickets and the rate chance
    // isn't looked up again.
    if (event == EventType::Bingo) return AddBingoTickets(points, Ahead);
    // Both calls are made without testing the event. The one that doesn't fit receives an empty
    // Pass or Raid and does nothing.
    AddPassPoints(FindPass(event), points, PointType::Puzzle, Ahead);
    AddRaidPoints(FindRaid(event), points, Ahead);
}

} // namespace EventProgress

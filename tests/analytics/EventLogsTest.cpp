/*
 * Takes events through their stages with small hand-made data and compares the records they leave
 * with literal texts. The fixtures derive from EventTest, which is given the two schedule members
 * of the event. Begin installs the data, the actions follow, and TakeLogs returns the waiting
 * records and removes them, so a comparison covers the actions since the one before. Item records
 * appear by name alone, and a word passed to TakeLogs narrows the result to kinds that contain it.
 * The steps of a test build on each other, so totals carry over.
 */
#include "design/events/EventBingoData.h"
#include "design/events/EventFashionFortuneData.h"
#include "design/events/EventLogTrialData.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/EventSeasonPassESData.h"
#include "events/EventTest.h"
#include "events/bingo/BingoRoll.h"
#include "events/fashion/FashionChests.h"
#include "events/logtrial/River.h"
#include "events/search/Ruins.h"
#include "events/seasonpass/PassLevels.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventLogTrialSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"

// Checks the analytics records of the events step by step.

using M = ScheduleManager;

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }
Data::User::Item& Items() { return *Save().mItem; }

// --- Season pass

struct SeasonPassLogsTest : EventTest<&M::mCurrentSchedule_SeasonPassES, &M::mCurrentSchedule_SeasonPassESData> {};

TEST_F(SeasonPassLogsTest, TellOfTokensAndPresents) {
    // Level 1 needs 5 tokens and level 2 needs 100, so the 7 tokens below reach level 1. Its table
    // 1 is free, and table 2 needs the ticket.
    Begin("SeasonPass", Json::Read<Shared<EventSeasonPassESData>>(R"({
        "SeasonPassRewardDataList": [
            {"PassLevel": 0},
            {"PassLevel": 1, "NeedTokenNum": 5, "FreeRewardTableId": 1, "TicketRewardTableId": 2},
            {"PassLevel": 2, "NeedTokenNum": 100}],
        "SeasonPassRewardTableDataList": [
            {"TableID": 1, "EventSeasonPassItemDataList": [{"ItemID": 5, "ItemNum": 2}, {"ItemID": 2, "ItemNum": 1}]},
            {"TableID": 2, "EventSeasonPassItemDataList": [{"ItemID": 5, "ItemNum": 9}]}]})"));
    // Appears as stage_type 3 in the records below.
    Save().mActionLogSaves->mLastStageType = 3;
    const auto reached = M::Instance()->mCurrentSave_SeasonPassES();
    PassLevels levels(M::Instance()->mCurrentSchedule_SeasonPassESData, reached);
    Items().SetSeasonPassESToken(7);
    // Moves the tokens from the items to the pass, hence item_use_other before the record with
    // get_num 7.
    levels.TakeTokens(Define::Item::Id::SeasonPassESEventToken);
    levels.Reach();
    EXPECT_EQ(TakeLogs(), R"(
item_use_other
event_point_season {"play_id":"","stage_id":"","stage_index":1,"e_level":0,"stage_type":3,"ev_id":1,"type":3,"get_num":7,"point_num":7,"pass_level":1})");

    // The ticket comes after the level was reached and still brings that level's reward. TakeAll
    // logs the free table first, with pass_seg 0, then the ticket's 9 of item 5 with pass_seg 1.
    // An item record precedes the record of each reward.
    reached->IsPurchasedTicket = true;
    levels.TakeAll();
    EXPECT_EQ(TakeLogs(), R"(
item_get_acorn
receive_reward_season {"item_id":5,"get_num":2,"stage_index":1,"e_level":0,"stage_type":3,"ev_id":1,"pass_level":1,"pass_seg":0}
item_get_gem
receive_reward_season {"item_id":2,"get_num":1,"stage_index":1,"e_level":0,"stage_type":3,"ev_id":1,"pass_level":1,"pass_seg":0}
item_get_acorn
receive_reward_season {"item_id":5,"get_num":9,"stage_index":1,"e_level":0,"stage_type":3,"ev_id":1,"pass_level":1,"pass_seg":1})");
}

// --- Bingo

struct BingoLogsTest : EventTest<&M::mCurrentSchedule_Bingo, &M::mCurrentSchedule_BingoData> {};

// Rewards are logged with the sheet that is current at that time, and a roll with the sheet of its last space.
TEST_F(BingoLogsTest, TellOfTicketsAndRolls) {
    // Table 7 has no entry in the table list, and no reward is expected for the 8 bingos, just the
    // one for 2.
    Begin("Bingo", Json::Read<Shared<EventBingoData>>(R"({
        "RewardDataList": [{"BingoNum": 2, "RewardTableId": 1}, {"BingoNum": 8, "RewardTableId": 7}],
        "RewardTableDataList": [{"TableID": 1, "EventBingoItemDataList": [{"ItemID": 2, "ItemNum": 3}]}],
        "SpaceRewardLotteryDataList": [{"ItemID": 5, "ItemNum": 2, "Rate": 1}]})"));
    const auto reached = M::Instance()->mCurrentSave_Bingo();
    Items().SetBingoTicket(9);
    BingoRoll::TakeTickets(*reached);
    EXPECT_EQ(TakeLogs(), R"(
item_use_other
event_point_bingo {"play_id":"","stage_id":"","stage_index":1,"ev_id":100001,"type":3,"get_num":9,"point_num":9,"point_num_total":9,"sheet":1,"bingo_num_total":0})");

    // Fixes the order in which the spaces are drawn, since the expected numbers depend on it. The
    // sheet is fetched anew for each roll because a full one is followed by the next. The word
    // "_bingo" leaves out the item records.
    const auto roll = [&] {
        using enum Define::Event::SpaceID;
        reached->GetCurrentSheet()->LotteryList = {ID_001, ID_002, ID_003, ID_004, ID_005,
                                                   ID_006, ID_007, ID_008, ID_009};
        BingoRoll::Play(*M::Instance()->mCurrentSchedule_BingoData, *reached);
        return TakeLogs("_bingo");
    };
    // Nine tickets open all nine spaces, which completes 3 rows + 3 columns + 2 diagonals = 8
    // bingos at once.
    EXPECT_EQ(roll(), R"(
receive_reward_bingo {"item_id":2,"get_num":3,"stage_index":1,"ev_id":100001,"sheet":2,"bingo_num":2,"bingo_num_total":8}
mass_open_bingo {"use_num":9,"point_num":0,"ev_id":100001,"point_num_total":9,"mass_index":9,"sheet":1,"bingo_num_total":8})");
    // Sets the tickets without TakeTickets, so point_num_total stays at 9. Two spaces complete no
    // line, and mass_index goes on across the sheets: 9 + 2 = 11.
    reached->TicketNum = 2;
    EXPECT_EQ(roll(), R"(
mass_open_bingo {"use_num":2,"point_num":0,"ev_id":100001,"point_num_total":9,"mass_index":11,"sheet":2,"bingo_num_total":8})");
}

// --- Ruins

struct RuinsLogsTest : EventTest<&M::mCurrentSchedule_SearchEvent, &M::mCurrentSchedule_SearchEventData> {
    // The progress numbers in the tests follow from these: a dig by the player does 5 damage and
    // one by a friend 2, while ruin 1 takes 20 and ruin 2 takes 10.
    RuinsLogsTest() {
        Begin("SearchEvent", Json::Read<Shared<EventSearchEventData>>(R"({
            "BaseData": {"PickaxeStartCount": 4, "PickaxeDamage": 5, "PickaxeDamageFriend": 2, "HonorItemId": 202},
            "RuinsDataList": [{"Id": 1, "MaxHp": 20, "ItemSetID": 1}, {"Id": 2, "MaxHp": 10, "Step": 1}],
            "RewardCompTableDataList": [{"TableID": 1, "SearchEventItemDataList": [{"ItemID": 5, "ItemNum": 3}]}],
            "RewardDropTableDataList": [{"Rate": 1, "SearchEventItemDataList": [{"ItemID": 2, "ItemNum": 1}]}]})"));
        // The server's answer lists the player among those who dig. Of ME and PIP only PIP counts
        // as another, so opponents_num is 1.
        Save().mPlayer->FriendCode = "ME";
        Reached = M::Instance()->mCurrentSave_SearchEvent();
        All = New<Ruins>(M::Instance()->mCurrentSchedule_SearchEventData, Reached);
    }
    // Plays an answer of the server. digs is the friends' total for the ruin, not an increase, and
    // the 5 is logged as the number of friends. Returns what Accept says: false if the total is
    // lower than the one known.
    bool Hear(int32_t ruin, int32_t digs) const {
        tavro_App_API::GetSearchEventStatusResponse answer;
        answer.Unexplored = {
            {.FriendDigCount = digs, .UnexploredID = ruin, .UserInfo = {{.FriendID = "ME"}, {.FriendID = "PIP"}}}};
        return All->Accept(answer, 5);
    }
    Shared<Data::User::EventSearchEventSave> Reached;
    Shared<Ruins> All;
};

TEST_F(RuinsLogsTest, TellOfAllWhoDig) {
    Event().Begin();
    Event().Welcome();
    EXPECT_EQ(TakeLogs(), R"(
item_get_other
event_point_search {"play_id":"","stage_id":"0","stage_type":1,"ev_id":300001,"e_level":0,"type":4,"get_num":4,"point_num":4,"point_num_total":4})");

    Save().mActionLogSaves->mLastEventID = 77; // the event of the last stage
    // 3 digs by friends make 3 * 2 = 6 progress. The second SeeChanges finds nothing new and must
    // not log it again.
    Hear(1, 3);
    All->SeeChanges();
    All->SeeChanges();
    EXPECT_EQ(TakeLogs(), R"(
event_organize_search {"ev_id":77,"friends":5,"opponents_num":1}
event_advance_search_friend {"unexplored_id":1,"search_progress":6,"search_progress_total":0,"search_progress_total_friend":6,"progress_over":0,"ev_id":300001,"result":0,"clear_unexplored_total":0})");

    // 4 digs would do 20 damage, but after the friends' 6 only 14 is left, so search_progress is
    // 14. All 4 pickaxes are used up, and with one gem for each dig get_num is 4.
    All->Dig(1, 4); // more than the ruin needs
    All->SetSeen(1);
    EXPECT_EQ(TakeLogs(), R"(
item_get_gem
receive_reward_search {"item_id":2,"get_num":4,"e_level":0,"ev_id":300001,"type":1,"unexplored_id":1}
item_get_acorn
receive_reward_search {"item_id":5,"get_num":3,"e_level":0,"ev_id":300001,"type":2,"unexplored_id":1}
item_use_other
event_advance_search {"unexplored_id":1,"use_num":4,"point_num":0,"search_progress":14,"search_progress_total":14,"search_progress_total_friend":6,"ev_id":300001,"result":1,"clear_unexplored_total":1})");

    All->OpenStep();
    // Ruin 1 is cleared already, so the friends' 9 digs, worth 18, count as progress_over in full.
    Hear(1, 9);
    // The answer above speaks of ruin 1 alone, so the count of ruin 2 is set in the save. 6 digs
    // make 12: 10 fill the ruin and 2 are over.
    Reached->RuinsDataDict[2]->FriendDigCount = 6;
    All->SeeChanges();
    EXPECT_EQ(TakeLogs(), R"(
ruins_add {"unexplored_id":2,"ev_id":300001}
event_organize_search {"ev_id":77,"friends":5,"opponents_num":1}
event_advance_search_friend {"unexplored_id":1,"search_progress":0,"search_progress_total":20,"search_progress_total_friend":0,"progress_over":18,"ev_id":300001,"result":2,"clear_unexplored_total":1}
event_advance_search_friend {"unexplored_id":2,"search_progress":10,"search_progress_total":0,"search_progress_total_friend":10,"progress_over":2,"ev_id":300001,"result":1,"clear_unexplored_total":1})");

    // Ruin 2 has no ItemSetID, and no reward is expected for it. What remains is the honor item
    // 202, logged with unexplored_id 0.
    All->Finish(2);
    All->TakeHonor();
    EXPECT_EQ(TakeLogs("receive"), R"(
receive_reward_search {"item_id":202,"get_num":1,"e_level":0,"ev_id":300001,"type":3,"unexplored_id":0})");
}

TEST_F(RuinsLogsTest, TellWhatTheServerHasLost) {
    Hear(1, 3);
    TakeLogs();
    // A total that falls from 3 to 2 is refused, and a record with both views is left behind.
    EXPECT_FALSE(Hear(1, 2));
    const auto& log = Save().mActionLogSaves->mActionLogList.Last();
    // Stops here if the kind is wrong, since the rest reads the fields of this record.
    ASSERT_EQ(log->flag_name, "error_search_event");
    const JsonValue record = Json::Parse(log->flag_body);
    // Both views are JSON kept as text inside the record, so they are parsed a second time.
    EXPECT_EQ(Json::Parse(record["server_data"].ToText())["Unexplored"][0]["FriendDigCount"].ToInt(), 2);
    const JsonValue own = Json::Parse(record["client_data"].ToText());
    EXPECT_EQ(own["RuinsList"][0]["FriendDigCount"].ToInt(), 3);
    for (const char* member : {"GotHonorItem", "PickaxeCountPlans"}) EXPECT_FALSE(own[member].IsNull()) << member;
}

// --- Boxes with clothes

struct FashionLogsTest : EventTest<&M::mCurrentSchedule_FashionFortune, &M::mCurrentSchedule_FashionFortuneData> {
    // Positions in RewardDataList below. The costs 10 + 20 + 30 add up to the 60 starting points,
    // so these last for exactly the three boxes.
    static constexpr int32_t KeyBox = 0, LoupeBox = 1, DressBox = 2;

    FashionLogsTest() {
        // The first draw can only give item 140023, and the offer next to it is always 140024.
        Begin("FashionFortune", Json::Read<Shared<EventFashionFortuneData>>(R"({
            "BaseData": {"FortunePointStartNum": 60, "HonorItemId": 203},
            "FashionDataList": [{"ItemID": 140023, "Weight": 1}, {"ItemID": 140024, "FirstGrade": 9, "Weight": 1},
                                {"ItemID": 140025}],
            "RewardDataList": [{"Grade": 1, "Cost": 10, "ItemID": 24, "ItemNum": 1},
                               {"Grade": 1, "Cost": 20, "ItemID": 25, "ItemNum": 1},
                               {"Grade": 2, "Cost": 30, "Type": 1, "ItemID": 140026, "ItemNum": 1}]})"));
        Event().Begin();
        Event().Welcome();
        Chests = New<FashionChests>(M::Instance()->mCurrentSchedule_FashionFortuneData,
                                    M::Instance()->mCurrentSave_FashionFortune());
        // The number of the nine-hour period in which the next offers appear, counted from the start of the event.
        const int64_t next = FashionDresses::GetDressChangeNearestTime(DateTimeUtil::NowSeconds());
        // Kept as text because it is spliced into the expected records; it depends on the current
        // time, so it can't be a literal there.
        Attend = std::to_string((next - Plan->ValidAt) / 32400);
    }
    Shared<FashionChests> Chests;
    std::string Attend;
};

TEST_F(FashionLogsTest, TellOfBoxesKeysAndLoupes) {
    EXPECT_EQ(TakeLogs(), R"(
item_get_other
event_point_fashion {"play_id":"","stage_id":"0","stage_type":1,"ev_id":500001,"e_level":0,"type":4,"get_num":60,"point_num":60,"point_num_total":60}
setting_reward_fashion {"item_id":140023,"item_num":1,"ev_id":500001,"item_id_next":140024,"item_num_next":1,"grade_num":2,"grade_num_total":1,"open_num_total":0,"set_num":1,"attend":)" +
                              Attend + R"(,"no_possession_num":3})");

    // The points go from 60 to 50 and then to 30. Box 0 holds the key, item 24, and UseKeys
    // unlocks grade 2 with it, so grade_num_total rises from 1 to 2 between the two boxes. Box 1
    // holds the loupe, item 25, for looking into the dress box.
    Chests->Open(KeyBox);
    Chests->UseKeys();
    Chests->Open(LoupeBox);
    Chests->Peek(DressBox);
    // A loupe that doesn't come from a box is logged with box_id 0 and type 2, the one from box 1
    // with type 0.
    Chests->AddLoupe();
    EXPECT_EQ(TakeLogs(), R"(
receive_reward_fashion {"item_id":24,"get_num":1,"e_level":0,"ev_id":500001,"box_id":0,"type":1,"grade_num":1,"grade_num_total":1,"open_num_total":1,"glass_type":0,"use_num":10,"point_num":50,"auto_type":0}
item_get_other
item_use_other
unlock_grade_fashion {"unlock_grade_num":2,"ev_id":500001,"open_num_total":1}
receive_reward_fashion {"item_id":25,"get_num":1,"e_level":0,"ev_id":500001,"box_id":1,"type":1,"grade_num":1,"grade_num_total":2,"open_num_total":2,"glass_type":0,"use_num":20,"point_num":30,"auto_type":0}
get_glass_fashion {"ev_id":500001,"grade_num_total":2,"open_num_total":2,"box_id":1,"type":0}
item_get_other
item_use_other
use_glass_fashion {"box_id":2,"ev_id":500001,"grade_num":2,"grade_num_total":2,"open_num_total":2,"item_id":140026}
item_use_other
get_glass_fashion {"ev_id":500001,"grade_num_total":2,"open_num_total":2,"box_id":0,"type":2}
item_get_other)");

    Chests->Dresses.TellDialog(2, false);
    // Takes the last 30 points. The data name item 140026 for this box, and the loupe's record
    // shows it, but what comes out is the drawn dress 140023.
    Chests->Open(DressBox);
    Chests->TakeHonor();
    EXPECT_EQ(TakeLogs("reward"),
              R"(
change_reward_dialog_fashion {"item_id_current":140023,"item_num_current":1,"ev_id":500001,"item_id_next":140024,"item_num_next":1,"grade_num":2,"grade_num_total":2,"open_num_total":2,"attend":)" +
                  Attend + R"(,"box_id":2,"glass_type":1,"result":0}
receive_reward_fashion {"item_id":140023,"get_num":1,"e_level":0,"ev_id":500001,"box_id":2,"type":2,"grade_num":2,"grade_num_total":2,"open_num_total":3,"glass_type":1,"use_num":30,"point_num":0,"auto_type":0}
receive_reward_fashion {"item_id":203,"get_num":1,"e_level":0,"ev_id":500001,"box_id":0,"type":3,"grade_num":0,"grade_num_total":2,"open_num_total":3,"glass_type":2,"use_num":0,"point_num":0,"auto_type":2})");
}

// When the remaining boxes are opened at the end, a key is logged with its own box.
TEST_F(FashionLogsTest, TellWhatOpensAtTheEnd) {
    // Drops the records that the fixture's constructor has caused.
    TakeLogs();
    Items().SetFashionFortunePoint(35);
    Chests->OpenRest();
    const std::string told = TakeLogs("fashion");
    // Looks for parts instead of comparing the whole text. The key's record has grade_num_total 2
    // here, where opening the box singly gives 1. The last part includes the closing brace, so it
    // fits the loupe's record and not that of a received reward, in which more fields follow the
    // type.
    for (const char* line : {
             R"(
receive_reward_fashion {"item_id":24,"get_num":1,"e_level":0,"ev_id":500001,"box_id":0,"type":1,"grade_num":1,"grade_num_total":2,)",
             R"(
unlock_grade_fashion {"unlock_grade_num":2,)",
             R"("box_id":1,"type":1})"})
        EXPECT_NE(told.find(line), std::string::npos) << line << " in" << told;
}

// --- The river

struct RiverLogsTest : EventTest<&M::mCurrentSchedule_LogTrial, &M::mCurrentSchedule_LogTrialData> {};

TEST_F(RiverLogsTest, TellOfEachJump) {
    Begin("LogTrial", Json::Read<Shared<EventLogTrialData>>(R"({
        "BaseData": {"LogTrialPointStartNum": 3},
        "GaugeDataList": [{"Size": 10}, {"Size": 20}],
        "RewardTableDataList": [{"ItemDataList": [{"ItemId": 5, "ItemNum": 7}, {"ItemId": 0, "ItemNum": 1},
                                                  {"ItemId": 2, "ItemNum": 1}]}],
        "StageDataList": [{"LogDataList": [{"MaxNum": 3, "Num": 1}, {"MaxNum": 1, "Num": 1}, {"MaxNum": 1, "Num": 1}]}]})"));
    const auto reached = M::Instance()->mCurrentSave_LogTrial();
    Event().Begin();
    Event().Welcome();
    // 35 fills the gauge of 10 and the one of 20 and leaves 5. That makes two points, logged one
    // by one as 4 and 5, and the gauge's own record comes last. The capacity stays at 20, the last
    // size in the list.
    reached->AddGauge(35);
    EXPECT_EQ(TakeLogs(), R"(
get_point_river {"attend_id":1,"e_level":0,"cycle_num":1,"type":2,"get_point_num":3,"point_num":3,"get_point_num_total":3}
item_get_other
get_point_river {"attend_id":1,"e_level":0,"cycle_num":1,"type":1,"get_point_num":1,"point_num":4,"get_point_num_total":4}
item_get_other
get_point_river {"attend_id":1,"e_level":0,"cycle_num":1,"type":1,"get_point_num":1,"point_num":5,"get_point_num_total":5}
item_get_other
get_gauge_river {"attend_id":1,"e_level":0,"get_gauge_num":35,"gauge_num":5,"get_gauge_num_total":35,"gauge_capacity":20,"get_point_num":2})");

    River river(M::Instance()->mCurrentSchedule_LogTrialData, reached);
    river.Lay();
    // One of the three logs in the first step holds, and the test looks up which: 1 marks the log
    // that holds and 2 one that doesn't.
    const auto& rows = reached->LogStatusList[0]->Status;
    // The list of rows is complete before the first jump, so both searches see the step untouched.
    // The first jump fails and the player stays at step 1; the other three reach the end. A jump
    // costs one point, so 5 points go down to 1.
    for (const int32_t row : {rows.IndexOf(2), rows.IndexOf(1), 1, 1}) river.Jump(row);
    // The last jump leaves two records, one for item 5 and one for item 2, with the same totals
    // because it is one jump. The reward with item 0 gets none.
    EXPECT_EQ(TakeLogs("river"), R"(
use_point_river {"attend_id":1,"e_level":0,"cycle_num":1,"step_num":1,"result":0,"reward_item":0,"item_num":0,"use_point_num":1,"point_num":4,"use_point_num_total":1}
use_point_river {"attend_id":1,"e_level":0,"cycle_num":1,"step_num":1,"result":1,"reward_item":0,"item_num":0,"use_point_num":1,"point_num":3,"use_point_num_total":2}
use_point_river {"attend_id":1,"e_level":0,"cycle_num":1,"step_num":2,"result":1,"reward_item":0,"item_num":0,"use_point_num":1,"point_num":2,"use_point_num_total":3}
use_point_river {"attend_id":1,"e_level":0,"cycle_num":1,"step_num":3,"result":2,"reward_item":5,"item_num":7,"use_point_num":1,"point_num":1,"use_point_num_total":4}
use_point_river {"attend_id":1,"e_level":0,"cycle_num":1,"step_num":3,"result":2,"reward_item":2,"item_num":1,"use_point_num":1,"point_num":1,"use_point_num_total":4})");
}

} // namespace

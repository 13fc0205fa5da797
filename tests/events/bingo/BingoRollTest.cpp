/*
 * Checks the rules of the bingo game without its dialog. Play() puts a number of tickets into the
 * save and lets BingoRoll use them; the tests then look at the returned roll and at the changed
 * save. Progress stays in the save between calls, which the tests for goals and for balance rely
 * on.
 */
#include "design/events/EventBingoData.h"
#include "events/EventTest.h"
#include "events/bingo/BingoRoll.h"
#include "save/events/EventBingoSave.h"
#include "save/items/Item.h"

namespace {

struct BingoRollTest
    : EventTest<&ScheduleManager::mCurrentSchedule_Bingo, &ScheduleManager::mCurrentSchedule_BingoData> {
    BingoRollTest() {
        Begin("Bingo", "EventBingoData00001");
        Design = ScheduleManager::Instance()->mCurrentSchedule_BingoData;
        Reached = ScheduleManager::Instance()->mCurrentSave_Bingo();
    }
    BingoRoll Play(int32_t tickets) {
        // Replaces the number of tickets instead of adding to it.
        Reached->TicketNum = tickets;
        return BingoRoll::Play(*Design, *Reached);
    }
    Shared<EventBingoData> Design;
    Shared<Data::User::EventBingoSave> Reached;
};

TEST_F(BingoRollTest, GoesOnWithTheNextSheet) {
    const BingoRoll roll = Play(11);
    ASSERT_EQ(roll.Sheets.Count(), 2);
    const auto& full = roll.Sheets[0];
    EXPECT_TRUE(full.IsFull);
    // A full sheet of three by three has 3 rows, 3 columns and 2 diagonals.
    EXPECT_EQ(full.Rows.Count() + full.Columns.Count() + full.Diagonals.Count(), 8);
    EXPECT_EQ(roll.Sheets[1].Opened.Count(), 2);
    EXPECT_EQ(Reached->BingoNum, 8);
    EXPECT_EQ(Reached->SheetIndex, 1);
    EXPECT_EQ(Reached->TicketNum, 0);
}

// A new sheet appears at once, even if the last ticket has filled the old one.
TEST_F(BingoRollTest, NeverLeavesAFullSheet) {
    Play(9);
    EXPECT_EQ(Reached->GetCurrentSheet()->GetSpaceNum(), 9);
    EXPECT_TRUE(Reached->GetCurrentSheet()->IsLottery);
}

TEST_F(BingoRollTest, PaysEachGoalOnce) {
    const int32_t goal = Design->RewardDataList.First()->BingoNum;
    Reached->BingoNum = goal;
    // Without the prizes of single spaces, Won contains just what the goals pay.
    Design->SpaceRewardLotteryDataList = {};
    EXPECT_EQ(Play(1).Won.Count(), 1);
    // Two opened spaces can't complete a line, so the number of bingos still equals the goal.
    // Nothing may be paid for it again.
    EXPECT_TRUE(Play(1).Won.IsEmpty());
}

TEST_F(BingoRollTest, CountsTicketsFromElsewhere) {
    Data::UserData::Instance()->mItem->SetBingoTicket(3);
    BingoRoll::TakeTickets(*Reached);
    EXPECT_EQ(Reached->TicketNum, 3);
    EXPECT_EQ(Data::UserData::Instance()->mItem->BingoTicket(), 0);
}

// An average player wins 15 stages a day, most of the lucky ones at the first try. They should reach two thirds of the
// goals.
TEST_F(BingoRollTest, GivesAnOrdinaryPlayerTwoThirds) {
    constexpr int32_t Days = 8, Stages = 15, OfLuck = 4;
    // That is 19 tickets a day and 152 in total: 16 full sheets with 8 lines each, and 8 spaces of
    // another sheet.
    for (int32_t day = 0; day < Days; ++day) Play(Stages + OfLuck);
    int32_t reached = 0;
    for (const auto& goal : Design->RewardDataList) reached += goal->BingoNum <= Reached->BingoNum;
    // Multiplying first keeps the integer division from giving 0 for every share below the whole.
    const int32_t share = 100 * reached / Design->RewardDataList.Count();
    EXPECT_GE(share, 55);
    EXPECT_LE(share, 75);
    RecordProperty("share", share);
}

} // namespace

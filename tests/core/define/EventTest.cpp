/*
 * Checks the life of a bingo sheet: Initialize creates the nine spaces and the order in which they
 * open, LotterySpaceReward gives each space an item, and SetSpace opens one. Rewards are drawn by
 * their rates, so that test counts many sheets and allows some spread. Initialize must come first.
 */
#include "core/define/Event.h"

#include "design/events/EventBingoData.h"
#include "engine/testing/GameTest.h"

using namespace Define;

namespace {

struct BingoSheetTest : GameTest {};

Shared<EventBingoData::EventBingoSpaceRewardLotteryData> Reward(int32_t item, int32_t rate) {
    auto reward = New<EventBingoData::EventBingoSpaceRewardLotteryData>();
    reward->ItemID = item;
    // The amount follows from the item, so a test can see that both came from the same reward.
    reward->ItemNum = item * 10;
    reward->Rate = rate;
    return reward;
}

TEST_F(BingoSheetTest, OpensAllSpaces) {
    Event::BingoSheet sheet;
    sheet.Initialize();
    EXPECT_EQ(sheet.GetSpaceNum(), 9);
    Set<Event::SpaceID> order;
    for (const Event::SpaceID id : sheet.LotteryList) {
        EXPECT_FALSE(sheet.IsComplete());
        order.Add(id);
        sheet.SetSpace(id);
    }
    // A set drops duplicates, so nine entries prove that no space was listed twice.
    EXPECT_EQ(order.Count(), 9);
    EXPECT_TRUE(sheet.IsComplete());
    sheet.Initialize();
    EXPECT_EQ(sheet.LotteryList.Count(), 9) << "a sheet that is used again";
}

TEST_F(BingoSheetTest, DrawsRewardsByTheirRatesAndOnlyOnce) {
    EventBingoData design;
    design.SpaceRewardLotteryDataList = {Reward(1, 1), Reward(2, 0), Reward(3, 1)};
    Dict<int32_t, int> drawn;
    for (int i = 0; i < 400; ++i) {
        Event::BingoSheet sheet;
        sheet.Initialize();
        sheet.LotterySpaceReward(design);
        for (const auto& [id, space] : sheet.SpaceList) {
            ++drawn.GetOrAdd(space->ItemID);
            EXPECT_EQ(space->ItemNum, space->ItemID * 10);
        }
        const int32_t first = sheet.GetSpaceData(Event::SpaceID::ID_001)->ItemID;
        // Drawing from an empty design leaves the earlier rewards in place.
        sheet.LotterySpaceReward({});
        EXPECT_EQ(sheet.GetSpaceData(Event::SpaceID::ID_001)->ItemID, first);
    }
    EXPECT_EQ(drawn.Count(), 2);
    // 400 sheets of 9 spaces make 3600 draws, shared evenly by two items. The standard deviation
    // is about 30, so a margin of 300 practically never fails by chance.
    EXPECT_NEAR(drawn[1], 1800, 300);
    EXPECT_NEAR(drawn[3], 1800, 300);
}

TEST_F(BingoSheetTest, GivesTheFirstRewardWhenNoneHasARate) {
    EventBingoData design;
    design.SpaceRewardLotteryDataList = {Reward(4, 0), Reward(5, 0)};
    Event::BingoSheet sheet;
    sheet.Initialize();
    sheet.LotterySpaceReward(design);
    EXPECT_EQ(sheet.GetSpaceData(Event::SpaceID::ID_009)->ItemID, 4);
}

TEST_F(BingoSheetTest, StaysEmptyWithoutRewards) {
    Event::BingoSheet sheet;
    sheet.Initialize();
    sheet.LotterySpaceReward({});
    EXPECT_EQ(sheet.GetSpaceData(Event::SpaceID::ID_005)->ItemID, 0);
}

} // namespace

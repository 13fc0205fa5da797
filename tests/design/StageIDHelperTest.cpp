/*
 * Checks the conversions between stage ids, orders inside a city and the numbers shown to players.
 * The first test is pure arithmetic and needs no tables, while the second one needs the tables of
 * the cities, because display numbers are stored in the stage rows.
 */
#include "design/puzzle/StageIDHelper.h"

#include "design/DesignTables.h"
#include "design/puzzle/StageDatas.h"
#include "engine/testing/GameTest.h"

using namespace StageIDHelper;

namespace {

struct StageIDHelperTest : GameTest {
    static Shared<StageDatas> City(int32_t city, int32_t count) {
        const auto table = New<StageDatas>();
        for (int32_t order = 1; order <= count; ++order) {
            const auto stage = New<Stage>();
            stage->stageid = OrderIDToStageID(city, order);
            stage->orderid = order;
            // City 2 begins at 101 and city 3 at 201, so order 2 is shown as 102 and 202. These
            // numbers also occur in a city 1 of 300 stages; a lookup by id must therefore use the
            // table of the right city.
            stage->displayid = order + 100 * (city - 1);
            table->AddStages(stage);
        }
        return table;
    }
};

TEST_F(StageIDHelperTest, ConvertsBetweenIdsAndOrders) {
    EXPECT_EQ(OrderIDToStageID(1, 5), 1001005);
    // Only city 1 here has its number in the thousands; city 2 has a base of its own, 2000000.
    EXPECT_EQ(OrderIDToStageID(2, 5), 2000005);
    EXPECT_EQ(OrderIDToStageID(0, 5), 5);
    EXPECT_EQ(StageIDToOrderID(1001005), 5);
    EXPECT_EQ(StageIDToOrderID(2000005), 5);
    // An id below the base 1001000 gives a negative order: 1000500 - 1001000 = -500.
    EXPECT_EQ(StageIDToOrderID(1000500), -500);
    EXPECT_EQ(StageIDToOrderIDforTool(2000005), 0);
    // Drops the last three digits, so stages share a block by the thousand.
    EXPECT_EQ(ExtractionSaveBlockIDFromStageID(1001005), 1001);
    EXPECT_EQ(ExtractionSaveBlockIDFromStageID(2000005), 2000);
    EXPECT_TRUE(IsCityStageID(1001005, 1));
    EXPECT_FALSE(IsCityStageID(1001005, 2));
    EXPECT_FALSE(IsCityStageID(2000005, 2));
    EXPECT_EQ(SetOrderID(1001005, 7), 1001007);
    // One city more adds 1000 and leaves the order 5 alone.
    EXPECT_EQ(AddCityID(1001005, 1), 1002005);
}

TEST_F(StageIDHelperTest, KnowsTheNumbersThatPlayersSee) {
    EXPECT_EQ(StageIDToDisplayID(1001005), 0) << "before any table is loaded";
    EXPECT_EQ(DisplayIDToStageID(1), 0);

    DesignTables& tables = GetTables();
    // Three places hold the tables: the dictionary with the current city, the side quests and the
    // material tours.
    tables.mCityStageDatasDict.Add(1, City(1, 300));
    tables.mCurrentCityStageDatas = tables.mCityStageDatasDict[1];
    tables.mSubQuestStageDatas = City(2, 3);
    tables.mMaterialTourStageDatas = City(3, 3);
    EXPECT_EQ(StageIDToDisplayID(1001005), 5);
    EXPECT_EQ(StageIDToDisplayID(2000002), 102);
    EXPECT_EQ(StageIDToDisplayID(3000002), 202);
    EXPECT_EQ(StageIDToDisplayID(1001301), 0);

    EXPECT_EQ(DisplayIDToStageID(300), 1001300);
    // Just past the last stage; an unknown number gives 0 and no neighbour.
    EXPECT_EQ(DisplayIDToStageID(301), 0);
    EXPECT_EQ(DisplayIDToStageID(0), 0);
    EXPECT_EQ(DisplayIDToStageID(1, 5), 0);
    EXPECT_EQ(DisplayIDToCityID(300), 1);
    EXPECT_EQ(DisplayIDToCityID(301), 0);
}

} // namespace

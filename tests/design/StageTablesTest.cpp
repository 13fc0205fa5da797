/*
 * Checks lookups in the tables around the stages: jewels, offers and groups of rewards. The tests
 * fill small tables by hand and, where a table prepares its lookups, call Initialize() before
 * asking. The last test hands whole table types to the shared helper ExpectToReturn().
 */
#include "FilledRecord.h"
#include "core/define/Stage.h"
#include "design/player/OstrelEngineDatas.h"
#include "design/puzzle/CityDatas.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "design/puzzle/RepelStageDatas.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageRewardJemData.h"
#include "design/shop/RootBoxDatas.h"
#include "design/shop/StarTrunkDatas.h"
#include "engine/testing/GameTest.h"

namespace {

struct StageTablesTest : GameTest {};

TEST_F(StageTablesTest, GiveJewelsByDifficultyAndKindOfStage) {
    using Define::Stage::StageType;
    using Difficulty = PuzzleStageData::eDifficluty;
    const auto normal = New<StageRewardJemData::JemReward>(), hard = New<StageRewardJemData::JemReward>();
    hard->eventJem = 7;
    hard->eventJemMax = 30;
    hard->monsterJemMax = 50;
    StageRewardJemData table;
    // The difficulty picks the row by its place in this list, so HARD reads the second one. The
    // list ends there, which leaves VERYHARD without a row.
    table.RewardJemDataList = {normal, hard};
    // Emergency stages use the event's fields and bosses those of the monster. The numbers differ,
    // so that a mixed-up field shows.
    EXPECT_EQ(table.GetQuestRewardBaseJem(Difficulty::HARD, StageType::Emergency), 7);
    EXPECT_EQ(table.GetQuestRewardMaxJem(Difficulty::HARD, StageType::Event), 30);
    EXPECT_EQ(table.GetQuestRewardMaxJem(Difficulty::HARD, StageType::Boss), 50);
    EXPECT_EQ(table.GetQuestRewardMaxJem(Difficulty::HARD, StageType::Repel), 0);
    EXPECT_EQ(table.GetQuestRewardMaxJem(Difficulty::VERYHARD, StageType::Event), 0) << "a row that is not there";
}

TEST_F(StageTablesTest, HelpByTheFirstEntryOfEachOffer) {
    OstrelEngineDatas table;
    table.ae1datas = List<Shared<OstrelEngineDatas::OstrelEngine1Data>>::Empty();
    // Offer 1 comes twice. Its first entry counts, so it is sorted with 5 and not with 99, and the
    // highest priority leads: 9, 7, 5 gives the offers 2, 3, 1.
    for (const auto& [offer, priority] : {std::pair(1, 5), {2, 9}, {1, 99}, {3, 7}}) {
        const auto entry = table.ae1datas.Add(New<OstrelEngineDatas::OstrelEngine1Data>());
        entry->shopid = offer;
        entry->priority = priority;
    }
    // The second round proves that Initialize() starts anew instead of adding the entries again.
    for (int time = 0; time < 2; ++time) {
        table.Initialize();
        auto offers = List<int32_t>::Empty();
        for (const auto& entry : table.sortedlist) offers.Add(entry->shopid);
        EXPECT_EQ(offers, List<int32_t>({2, 3, 1}));
    }
}

TEST_F(StageTablesTest, GroupRewards) {
    PuzzleRewardLotteryData table;
    table.mewkindatalist = List<Shared<PuzzleRewardLotteryData::MewkinRewardGroupData>>::Empty();
    for (const int32_t group : {5, 7, 5}) {
        // Add() returns the new entry, so its group can be set in the same line.
        table.mewkindatalist.Add(New<PuzzleRewardLotteryData::MewkinRewardGroupData>())->groupid = group;
    }
    table.Initialize();
    // The group keeps the order of the table, here the entries 0 and 2.
    EXPECT_EQ(table.GetMewkinRewardGroupList(5), List({table.mewkindatalist[0], table.mewkindatalist[2]}));
    // An unknown group gives an absent list, not an empty one, so callers must ask before they
    // read it.
    EXPECT_TRUE(table.GetMewkinRewardGroupList(6).IsAbsent());
    // Items have groups of their own; group 5 of the other list does not count for them.
    EXPECT_TRUE(table.GetItemRewardGroupList(5).IsAbsent());
}

TEST_F(StageTablesTest, ComeThroughWhole) {
    // The types are listed by hand, so a new table is only covered once it has its own line.
    ExpectToReturn<CityDatas>();
    ExpectToReturn<MonsterDatas>();
    ExpectToReturn<OstrelEngineDatas>();
    ExpectToReturn<PuzzleRewardLotteryData>();
    ExpectToReturn<PuzzleStageData>();
    ExpectToReturn<RepelStageDatas>();
    ExpectToReturn<RootBoxDatas>();
    ExpectToReturn<StageDatas>();
    ExpectToReturn<StageRewardJemData>();
    ExpectToReturn<StarTrunkDatas>();
}

} // namespace

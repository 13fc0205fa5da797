/*
 * Fills event tables by hand and checks the answers they compute: levels from tokens, crystals
 * from shards, points for stages and items dug up. Some tables must be prepared with Initialize or
 * Init once their rows are in, others are queried directly. Several lookups go by position in the
 * list and not by a number stored in the row, and empty tables or values out of range give
 * fallbacks. The last test passes whole tables through the shared record check.
 */
#include "FilledRecord.h"
#include "design/events/CompetitionData.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/events/EventFashionFortuneData.h"
#include "design/events/EventLogTrialData.h"
#include "design/events/EventPopularityVoteData.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/events/LoginBonusIndividualManifest.h"
#include "design/events/MasterQuestRankingRewardData.h"
#include "design/events/MasterQuestRankingRewardGroupData.h"
#include "design/missions/AchievementData.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "engine/testing/GameTest.h"

namespace {

struct EventTablesTest : GameTest {};

TEST_F(EventTablesTest, CompleteCrystalsInTurn) {
    MasterQuestMemoryStoryData table;
    // Costs add up in turn, so the crystals are complete at 3, 8 and 13 shards.
    for (const auto& [id, shards] : {std::pair(1, 3), {2, 5}, {3, 5}}) {
        const auto crystal = table.CrystalDataList.Add(New<MasterQuestMemoryStoryData::CrystalDataModel>());
        crystal->Id = id;
        crystal->CompleteNum = shards;
    }
    table.Initialize();
    struct Case {
        int32_t Shards, LastComplete, Current, InView;
    };
    // With 2 shards nothing is complete, which gives -1, and both shards show on crystal 1. With
    // exactly 3 the first is complete and the view starts again at 0. With 15 all are complete,
    // and the 2 beyond 13 are still shown.
    for (const Case& c : {Case{2, -1, 1, 2}, {3, 1, 2, 0}, {8, 2, 3, 0}, {13, 3, 0, 0}, {15, 3, 0, 2}}) {
        SCOPED_TRACE(c.Shards);
        EXPECT_EQ(table.GetLastCompleteCrystalId(c.Shards), c.LastComplete);
        const auto current = table.GetCurrentCrystalData(c.Shards);
        // Once all crystals are complete there is no current one, written as 0 in the cases.
        EXPECT_EQ(current ? current->Id : 0, c.Current);
        EXPECT_EQ(table.GetViewCrystalShardNum(c.Shards), c.InView);
    }
}

TEST_F(EventTablesTest, OrderTheLevelsOfAchievements) {
    AchievementData table;
    for (const auto& [id, type] : {std::pair(7, 101), {3, 102}, {5, 101}}) {
        const auto level = table.AchievementDatas.Add(id, New<AchievementData::Achievement>());
        level->AchievementId = id;
        level->ConditionType = type;
    }
    // Init runs twice because it must not add rows a second time or lose the order. The ids were
    // added as 7, 3, 5 and must come out sorted, also within a type.
    for (int time = 0; time < 2; ++time) {
        table.Init();
        EXPECT_EQ(table.AchievementDatas.Keys(), List<int32_t>({3, 5, 7}));
        EXPECT_EQ(table.InAppAchievementDatasPerType[101].Keys(), List<int32_t>({5, 7}));
    }
}

TEST_F(EventTablesTest, SendMonstersByTurnAndRank) {
    EventEmergencyQuestData table;
    EXPECT_FALSE(table.GetStageData(0));
    for (int32_t entry = 0; entry < 3; ++entry) table.StageDataList.Add(New<EventEmergencyQuestData::EventStageData>());
    // Entries beyond the end begin again: with three stages, entry 4 is 4 % 3 = 1.
    EXPECT_EQ(table.GetStageData(4), table.StageDataList[1]);
    for (const auto& [min, max] : {std::pair(1, 50), {51, 9999}}) {
        const auto band = table.PlayerRankDataList.Add(New<EventEmergencyQuestData::PlayerRankData>());
        band->Min = min;
        band->Max = max;
    }
    // The result is the position of the band that holds the rank, with both ends included. Rank 0
    // lies below the first band and still gives 0.
    EXPECT_EQ(table.GetUserRank(50), 0);
    EXPECT_EQ(table.GetUserRank(51), 1);
    EXPECT_EQ(table.GetUserRank(0), 0);
}

TEST_F(EventTablesTest, KnowTheTypesOfLoginBonuses) {
    LoginBonusIndividualManifest bonus;
    EXPECT_EQ(bonus.GetActivateType(), -1);
    // The text must match exactly, so "00" isn't taken for 0, and an unaccepted number such as 7
    // gives -1 like missing arguments do.
    for (const auto& [text, type] : {std::pair("0", 0), {"5", 5}, {"7", -1}, {"", -1}, {"00", -1}}) {
        bonus.args = {text};
        EXPECT_EQ(bonus.GetActivateType(), type) << text;
    }
}

TEST_F(EventTablesTest, LevelUpSeasonPasses) {
    EventSeasonPassESData pass;
    // The tokens of a row are the step from the level before, so the levels are reached at totals
    // of 10, 30 and 60.
    for (const auto& [level, tokens] : {std::pair(1, 10), {2, 20}, {3, 30}}) {
        const auto row = pass.SeasonPassRewardDataList.Add(New<EventSeasonPassESData::EventSeasonPassRewardData>());
        row->PassLevel = level;
        row->NeedTokenNum = tokens;
    }
    for (const auto& [tokens, level] : {std::pair(9, 0), {10, 1}, {29, 1}, {30, 2}, {60, 3}, {99, 3}})
        EXPECT_EQ(pass.GetLv(tokens), level) << tokens;
    // 25 tokens are level 1, and level 2 needs 30 in total, so 5 are missing. Beyond the last
    // level the difference to 60 turns negative: 60 - 70 = -10.
    EXPECT_EQ(pass.GetNextTokenDiff(25), 5);
    EXPECT_EQ(pass.GetNextTokenDiff(70), -10);
    EXPECT_EQ(pass.GetNeedTokenTotal(2), 30);
    EXPECT_EQ(pass.GetNeedTokenTotalMax(), 60);
    EXPECT_EQ(pass.GetNeedToken(4), 0);

    pass.SeasonPassStageDataList.Add(New<EventSeasonPassESData::EventSeasonPassStageData>())->StageID = 7;
    EXPECT_EQ(pass.GetStageId(0), 7);
    EXPECT_EQ(pass.GetStageId(1), -1);
    EXPECT_EQ(pass.GetStageId(-1), -1);
    // Writes the pass as one type and reads it back as the other. The rewards arrive, so 30 tokens
    // are still level 2, but the stage added above isn't found.
    const auto without = MessagePack::Read<EventSeasonPassNSData>(MessagePack::Write(pass), PackRules::Lenient);
    EXPECT_EQ(without.GetLv(30), 2);
    EXPECT_EQ(without.GetStageId(0), -1) << "the stages of the city count";
}

TEST_F(EventTablesTest, GivePointsForStages) {
    EventSearchEventData table;
    // A row holds for puzzles up to its number. The four amounts add 1 to 4 to that number, so an
    // expected value shows both the row and the column chosen.
    for (const int32_t last : {30, 60, 99999}) {
        const auto row = table.PickaxeGetDataList.Add(New<StageClearPoints>());
        row->PuzzleNumber = last;
        row->NormalLevelFirstTime = last + 1;
        row->HardLevelFirstTime = last + 2;
        row->NormalLevel = last + 3;
        row->HardLevel = last + 4;
    }
    // Puzzle 37 is past 30 and falls in the row up to 60, whose first normal clear gives 61.
    EXPECT_EQ(table.PuzzleClearPickaxeCount(37, true, false, false), 61);
    EXPECT_EQ(table.PuzzleClearPickaxeCount(30, true, false, true), 32);
    EXPECT_EQ(table.PuzzleClearPickaxeCount(61, false, false, false), 100002);
    // The third flag picks the last row whatever the puzzle: 99999 + 4 is its repeated hard clear.
    EXPECT_EQ(table.PuzzleClearPickaxeCount(5, false, true, true), 100003) << "the master quest";
    EXPECT_EQ(EventSearchEventData().PuzzleClearPickaxeCount(5, true, false, true), 0);
}

TEST_F(EventTablesTest, DigUpFixedAndDrawnItems) {
    EventSearchEventData table;
    const auto add = [](auto& rows, int32_t index, int32_t rate, int32_t item) {
        const auto row = rows.Add(New<EventSearchEventData::RewardTableDataModel>());
        row->Idx = index;
        row->Rate = rate;
        const auto drop = row->SearchEventItemDataList.Add(New<EventSearchEventData::SearchEventItemDataModel>());
        drop->ItemID = item;
        drop->ItemNum = 2;
    };
    int32_t used = 0;
    // Nothing drops from an empty table, but the use is counted all the same.
    EXPECT_TRUE(table.PickaxeUseDropItems(1, used).IsEmpty());
    EXPECT_EQ(used, 1);
    // Fixed rows go by the count of uses so far, here the 2nd and the 10th.
    add(table.FixedRewardDropTableDataList, 2, 0, 500);
    add(table.FixedRewardDropTableDataList, 10, 0, 501);
    add(table.RewardDropTableDataList, 0, 5, 600);
    // One use came before, so these ten are the 2nd to the 11th. Two of them hit fixed rows and
    // the other eight draw the single random row, which gives 8 * 2 = 16 of item 600. Equal items
    // are merged and stay where they first came up, between 500 and 501.
    const auto found = table.PickaxeUseDropItems(10, used);
    EXPECT_EQ(used, 11);
    ASSERT_EQ(found.Count(), 3);
    EXPECT_EQ(std::pair(found[0]->ItemID, found[0]->ItemNum), std::pair(500, 2));
    EXPECT_EQ(std::pair(found[1]->ItemID, found[1]->ItemNum), std::pair(600, 16));
    EXPECT_EQ(std::pair(found[2]->ItemID, found[2]->ItemNum), std::pair(501, 2));
    EXPECT_EQ(table.RewardDropTableDataList[0]->SearchEventItemDataList[0]->ItemNum, 2) << "the design stays";
}

TEST_F(EventTablesTest, PowerUpByPlace) {
    EventPowerUpData table;
    EXPECT_EQ(table.MaxLevel(), -1);
    // The levels are out of order on purpose. The highest value is 3, but GetLevelInfo(2) returns
    // the second row, whose level is 3.
    for (const int32_t level : {1, 3, 2}) table.levelTable.Add(New<EventPowerUpData::LevelInfo>())->level = level;
    EXPECT_EQ(table.MaxLevel(), 3);
    EXPECT_EQ(table.GetLevelInfo(2), table.levelTable[1]);
    // Places count from 1, so 0 and 4 lie outside the three rows.
    EXPECT_FALSE(table.GetLevelInfo(0));
    EXPECT_FALSE(table.GetLevelInfo(4));
}

TEST_F(EventTablesTest, ComeThroughWhole) {
    ExpectToReturn<AchievementData>();
    ExpectToReturn<CompetitionData>();
    ExpectToReturn<EventBeginnerEventData>();
    ExpectToReturn<EventBingoData>();
    ExpectToReturn<EventCoopMonsterBattleESData>();
    ExpectToReturn<EventEmergencyQuestData>();
    ExpectToReturn<EventFashionFortuneData>();
    ExpectToReturn<EventLogTrialData>();
    ExpectToReturn<EventPopularityVoteData>();
    ExpectToReturn<EventPowerUpData>();
    ExpectToReturn<EventSearchEventData>();
    ExpectToReturn<EventSeasonPassESData>();
    ExpectToReturn<MasterQuestMemoryStoryData>();
    ExpectToReturn<MasterQuestRankingRewardData>();
    ExpectToReturn<MasterQuestRankingRewardGroupData>();
}

} // namespace

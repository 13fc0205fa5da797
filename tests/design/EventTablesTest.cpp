#include "FilledRecord.h"
#include "design/AchievementData.h"
#include "design/EventEmergencyQuestData.h"
#include "design/EventLogTrialData.h"
#include "design/LoginBonusIndividualManifest.h"
#include "design/MasterQuestMemoryStoryData.h"
#include "design/MasterQuestRankingRewardData.h"
#include "design/MasterQuestRankingRewardGroupData.h"
#include "engine/testing/GameTest.h"

namespace {

struct EventTablesTest : GameTest {};

TEST_F(EventTablesTest, CompleteCrystalsInTurn) {
    MasterQuestMemoryStoryData table;
    for (const auto& [id, shards] : {std::pair(1, 3), {2, 5}, {3, 5}}) {
        const auto crystal = table.CrystalDataList.Add(New<MasterQuestMemoryStoryData::CrystalDataModel>());
        crystal->Id = id;
        crystal->CompleteNum = shards;
    }
    table.Initialize();
    struct Case {
        int32_t Shards, LastComplete, Current, InView;
    };
    for (const Case& c : {Case{2, -1, 1, 2}, {3, 1, 2, 0}, {8, 2, 3, 0}, {13, 3, 0, 0}, {15, 3, 0, 2}}) {
        SCOPED_TRACE(c.Shards);
        EXPECT_EQ(table.GetLastCompleteCrystalId(c.Shards), c.LastComplete);
        const auto current = table.GetCurrentCrystalData(c.Shards);
        EXPECT_EQ(current ? current->Id : 0, c.Current);
        EXPECT_EQ(table.GetViewCrystalShardNum(c.Shards), c.InView);
    }
}

TEST_F(EventTablesTest, SendMonstersByTurnAndRank) {
    EventEmergencyQuestData table;
    EXPECT_FALSE(table.GetStageData(0));
    for (int32_t entry = 0; entry < 3; ++entry) table.StageDataList.Add(New<EventEmergencyQuestData::EventStageData>());
    EXPECT_EQ(table.GetStageData(4), table.StageDataList[1]);
    for (const auto& [min, max] : {std::pair(1, 50), {51, 9999}}) {
        const auto band = table.PlayerRankDataList.Add(New<EventEmergencyQuestData::PlayerRankData>());
        band->Min = min;
        band->Max = max;
    }
    EXPECT_EQ(table.GetUserRank(50), 0);
    EXPECT_EQ(table.GetUserRank(51), 1);
    EXPECT_EQ(table.GetUserRank(0), 0);
}

TEST_F(EventTablesTest, KnowTheTypesOfLoginBonuses) {
    LoginBonusIndividualManifest bonus;
    EXPECT_EQ(bonus.GetActivateType(), -1);
    for (const auto& [text, type] : {std::pair("0", 0), {"5", 5}, {"7", -1}, {"", -1}, {"00", -1}}) {
        bonus.args = {text};
        EXPECT_EQ(bonus.GetActivateType(), type) << text;
    }
}

TEST_F(EventTablesTest, ComeThroughWhole) {
    ExpectToReturn<AchievementData>();
    ExpectToReturn<EventEmergencyQuestData>();
    ExpectToReturn<EventLogTrialData>();
    ExpectToReturn<MasterQuestMemoryStoryData>();
    ExpectToReturn<MasterQuestRankingRewardData>();
    ExpectToReturn<MasterQuestRankingRewardGroupData>();
}

} // namespace

/*
 * Checks when the master quest runs, how its ranking and waiting results are kept, and how its
 * list of stages is put together. The tests change the quest data inside the player of the current
 * UserData, and then ask either the quest or the player. The stage tests also install a table of
 * their own, fill it with cleared stages and let SetupMasterQuestDataList choose from it.
 */
#include "save/player/PlayerMasterQuestData.h"

#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/puzzle/StageSaves.h"
#include "server/records/ContestRecords.h"

namespace Data::User {
namespace {

using enum Player::MasterQuestData::FlagBit;

struct PlayerMasterQuestTest : GameTest {
    const Shared<Player> Me = UserData::Instance()->mPlayer;
    // Refers into the object that Me holds, so Me has to be declared first and must stay alive as
    // long as this reference.
    Player::MasterQuestData& Quest = *Me->MasterQuestSaveData;
    const int32_t Now = static_cast<int32_t>(DateTimeUtil::NowSeconds());

    void SetPeriod(int32_t start, int32_t end) {
        Quest.ValidAt = Now + start;
        Quest.InvalidAt = Now + end;
    }
};

TEST_F(PlayerMasterQuestTest, RunsInItsPeriodAndBeforeTheRankingIsKnown) {
    // Each period lasts 500 seconds, so a start of -1000 means that it ended 500 seconds ago. With
    // the matching data set, the period decides. Before that, PuzzleStageSet alone keeps the quest
    // active, even 100 seconds ahead of the start, while ScheduleSetting alone does not.
    const struct {
        std::vector<Player::MasterQuestData::FlagBit> Flags;
        int32_t Start;
        bool IsActive;
    } Cases[] = {{{ScheduleSetting, MatchingDataSet}, -100, true},
                 {{ScheduleSetting, MatchingDataSet}, 100, false},
                 {{ScheduleSetting, MatchingDataSet}, -1000, false},
                 {{ScheduleSetting}, -100, false},
                 {{PuzzleStageSet}, 100, true},
                 {{PuzzleStageSet, MatchingDataSet}, 100, false}};
    for (const auto& [flags, start, isActive] : Cases) {
        Quest.Flags = 0;
        for (const auto flag : flags) Quest.Set(flag, true);
        SetPeriod(start, start + 500);
        EXPECT_EQ(Me->IsMasterQuestActive(), isActive) << int{Quest.Flags} << ", " << start;
    }
}

TEST_F(PlayerMasterQuestTest, ChangesOneFlagAlone) {
    Quest.Flags = 0xFF;
    Quest.Set(WatchedRewardPopup, false);
    // Only bit 0x10 may go: 0xFF becomes 0xEF.
    EXPECT_EQ(Quest.Flags, 0xEF);
    EXPECT_FALSE(Quest.IsOn(WatchedRewardPopup));
    EXPECT_TRUE(Quest.IsOn(PuzzleStageSet));
}

TEST_F(PlayerMasterQuestTest, RanksByScoreThenByWhoWasFirst) {
    const auto add = [&](const char* id, int32_t score, int32_t time, int32_t rank) {
        const auto user = Quest.MasterRankingMatchingUserList.Add(New<Player::MasterRankingMatchingUser>());
        user->FriendID = id;
        user->Score = score;
        user->UpdatedAt = time;
        user->Rank = rank;
    };
    add("d", 500, 1, 1);
    add("c", 700, 20, 9);
    // Ties with "c" in score and time and is added after it, yet must come out ahead. "a" has the
    // same score but reached it at 10 instead of 20, so it leads. Sorting also replaces the old
    // ranks with 1 to 4.
    add("b", 700, 20, 2);
    add("a", 700, 10, 3);
    Quest.MasterRankingMatchingUserListSort();
    int32_t rank = 0;
    for (const char* id : {"a", "b", "c", "d"}) EXPECT_EQ(Quest.GetUserData(id)->Rank, ++rank);
    EXPECT_EQ(Quest.GetUserScore("d"), 500);
    EXPECT_EQ(Quest.GetUserScore("e"), 0);
}

TEST_F(PlayerMasterQuestTest, KeepsWonStagesUntilTheServerHasThem) {
    const auto post = [](const char* session) {
        return tavro_App_API::PostMasterQuestPuzzleFinishRequest{2, "ranking", session, 3000, 1001005};
    };
    for (const char* session : {"a", "b", "c"}) Quest.AddMasterQuestPuzzleFinishRequestList(post(session));
    EXPECT_TRUE(Quest.RemoveMasterQuestPuzzleFinishRequestList(post("b")));
    EXPECT_FALSE(Quest.RemoveMasterQuestPuzzleFinishRequestList(post("b")));
    const auto waiting = Quest.GetMasterQuestPuzzleFinishRequestList();
    ASSERT_EQ(waiting.Count(), 2);
    EXPECT_TRUE(EqualFields(waiting[0], post("a")));
    EXPECT_TRUE(EqualFields(waiting[1], post("c")));

    // Two stages were won offline, so that they have no session, and the upload of the first one fails.
    auto first = post(""), second = post("");
    second.Score = 4000;
    for (const auto& win : {first, second}) Quest.AddMasterQuestPuzzleFinishRequestList(win);
    // Both wins have an empty session, so the score must tell them apart. Matching by session
    // alone could drop the win with 3000, which has not been uploaded yet.
    EXPECT_TRUE(Quest.RemoveMasterQuestPuzzleFinishRequestList(second));
    EXPECT_EQ(Quest.GetMasterQuestPuzzleFinishRequestList().Last().Score, first.Score);
}

TEST_F(PlayerMasterQuestTest, CountsPlaysForTheRankingOnly) {
    const auto countOne = [&] {
        // Starts from 0 each time, so the result shows whether this one play was counted. That
        // takes PuzzleStageSet, a running period and a connection; the checks below take away one
        // of them at a time.
        Quest.CurrentRankingNormalPlayNum = 0;
        Quest.AddCurrentRankingNormalPlayNum(1);
        return Quest.CurrentRankingNormalPlayNum;
    };
    SetPeriod(-100, 100);
    EXPECT_EQ(countOne(), 0);
    Quest.Set(PuzzleStageSet, true);
    EXPECT_EQ(countOne(), 1);
    SetPeriod(100, 200);
    EXPECT_EQ(countOne(), 0);
    SetPeriod(-100, 100);
    AssetHooks::IsOffline = [] { return true; };
    EXPECT_EQ(countOne(), 0);
}

// --- The list of stages

struct PlayerMasterQuestStagesTest : PlayerMasterQuestTest {
    PlayerMasterQuestStagesTest() {
        UserData::Instance()->mStages = New<StageSaves>();
        Quest.MaxStageID = 1000;
    }
    // Adds stages that the player has cleared.
    void AddStages(int count, int32_t background, bool givesMaterials) {
        for (; count > 0; --count) {
            const auto stage = New<Stage>();
            stage->displayid = Table->stages.Count() + 1;
            // Numbers follow the size of the table, so they begin at 1 again once a test has
            // cleared it.
            stage->stageid = 1001000 + stage->displayid;
            stage->puzzlestage = New<PuzzleStage>();
            stage->puzzlestage->bgid = background;
            stage->puzzlestage->rewarddatas[1] = New<PuzzleStage::RewardData>();
            // The neighbouring ids 499 and 500 pin down where materials begin.
            stage->puzzlestage->rewarddatas[1]->itemid = givesMaterials ? 500 : 499;
            Table->AddStages(stage);
            Me->mLatestClearStageID = stage->stageid;
        }
    }
    // Returns the list as a text: "PPPPM" for four plain stages and one with materials.
    std::string SetUpRow() {
        Quest.SetupMasterQuestDataList();
        std::string row;
        for (const int32_t id : Quest.MasterQuestStageIdDataList)
            row += Table->GetPuzzleStage(id)->rewarddatas[1]->itemid == 500 ? 'M' : 'P';
        return row;
    }

    const Shared<StageDatas> Table = GetTables().mCurrentCityStageDatas = New<StageDatas>();
};

TEST_F(PlayerMasterQuestStagesTest, GivesMaterialsInEveryFifthQuest) {
    // Materials come where the quest number plus the place in the row is a multiple of five: from
    // quest 2 on, places 3 and 8. A full round uses four plain stages but needs more than four
    // left. With 8 plain stages the first round leaves 4, so no second one follows, while 13 plain
    // stages last for three rounds after the opening M.
    const struct {
        int Plain, Materials;
        int32_t Quest;
        const char* Row;
    } Cases[] = {{8, 2, 0, "PPPPM"}, {8, 2, 2, "PPMPPPPM"}, {13, 9, 4, "MPPPPMPPPPMPPPPM"},
                 {5, 0, 0, ""},      {4, 3, 0, ""},         {12, 1, 0, "PPPPM"}};
    int32_t background = 0;
    for (const auto& [plain, materials, quest, row] : Cases) {
        Table->stages.Clear();
        AddStages(plain, ++background, false);
        AddStages(materials, background, true);
        Quest.CurrentMasterQuestID = quest;
        EXPECT_EQ(SetUpRow(), row) << plain << ", " << materials << ", " << quest;
    }
}

TEST_F(PlayerMasterQuestStagesTest, KeepsTheSceneryOfARound) {
    for (const int32_t background : {1, 2, 3}) {
        AddStages(9, background, false);
        AddStages(2, background, true);
    }
    EXPECT_EQ(SetUpRow(), "PPPPMPPPPMPPPPMPPPPMPPPPMPPPPM");
    const List<int32_t>& stages = Quest.MasterQuestStageIdDataList;
    // Here i / 5 * 5 is the first place of the round, for example 10 for place 13, so each stage
    // is compared with the start of its own round.
    for (int i = 0; i < stages.Count(); ++i)
        EXPECT_EQ(Table->GetPuzzleStage(stages[i])->bgid, Table->GetPuzzleStage(stages[i / 5 * 5])->bgid);
}

TEST_F(PlayerMasterQuestStagesTest, LeavesOutWhatMayNotCome) {
    // Five plain stages and one with materials are just enough for one round. Losing any one of
    // them therefore empties the list, which lets each rule below be tested by a single stage.
    AddStages(5, 1, false);
    AddStages(1, 1, true);
    const auto expectNone = [&](const char* why) { EXPECT_EQ(SetUpRow(), "") << why; };
    EXPECT_EQ(SetUpRow(), "PPPPM");
    Quest.MaxStageID = 5;
    expectNone("numbers beyond the highest");
    Quest.MaxStageID = 6;
    Me->mLatestClearStageID = 1001005;
    expectNone("not cleared");
    Me->mLatestClearStageID = 1001006;
    Table->GetPuzzleStage(1001003)->masterquestexclusion = 1;
    expectNone("excluded");
    GetTables().mCurrentCityStageDatas = nullptr;
    Item::LotteryItemData& prize = *UserData::Instance()->mItem->MasterQuestLotteryItemData;
    // Setting up the list also discards the drawn prize, even without a stage table. ChanceType
    // stays, and both ids become -1.
    prize = {.ChanceType = 2, .Id = 30, .Num = 1, .IsLottery = true, .PlayNum = 4, .StageID = 1001001};
    Quest.SetupMasterQuestDataList();
    EXPECT_TRUE(EqualFields(prize, {.ChanceType = 2, .Id = -1, .StageID = -1}));
    EXPECT_EQ(Me->GetMasterQuestStageId(), 0);
}

TEST_F(PlayerMasterQuestStagesTest, BeginsWithTheFirstStageAgain) {
    Quest.MasterQuestStageIdDataList = {1001007, 1001008, 1001009};
    // Index 5 lies beyond the three stages and gives the first one. A remainder would give place 2
    // and thus 1001009.
    for (const auto& [index, now, next] :
         {std::tuple(0, 1001007, 1001008), {2, 1001009, 1001007}, {5, 1001007, 1001007}}) {
        Quest.CurrentMasterQuestTableIndex = index;
        EXPECT_EQ(Me->GetMasterQuestStageId(), now);
        EXPECT_EQ(Me->GetNextMasterQuestStageId(), next);
    }
}

} // namespace
} // namespace Data::User

#include "save/PlayerMasterQuestData.h"

#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "server/records/ContestRecords.h"

namespace Data::User {
namespace {

using enum Player::MasterQuestData::FlagBit;

struct PlayerMasterQuestTest : GameTest {
    const Shared<Player> Me = UserData::Instance()->mPlayer;
    Player::MasterQuestData& Quest = *Me->MasterQuestSaveData;
    const int32_t Now = static_cast<int32_t>(DateTimeUtil::NowSeconds());

    void SetPeriod(int32_t start, int32_t end) {
        Quest.ValidAt = Now + start;
        Quest.InvalidAt = Now + end;
    }
};

TEST_F(PlayerMasterQuestTest, RunsInItsPeriodAndBeforeTheRankingIsKnown) {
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
}

TEST_F(PlayerMasterQuestTest, CountsPlaysForTheRankingOnly) {
    const auto countOne = [&] {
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
    GetAssetHooks().IsOffline = [] { return true; };
    EXPECT_EQ(countOne(), 0);
}

} // namespace
} // namespace Data::User

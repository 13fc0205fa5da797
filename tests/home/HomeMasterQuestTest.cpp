/*
 * Checks how the season of the master quest follows the server's settings and the player's
 * progress. The tests change the settings or the season in the save, call Follow(), and read the
 * season's counter, its flags and the popups requested from the home. Follow() may run many times
 * within one season, so repeating it must change nothing until a stage, a date or a flag has
 * changed.
 */
#include "home/HomeMasterQuest.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/puzzle/StageIDHelper.h"
#include "home/HomeRequests.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "ui/PopupTest.h"

namespace {

using Season = Data::User::Player::MasterQuestData;
using enum Season::FlagBit;

struct HomeMasterQuestTest : PopupTest {
    static constexpr int64_t Start = 1'800'000'000;
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    const Shared<SettingManifest> Settings = New<SettingManifest>();
    Season& Now = *Data::UserData::Instance()->mPlayer->MasterQuestSaveData;

    HomeMasterQuestTest() {
        DateTimeUtil::SetServerTime(Start);
        Settings->maxstage = 60;
        GetTables().mSettingManifest = Settings;
    }
    void Follow() { HomeMasterQuest::FollowSeason(*Home, true); }
    void WinLastStage() {
        Data::UserData::Instance()->mPlayer->mLatestClearStageID =
            StageIDHelper::DisplayIDToStageID(Settings->maxstage);
    }
    // Puts the season between its end, ten seconds ago, and the end of its buffer, when a result
    // can still be shown. The player is the sole entry in the ranking and is found by the friend
    // code.
    void EndRanking(int32_t score) {
        Now.Set(WatchedStartPopup, true);
        Now.Set(MatchingDataSet, true);
        Now.InvalidAt = Start - 10;
        Now.BufferedAt = Start + 1000;
        const auto me = New<Data::User::Player::MasterRankingMatchingUser>();
        me->FriendID = Data::UserData::Instance()->mPlayer->FriendCode;
        me->Score = score;
        Now.MasterRankingMatchingUserList.Add(me);
    }
};

// While the new stages are still 100 seconds away, two calls leave the counter at 1. Once they are
// open, the version becomes "80" and the counter starts again at 1 instead of rising to 2.
TEST_F(HomeMasterQuestTest, ASeasonGoesWithTheStagesOfTheServer) {
    Settings->openstage_time = Start + 100;
    Follow();
    Follow();
    EXPECT_EQ(Now.MaxStageID, 60);
    EXPECT_EQ(Now.MasterQuestCount, 1);
    Settings->openstage_time = Start - 100;
    Settings->maxstage = 80;
    Follow();
    EXPECT_EQ(Now.CurrentMasterQuestVersion, "80");
    EXPECT_EQ(Now.MasterQuestCount, 1) << "it counts anew";
    EXPECT_FALSE(Home->Requests->MasterRankingStartPopupRequest) << "the last stage is still to be won";
    WinLastStage();
    Follow();
    EXPECT_TRUE(Home->Requests->MasterRankingStartPopupRequest);
}

TEST_F(HomeMasterQuestTest, OnlyWhoHasPlayedSeesAResult) {
    // The order of the scores matters: 0 shows no result and moves straight on to the next season,
    // which the round with 5 then uses. That one keeps its number, since its result has yet to be
    // seen.
    for (const int32_t score : {0, 5}) {
        Follow();
        WinLastStage();
        EndRanking(score);
        const int32_t count = Now.MasterQuestCount;
        Follow();
        EXPECT_EQ(Home->Requests->MasterRankingResultPopupRequest, score > 0);
        EXPECT_EQ(Now.MasterQuestCount, score > 0 ? count : count + 1);
    }
    // Seeing the reward is what releases the season, so the next call can begin another and drop
    // the old matching data.
    Now.Set(WatchedRewardPopup, true);
    Follow();
    EXPECT_FALSE(Now.IsOn(MatchingDataSet)) << "the next one has begun";
}

} // namespace

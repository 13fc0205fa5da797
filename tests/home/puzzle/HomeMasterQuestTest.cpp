/*
 * Checks the master quest from the start of a season to its result, including the play buttons,
 * missing connections and wrong clocks. Follow() compares the season in the save with the server's
 * settings and time, and leaves requests for popups at the home; the popup tasks then run
 * separately through Run() and set the flags that decide what the next Follow() does. Tests that
 * run those tasks or judge the buttons call GiveButtons() first. Within a test, progress and
 * ranking are set after a first Follow(), because that call begins the season they belong to.
 */
#include "home/puzzle/HomeMasterQuest.h"

#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/async/WorkerPool.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/platform/Device.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeRequests.h"
#include "home/puzzle/HomeBtnPlay.h"
#include "home/puzzle/HomePlayButtons.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "ui/PopupTest.h"
#include "ui/buttons/TavroButton.h"

namespace {

using Season = Data::User::Player::MasterQuestData;
using enum Season::FlagBit;

struct HomeMasterQuestTest : PopupTest {
    static constexpr int64_t Start = 1'800'000'000;
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    const Shared<SettingManifest> Settings = New<SettingManifest>();
    // Refers to the season in the save as it was when the fixture was made. After a restart the
    // season has to be fetched from UserData again.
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
    // One template serves for all three buttons, and the dummy is the button component on the hard
    // one. Loading takes some frames, so the wait ends only when the last button of the loop is
    // there.
    void GiveButtons() {
        const auto give = [this](const Shared<Template>& original) {
            for (Ref<HomeBtnPlay>* button : {&Home->mPlayBtnNormal, &Home->mPlayBtnHard, &Home->mPlayBtnMaster})
                *button = Instantiate(original->Get<HomeBtnPlay>(), Manager->GetTransform());
            Home->mPlayBtnDummyCommingSoon = Home->mPlayBtnHard->GetComponent<TavroButton>();
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("HomePlayButton", {Process, give},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Home->mPlayBtnMaster); });
    }
    void Run(const Task<>& job) {
        const auto running = StartProcessTask(job);
        RunUntil([&] { return !running.IsRunning(); });
        // Leaves time for what the task has set off but doesn't wait for itself.
        Frames(20);
    }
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

TEST_F(HomeMasterQuestTest, ASeasonGoesWithTheStagesOfTheServer) {
    Settings->openstage_time = Start + 100;
    Follow();
    Follow();
    EXPECT_EQ(Now.MaxStageID, 60);
    EXPECT_EQ(Now.MasterQuestCount, 1);
    Settings->openstage_time = Start - 100;
    Settings->maxstage = 80;
    // The stages of the settings count only once openstage_time has passed. The version then
    // follows maxstage, from 60 to "80".
    Follow();
    EXPECT_EQ(Now.CurrentMasterQuestVersion, "80");
    EXPECT_EQ(Now.MasterQuestCount, 1) << "it counts anew";
    EXPECT_FALSE(Home->Requests->MasterRankingStartPopupRequest) << "the last stage is still to be won";
    WinLastStage();
    Follow();
    EXPECT_TRUE(Home->Requests->MasterRankingStartPopupRequest);
}

TEST_F(HomeMasterQuestTest, OnlyWhoHasPlayedSeesAResult) {
    for (const int32_t score : {0, 5}) {
        Follow();
        WinLastStage();
        EndRanking(score);
        // Read between the two calls, so that it holds the number of the season whose ranking has
        // just been ended. With a score of 0 the second call raises it by one, with 5 it stays.
        const int32_t count = Now.MasterQuestCount;
        Follow();
        EXPECT_EQ(Home->Requests->MasterRankingResultPopupRequest, score > 0);
        EXPECT_EQ(Now.MasterQuestCount, score > 0 ? count : count + 1);
    }
    Now.Set(WatchedRewardPopup, true);
    Follow();
    EXPECT_FALSE(Now.IsOn(MatchingDataSet)) << "the next one has begun";

    // The round with the score 5 had set this request, so it is cleared to make the next check
    // mean something.
    Home->Requests->MasterRankingResultPopupRequest = false;
    EndRanking(0);
    // The ranking says 0, but a finished puzzle with a score of 6 still waits to be sent for the
    // same season and version. That counts as having played, so the result is due.
    Now.AddMasterQuestPuzzleFinishRequestList(
        {.MasterRankingCount = Now.MasterQuestCount, .MasterRankingID = Now.CurrentMasterQuestVersion, .Score = 6});
    Follow();
    EXPECT_TRUE(Home->Requests->MasterRankingResultPopupRequest) << "the server has not heard of the win";
}

// A season that began while the clock was ahead would otherwise hide the button for its stages until that date.
TEST_F(HomeMasterQuestTest, ATermThatAClockHasBegunAheadBeginsAnewADayLater) {
    constexpr int32_t Day = 86'400;
    Follow();
    // The season lies wholly in the future: seen from Start it begins in 54 days and ends in 61.
    Now.ValidAt = Start + 54 * Day;
    Now.InvalidAt = Now.BufferedAt = Start + 61 * Day;
    const int32_t count = Now.MasterQuestCount;
    Data::UserData::Instance()->SaveAll();
    // Acts as a new start of the game at the given time. The save is the only thing that carries
    // over, so whatever the wait of a day is measured by must be kept there.
    const auto startAt = [&](int64_t time) {
        // The restart comes only after the workers are done, so that it doesn't cut off work begun
        // before it.
        FinishWorkers();
        Restart();
        OpenCanvas();
        DateTimeUtil::SetServerTime(time);
        GetTables().mSettingManifest = Settings;
        const Ref<HomeGame> home = SceneObject::Create("Home")->AddComponent<HomeGame>();
        // The second call must not begin yet another season, which would raise the counter twice.
        HomeMasterQuest::FollowSeason(*home, true);
        HomeMasterQuest::FollowSeason(*home, true);
        return Data::UserData::Instance()->mPlayer->MasterQuestSaveData->MasterQuestCount;
    };
    EXPECT_EQ(startAt(Start), count) << "the clock of this start may be the wrong one";
    EXPECT_EQ(startAt(Start + Day / 2), count);
    EXPECT_EQ(startAt(Start + Day), count + 1);
    // The season begun a day after Start is a normal one, so two days later it is still running
    // and the counter stays.
    EXPECT_EQ(startAt(Start + 3 * Day), count + 1);
}

// If the server refuses to send the result, it is requested again at the next visit, but not in every frame.
TEST_F(HomeMasterQuestTest, WaitsWithAResultThatTheServerKeepsBack) {
    GiveButtons();
    Follow();
    WinLastStage();
    EndRanking(5);
    Device::Get().FixedReachability = Network::Local;
    // The server answers, but its empty object holds no result.
    Web.On("/", {.Body = "{}"});
    Run(HomeMasterQuest::OnShowMasterRankingResultPop_Enter(*Home));
    // The reward stays unseen, or the next Follow() would begin a new season and the result would
    // be lost. The request itself is cleared, which keeps the popup from being tried again during
    // this visit.
    EXPECT_FALSE(Now.IsOn(WatchedRewardPopup));
    EXPECT_FALSE(Home->Requests->MasterRankingResultPopupRequest);
    Follow();
    EXPECT_TRUE(Home->Requests->MasterRankingResultPopupRequest) << "at the next visit";
}

TEST_F(HomeMasterQuestTest, OpensItsStagesWithoutAServer) {
    GiveButtons();
    Follow();
    WinLastStage();
    GetService().OfflineMode = true;
    Run(HomeMasterQuest::OnShowDialogBeginMasterRanking_Enter(*Home));
    // The stages and the start popup have separate flags: offline the stages are set up and the
    // tutorial is requested, while the popup remains unseen.
    EXPECT_TRUE(Now.IsOn(PuzzleStageSet));
    EXPECT_FALSE(Now.IsOn(WatchedStartPopup));
    EXPECT_TRUE(TutorialUIManager::Instance()->FindRequest(Define::IslandTutorialData::Id::MasterQuestPlay));
}

// The stages can be played between two seasons: no new one begins offline, and online the last result may be pending.
TEST_F(HomeMasterQuestTest, LeavesStagesToPlayBetweenTwoTerms) {
    GiveButtons();
    Follow();
    WinLastStage();
    EndRanking(5);
    Now.Set(PuzzleStageSet, true);
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    for (const bool hasWonAll : {false, true}) {
        // The current stage is 61. With a highest stage of 80 it is an ordinary one and the master
        // button stays hidden; with 60 it lies beyond the last, so the button must appear although
        // the ranking has ended.
        player.mMaxStageDisplayID = hasWonAll ? Settings->maxstage : Settings->maxstage + 20;
        player.SetCurrentStageID(StageIDHelper::DisplayIDToStageID(Settings->maxstage + 1));
        Home->Plays->EnableJudgePlayButtonUI();
        EXPECT_EQ(Home->mPlayBtnMaster->GetSceneObject()->IsActive(), hasWonAll);
    }
}

} // namespace

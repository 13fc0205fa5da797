#include "StagesTest.h"
#include "app/states/GameStateTransition.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Migrate.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/describe/Json.h"
#include "engine/files/Preferences.h"
#include "engine/frame/FrameLoop.h"
#include "puzzle/stage/StageLessons.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/stories/StoryPlaySaves.h"
#include "server/records/BackupRecords.h"
#include "social/UserDataManager.h"

namespace {

struct StagesRoadTest : StagesTest {
    static constexpr int32_t MostJewels = 30; // that a stage gives
    static int32_t CurrentStage() { return Data::UserData::Instance()->mPlayer->mCurrentStageID; }
    static int32_t Jewels() { return Data::UserData::Instance()->mItem->FreeJewel(); }
    static bool ShowsResult() {
        const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
        return front && front->Id() == "PuzzleWinPopup";
    }
    // Returns the last stage that is won in the server's copy of the save, or 0 if there is no copy.
    int32_t LevelOnServer() const {
        Text copy;
        for (const GameServer::Request& request : Server.Heard())
            if (request.Operation == "PutGamedataBackup") copy = request.Body;
        return copy.IsEmpty() ? 0 : Json::Read<tavro_App_API::SaveGameDataRequest>(copy.View()).VerifyParam->Level;
    }
    // Wins the stage, and returns before its result.
    void WatchFireworks() {
        for (const auto& phase : GetStageContext().mPuzzleStageParData->mNewClearConditions)
            phase->mClearConditions.Clear(); // a stage without goals is won at once
        RunUntil(
            [] {
                ObeyLesson(*Game());
                return Game()->Flow->mState == STATE::WIN_SPPOWAIT;
            },
            20000);
    }
};

TEST_F(StagesRoadTest, LeadsANewPlayerFromStageToStage) {
    StartPlaying();
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::MewkinChanceResult);
    for (int32_t stage = 1; stage <= 10; ++stage) {
        EXPECT_EQ(Stage(), stage);
        Win();
        LeaveResult();
        GoOnTo(stage + 1);
    }
    constexpr int32_t BeforeFourth = 1;
    EXPECT_TRUE(Data::UserData::Instance()->mStoryPlaySaves->IsPlayed(BeforeFourth)) << "it is told at home";
}

// The window is closed during the fireworks, before the result of the stage.
TEST_F(StagesRoadTest, AWinCountsAsSoonAsTheGoalsAreReached) {
    StartPlaying();
    WatchFireworks();
    const int32_t won = CurrentStage(), jewels = Jewels();
    FrameLoop::RequestQuit();
    Frames();
    EXPECT_EQ(CurrentStage(), won + 1);
    EXPECT_EQ(Jewels(), jewels + MostJewels) << "those of the fireworks come at once";
    Await([] { return !UserDataManager::Instance()->IsUploading(); });
    EXPECT_EQ(LevelOnServer(), 1);
    EXPECT_FALSE(ShowsResult());
}

// The player may sign in on another device while the window is still open here.
TEST_F(StagesRoadTest, AWinOfALinkedGameReachesTheServerAtOnce) {
    StartPlaying();
    Preferences::SetText(Define::Migrate::Accounts[1].SaveKey, "linked");
    WatchFireworks();
    EXPECT_EQ(LevelOnServer(), 0);
    Await([this] { return LevelOnServer() == 1; });
}

// For example, because the player has signed in on another device.
TEST_F(StagesRoadTest, AWinCountsAlsoIfTheGameReturnsToTheTitle) {
    StartPlaying();
    WatchFireworks();
    const int32_t won = CurrentStage(), jewels = Jewels();
    GameStateTransition::Restart();
    Await([] { return CanPlay() || ShowsResult(); });
    EXPECT_FALSE(ShowsResult());
    EXPECT_EQ(CurrentStage(), won + 1);
    EXPECT_EQ(Jewels(), jewels + MostJewels);
}

// After a lost or a won stage, the game only leads to the title.
TEST_F(StagesRoadTest, MaintenanceLeadsFromAStageToTheTitle) {
    constexpr int32_t Fourth = 1001004; // the first stage after which the result offers the next one
    const auto goToTitle = [this] {
        Answer("GotoTitleMaintenancePopup", "Panel/Buttons/OK");
        Await(CanPlay);
    };
    Begin();
    Await(CanPlay);
    Data::UserData::Instance()->mPlayer->SetCurrentStageID(Fourth);
    Data::UserData::Instance()->SavePlayerData(); // the title loads the save again
    Press("DefaultCanvas/TitleScreen/Play");
    Download();
    Await([] { return HasBegun(); });
    RunUntil([] {
        ObeyLesson(*Game());
        return Game()->Flow->mState == STATE::NORMAL && Game()->Flow->IsAtRest() && !Game()->Lessons->IsRunning();
    });
    GetService().RequestMaintenancePopup = true;
    Game()->Score->moveNum = 0;
    Answer("RetryPopup", "Panel/Close");
    goToTitle();

    Press("DefaultCanvas/TitleScreen/Play");
    Win();
    GetService().RequestMaintenancePopup = true;
    Await([] { return IsFront("PuzzleWinPopup"); });
    PressOneOf({"PuzzleWinPopup/Panel/Buttons/Next"});
    goToTitle();
}

} // namespace

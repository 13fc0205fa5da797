#include "StagesTest.h"
#include "core/define/IslandTutorialData.h"
#include "puzzle/stage/StageLessons.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/stories/StoryPlaySaves.h"

namespace {

struct StagesRoadTest : StagesTest {};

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

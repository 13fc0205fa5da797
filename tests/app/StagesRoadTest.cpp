#include "StagesTest.h"
#include "core/define/IslandTutorialData.h"
#include "puzzle/stage/StageLessons.h"
#include "save/UserData.h"
#include "save/player/Player.h"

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
}

// There is nothing else to do.
TEST_F(StagesRoadTest, MaintenanceLeadsFromALostStageToTheTitle) {
    StartPlaying();
    RunUntil([] {
        ObeyLesson(*Game());
        return Game()->Flow->mState == STATE::NORMAL && Game()->Flow->IsAtRest() && !Game()->Lessons->IsRunning();
    });
    GetService().RequestMaintenancePopup = true;
    Game()->Score->moveNum = 0;
    Answer("RetryPopup", "Panel/Close");
    Answer("GotoTitleMaintenancePopup", "Panel/Buttons/OK");
    Await(CanPlay);
}

} // namespace

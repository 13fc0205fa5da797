#include "StagesTest.h"
#include "core/define/IslandTutorialData.h"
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

} // namespace

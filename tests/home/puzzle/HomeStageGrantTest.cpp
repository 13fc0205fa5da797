/*
 * Grants a player progress up to one stage of a city, then checks the latest cleared stage
 * together with the saved results of the stages before and after it.
 */
#include "home/puzzle/HomeStageGrant.h"

#include "design/puzzle/StageIDHelper.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "ui/PopupTest.h"

namespace {

struct HomeStageGrantTest : PopupTest {
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static auto Result(int32_t order) {
        return Save().mStages->GetPuzzleStageSave(StageIDHelper::OrderIDToStageID(1, order));
    }
    // There is no result to read until the task has ended, so the frames run on until then.
    bool Grant(int32_t city, int32_t order, uint8_t star) {
        const auto granted = StartProcessTask(HomeStageGrant::GrantCityStageProgressAsync(city, order, star));
        RunUntil([&] { return !granted.IsRunning(); });
        return *granted.Result();
    }
};

TEST_F(HomeStageGrantTest, WinsAllStagesUpToOne) {
    Save().mPlayer->mLatestClearStageID = StageIDHelper::OrderIDToStageID(1, 3);
    // Stage 3 counts as won earlier with 7 points. The grant must keep that score, while stage 4,
    // still without one, gets more.
    Result(3)->SetScore(7);
    EXPECT_TRUE(Grant(1, 5, 2));
    EXPECT_EQ(StageIDHelper::StageIDToDisplayID(Save().mPlayer->mLatestClearStageID), 5);
    EXPECT_EQ(Save().mPlayer->CurrentStageDisplayID(), 6);
    EXPECT_EQ(Result(3)->Score(), 7) << "it was won before";
    EXPECT_GT(Result(4)->Score(), 7);
    EXPECT_TRUE(Result(5)->IsClear());
    EXPECT_FALSE(Result(6)->IsClear());
    // The latest cleared stage is 5 by now, so a grant up to 2 is refused.
    EXPECT_FALSE(Grant(1, 2, 3)) << "the player is further already";
    EXPECT_FALSE(Grant(1, 99999, 3)) << "there is no such stage";
}

} // namespace

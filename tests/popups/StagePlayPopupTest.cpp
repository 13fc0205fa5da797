#include "popups/puzzle/StagePlayPopup.h"

#include "app/StageContext.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

struct StagePlayPopupTest : PopupTest {
    int Played = 0, Cancelled = 0;

    bool Choose(int32_t stage) {
        const auto chosen = StartProcessTask(StageLaunch::Choose(stage));
        RunUntil([&] { return !chosen.IsRunning(); });
        return *chosen.Result();
    }
    Ref<StagePlayPopup> Offer(bool isRetry = false) {
        StagePlayPopup::Open(isRetry, {Process, [this] { ++Played; }}, {Process, [this] { ++Cancelled; }});
        Ref<StagePlayPopup> popup;
        RunUntil([&] {
            popup = Manager->CurrentPopup().As<StagePlayPopup>();
            return popup && popup->IsPlayable() && !popup->IsBusy();
        });
        return popup;
    }
};

TEST_F(StagePlayPopupTest, OffersTheNextStageAndStartsIt) {
    ASSERT_TRUE(Choose(StageLaunch::NextStageId()));
    EXPECT_EQ(GetStageContext().mStage->displayid, 1);
    EXPECT_GT(GetStageContext().mPuzzleStageParData->MoveLimit, 0);
    Offer();
    Press("Play");
    RunUntil([&] { return Played == 1; });
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    Frames(3);
    EXPECT_EQ(Played, 1);
    EXPECT_EQ(Cancelled, 0);

    Offer();
    Press("Close");
    RunUntil([&] { return Cancelled == 1; });
    EXPECT_EQ(Played, 1);
}

TEST_F(StagePlayPopupTest, AStageThatIsNotThereChangesNothing) {
    ASSERT_TRUE(Choose(StageLaunch::NextStageId()));
    EXPECT_FALSE(Choose(1009999));
    EXPECT_EQ(GetStageContext().mStage->displayid, 1);
}

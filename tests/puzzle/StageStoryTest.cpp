#include "puzzle/stage/StageStory.h"

#include "core/define/Stage.h"
#include "core/hooks/StageHooks.h"
#include "design/DesignTables.h"
#include "design/puzzle/StageDatas.h"
#include "design/stories/StoryPlayDatas.h"
#include "session/StageContext.h"
#include "ui/PopupTest.h"

struct StageStoryTest : PopupTest {};

// A story that can't be shown is played another time.
TEST_F(StageStoryTest, PlaysOnce) {
    const auto stories = GetTables().mStoryPlayDatas = New<StoryPlayDatas>();
    stories->datas.Add(7, New<StoryPlayDatas::StoryPlayData>(StoryPlayDatas::StoryPlayData{
                              .uniqueid = 7,
                              .storyid = 70,
                              .stagedisplayid = 3,
                              .timing = static_cast<int32_t>(StoryPlayDatas::TIMING::PUZZLE_CLEAR)}));
    stories->Initilize();
    GetStageContext().mStage = New<Stage>();
    GetStageContext().mStage->displayid = 3;
    GetStageContext().mStageType = Define::Stage::StageType::Event;
    List<int32_t> played = List<int32_t>::Empty();
    bool canShow = false;
    StageHooks::PlayStory = [&](int32_t story, int32_t, const Callback<bool>& ended) {
        played.Add(story);
        ended(canShow);
    };
    const auto play = [this](Task<bool> (*part)()) {
        const auto playing = StartProcessTask(part());
        RunUntil([&] { return !playing.IsRunning(); });
        return *playing.Result();
    };
    EXPECT_FALSE(play(StageStory::PlayAfterWin)) << "an event has a third stage, too";
    GetStageContext().mStageType = Define::Stage::StageType::Normal;
    EXPECT_FALSE(play(StageStory::PlayBefore)) << "it belongs to the end";
    EXPECT_FALSE(play(StageStory::PlayAfterWin));
    canShow = true;
    EXPECT_TRUE(play(StageStory::PlayAfterWin));
    EXPECT_FALSE(play(StageStory::PlayAfterWin));
    EXPECT_EQ(played, List<int32_t>({70, 70}));
}

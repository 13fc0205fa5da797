/*
 * Checks when a stage's story is played and that it isn't repeated once it has been shown. A table
 * with a single story, bound to the end of stage 3, is set up along with a stage context, and a
 * hook takes the place of the story window. The test then changes the stage, its type and the
 * hook's answer, and compares the returned values and the list of requested stories.
 */
#include "puzzle/stage/StageStory.h"

#include "core/define/Stage.h"
#include "core/hooks/StageHooks.h"
#include "design/DesignTables.h"
#include "design/puzzle/StageDatas.h"
#include "design/stories/StoryPlayDatas.h"
#include "save/UserData.h"
#include "save/stories/StoryPlaySaves.h"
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
    // The hook notes each request and answers at once with canShow, which is captured by reference
    // so that the test can change it later.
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
    // The two entries are the refused attempt and the shown one; the calls before and after them
    // never reached the hook.
    EXPECT_EQ(played, List<int32_t>({70, 70}));

    // The window was closed during the story, so it comes before the next stage.
    played.Clear();
    // Fresh saves forget that the story was shown, so it is due again.
    Data::UserData::Instance()->mStoryPlaySaves = New<Data::User::StoryPlaySaves>();
    // None of these may catch up on the story: stage 5 isn't the one right after stage 3, and the
    // other two have number 4 but another type.
    for (const auto& [stage, type] :
         {std::pair(5, Define::Stage::StageType::Normal), std::pair(4, Define::Stage::StageType::EndContents),
          std::pair(4, Define::Stage::StageType::Sub)}) {
        GetStageContext().mStage->displayid = stage;
        GetStageContext().mStageType = type;
        play(StageStory::PlayBefore);
    }
    EXPECT_TRUE(played.IsEmpty());
    GetStageContext().mStageType = Define::Stage::StageType::Normal;
    // The display id is still 4 from the loop, so only the type had to be restored. The first call
    // plays the story and the second finds it done.
    for (int i = 0; i < 2; ++i) play(StageStory::PlayBefore);
    EXPECT_EQ(played, List<int32_t>({70}));
}

#include "puzzle/stage/StageStory.h"

#include "core/define/Stage.h"
#include "core/hooks/StageHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/puzzle/StageDatas.h"
#include "design/stories/StoryPlayDatas.h"
#include "engine/async/Reply.h"
#include "save/UserData.h"
#include "save/stories/StoryPlaySaves.h"
#include "session/StageContext.h"

namespace {

using TIMING = StoryPlayDatas::TIMING;

// Returns null if there is no story, or if the player has seen it. Excludes events and tours, since their stages have
// the same numbers as those of the city. back is 1 for the stage before this one.
Shared<StoryPlayDatas::StoryPlayData> Find(TIMING timing, int32_t back = 0) {
    const Shared<StoryPlayDatas> stories = GetTables().mStoryPlayDatas;
    const Shared<Stage> stage = GetStageContext().mStage;
    const bool isOfCity = GetStageContext().mStageType == Define::Stage::StageType::Normal;
    if (!stories || !stage || !isOfCity || StageHooks::IsTestPlay()) return nullptr;
    const auto story = stories->GetDataFromStageDisplayID(stage->displayid - back, timing);
    return story && !Data::UserData::Instance()->mStoryPlaySaves->IsPlayed(story->uniqueid) ? story : nullptr;
}

Task<bool> Play(TIMING timing, int32_t back = 0) {
    const auto story = Find(timing, back);
    if (!story) co_return false;
    const Shared<IslandData> island = GetTables().IslandMasterData;
    const Reply<bool> ended;
    StageHooks::PlayStory(story->storyid, island ? island->GetProgressIdFromStoryId(story->storyid) : 0, ended);
    if (!co_await ended.Get()) co_return false; // the story couldn't be shown, and will be tried again
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mStoryPlaySaves->SetPlayed(story->uniqueid);
    data->SaveStoryDemoData();
    co_return true;
}

} // namespace

Task<bool> StageStory::PlayBefore() {
    co_await Play(TIMING::PUZZLE_CLEAR, 1); // the window may have been closed before that story was over
    co_return co_await Play(TIMING::PUZZLE_START);
}
bool StageStory::IsDueAfterWin() { return static_cast<bool>(Find(TIMING::PUZZLE_CLEAR)); }
Task<bool> StageStory::PlayAfterWin() { return Play(TIMING::PUZZLE_CLEAR); }

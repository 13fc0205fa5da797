/*
 * Finds the story for a stage and a moment. Initilize distributes the stories over one array per
 * stage, indexed by timing, and lookups read only these arrays.
 */
#include "design/stories/StoryPlayDatas.h"

#include "engine/files/Log.h"
#include "engine/text/Format.h"

DESCRIBE(StoryPlayDatas::StoryPlayData, POSITIONAL, FIELD(uniqueid), FIELD(storyid), FIELD(stagedisplayid),
         FIELD(timing));
DESCRIBE(StoryPlayDatas, POSITIONAL, FIELD(version), FIELD(datas));

void StoryPlayDatas::Initilize() {
    timingDict.Clear();
    for (const auto& [id, story] : datas) {
        // The timing becomes an array index below, so it must lie between 0 and NUM - 1.
        if (story->timing < 0 || story->timing >= static_cast<int32_t>(TIMING::NUM)) {
            Log::Warning(Format("Story {0} never plays: it has the timing {1}.", id, story->timing));
            continue;
        }
        // If two stories share a stage and a timing, the one visited later replaces the other.
        timingDict.GetOrAdd(story->stagedisplayid)[story->timing] = story;
    }
}

Shared<StoryPlayDatas::StoryPlayData> StoryPlayDatas::GetDataFromStageDisplayID(int32_t stagedisplayid,
                                                                                TIMING timing) const {
    const Timings* stories = timingDict.Find(stagedisplayid);
    // The result is also null if the stage has stories, but none at this moment.
    return stories ? stories->at(static_cast<size_t>(timing)) : nullptr;
}

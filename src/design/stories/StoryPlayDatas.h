#pragma once

#include "core/Prelude.h"

#include <array>

// The stories that are played at stages.
struct StoryPlayDatas {
    // The moment of the story: on the way home, before the stage, or after it has been cleared.
    ENUM(TIMING, int32_t, HOME, PUZZLE_START, PUZZLE_CLEAR, NUM);

    struct StoryPlayData {
        int32_t uniqueid = 0; // id with which the save records that it has been played
        int32_t storyid = 0;
        int32_t stagedisplayid = 0;
        int32_t timing = 0; // a TIMING
        DESCRIBED(StoryPlayData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<StoryPlayData>> datas = Dict<int32_t, Shared<StoryPlayData>>::Empty();

    // By the display id of the stage. Made by Initilize.
    using Timings = std::array<Shared<StoryPlayData>, static_cast<size_t>(TIMING::NUM)>;
    Dict<int32_t, Timings> timingDict = Dict<int32_t, Timings>::Empty();

    void Initilize();
    Shared<StoryPlayData> GetDataFromStageDisplayID(int32_t stagedisplayid, TIMING timing) const;
    DESCRIBED(StoryPlayDatas);
};

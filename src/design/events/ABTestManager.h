#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

struct ABTestData;
namespace tavro_App_API {
struct Schedule;
}

// Tests in which players see different things, by the group that they were drawn into.
namespace ABTestManager {

ENUM(Kind, int32_t, PuzzleDifficulty, Sale, PuzzleTutorialSkip, LoginBonusBeginner, Stage1Change,
     PuzzleResultButtonTypeChange, OpeningSkip);
ENUM(Group, int32_t, Default, A, B, C, D, E);
// What the player has answered to the offer to skip tutorials.
ENUM(PuzzleTutorialSkipState, int32_t, None, SkipDisable, SkipEnable);
// Whether the player may skip the opening, and where that was done.
ENUM(OpeningSkipState, int32_t, None, SkipMovieAndStory, DisableSkipMovie);
ENUM(OpeningSkipTiming, int32_t, None, OpeningMovie, OpeningStoryBeforeName, OpeningStoryAfterName);

// A group of a test that the server has planned.
struct GroupInfo {
    Shared<::ABTestData> ABTestData;
    Shared<tavro_App_API::Schedule> Schedule;
};

} // namespace ABTestManager

#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

struct ABTestData;
namespace tavro_App_API {
struct Schedule;
}

// A/B tests. Each player belongs to a group, which determines what they see.
namespace ABTestManager {

ENUM(Kind, int32_t, PuzzleDifficulty, Sale, PuzzleTutorialSkip, LoginBonusBeginner, Stage1Change,
     PuzzleResultButtonTypeChange, OpeningSkip);
ENUM(Group, int32_t, Default, A, B, C, D, E);
// The player's answer when they were offered to skip tutorials.
ENUM(PuzzleTutorialSkipState, int32_t, None, SkipDisable, SkipEnable);
// Whether the player may skip the opening, and at which point they did.
ENUM(OpeningSkipState, int32_t, None, SkipMovieAndStory, DisableSkipMovie);
ENUM(OpeningSkipTiming, int32_t, None, OpeningMovie, OpeningStoryBeforeName, OpeningStoryAfterName);

// A group of a scheduled test.
struct GroupInfo {
    Shared<::ABTestData> ABTestData;
    Shared<tavro_App_API::Schedule> Schedule;
};

} // namespace ABTestManager

#pragma once

#include "design/events/ABTestManager.h"

// A/B tests of the server, and what they change for the player.
namespace ABTestManager {

void AddManifest(const Shared<ABTestData>& data, const Shared<tavro_App_API::Schedule>& schedule);
// Assigns the player to a group of each new test or, if isExistABTest is false, removes them from all tests. The caller
// saves the player.
void JudgeABTestGroup(bool isExistABTest);

// Returns the number of moves for the player's group. After a test has ended, everything is as before.
int32_t ExecuteABTestPuzzleDifficulty(int32_t moveNumOrigin);
bool IsPuzzleStage1Change(); // whether the player gets a different first stage
int32_t GetPuzzleResultButtonType(int32_t defaultType);
OpeningSkipState GetOpeningSkipState();
// Whether to ask the player now about skipping the puzzle lessons, and whether this lesson is skipped.
bool IsConfirmABTestPuzzleTutorialSkip(int32_t tutorialid);
bool IsPuzzleTutorialSkip(int32_t tutorialid);

// Notes where the player has skipped the opening during this run; None if it wasn't skipped.
void EnableOpeningSkip(OpeningSkipTiming timing);
OpeningSkipTiming GetOpeningSkipTiming();

} // namespace ABTestManager

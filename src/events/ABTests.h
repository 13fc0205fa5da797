#pragma once

#include "design/events/ABTestManager.h"

// The tests that the server runs, and what they change for the player.
namespace ABTestManager {

void AddManifest(const Shared<ABTestData>& data, const Shared<tavro_App_API::Schedule>& schedule);
// Draws the player into a group of each new test. The caller saves the player.
void JudgeABTestGroup(bool isExistABTest);

// A test that is over leaves the player, and what it has changed is as it was.
int32_t ExecuteABTestPuzzleDifficulty(int32_t moveNumOrigin);
bool IsPuzzleStage1Change(); // another first stage
int32_t GetPuzzleResultButtonType(int32_t defaultType);
OpeningSkipState GetOpeningSkipState();
// Whether to ask the player now to skip the lessons of the puzzle, and whether this one is skipped.
bool IsConfirmABTestPuzzleTutorialSkip(int32_t tutorialid);
bool IsPuzzleTutorialSkip(int32_t tutorialid);

// Where the player has skipped the opening in this run; None if it was not skipped.
void EnableOpeningSkip(OpeningSkipTiming timing);
OpeningSkipTiming GetOpeningSkipTiming();

} // namespace ABTestManager

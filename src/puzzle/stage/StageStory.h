#pragma once

#include "engine/async/Task.h"

// Plays the stories that belong to stages, each only once.
namespace StageStory {

// PlayBefore and PlayAfterWin return true if a story was played.
Task<bool> PlayBefore();
bool IsDueAfterWin();
Task<bool> PlayAfterWin();

} // namespace StageStory

#pragma once

#include "engine/async/Task.h"

// The stories that belong to stages. Each plays once.
namespace StageStory {

// Whether a story has played.
Task<bool> PlayBefore();
bool IsDueAfterWin();
Task<bool> PlayAfterWin();

} // namespace StageStory

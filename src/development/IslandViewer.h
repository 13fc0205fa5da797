#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Opens the island without the rest of the game, in the state after one of its steps:
//     build/tavro --show=HomeRoot --step=S0004_11 --hour=21
namespace IslandViewer {

// Completes the step and all steps that it requires, as if the player had done so. "all" completes every step.
void DebugInitProgress(const Text& step);

// Builds the island. An empty step or hour leaves the save's own.
Task<> Build(Text step, Text hour);

} // namespace IslandViewer

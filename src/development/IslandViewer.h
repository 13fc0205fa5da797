#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Opens the island without the rest of the game, as it is after one of its steps:
//     build/tavro --show=HomeRoot --step=S0004_11 --hour=21
namespace IslandViewer {

// The step and all that it needs, as if the player had made them. With "all" it is all there is.
void DebugInitProgress(const Text& step);

// What is left out is as the save has it.
Task<> Build(Text step, Text hour);

} // namespace IslandViewer

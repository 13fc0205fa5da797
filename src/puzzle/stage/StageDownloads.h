#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Asks the player between two stages to download updates or missing parts of the game.
namespace StageDownloads {

ENUM(Answer, int32_t, GoOn, StartOver, GoHome); // StartOver: the stages reload with the new files

Task<Answer> Check();

} // namespace StageDownloads

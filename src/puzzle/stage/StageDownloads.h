#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Between two stages the player is asked to download what is new in the game, or still missing of it.
namespace StageDownloads {

ENUM(Answer, int32_t, GoOn, StartOver, GoHome); // StartOver when the game begins anew, with what it has now

Task<Answer> Check();

} // namespace StageDownloads

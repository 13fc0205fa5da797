#pragma once

#include "core/Prelude.h"

// The music of the stage in GetStageContext().
namespace StageMusic {

// Those that it may have, by their addresses; the first stage of all has none of its own.
List<Text> Songs();
void Play();

} // namespace StageMusic

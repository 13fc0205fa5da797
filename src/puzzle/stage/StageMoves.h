#pragma once

#include "core/Prelude.h"

// Returns the number of moves with which the stage in GetStageContext() starts.
namespace StageMoves {

int32_t Count();

} // namespace StageMoves

#pragma once

#include "core/Prelude.h"

// How many moves the stage in GetStageContext() begins with.
namespace StageMoves {

int32_t Count();

} // namespace StageMoves

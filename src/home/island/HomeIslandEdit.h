#pragma once

#include "home/HomeGame.h"

// The player changes how the island looks.
namespace HomeIslandEdit {

Task<> OnIslandEdit_Enter(HomeGame& home);

} // namespace HomeIslandEdit

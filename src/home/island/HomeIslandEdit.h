#pragma once

#include "home/HomeGame.h"

// The island editor, in which the player changes the look of the island.
namespace HomeIslandEdit {

Task<> OnIslandEdit_Enter(HomeGame& home);

} // namespace HomeIslandEdit

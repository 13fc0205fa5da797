#pragma once

#include "home/HomeGame.h"

// The menu of the island, as a state of the home.
namespace HomeIslandMenu {

Task<> OnIslandManagementPopup_Enter(HomeGame& home);

} // namespace HomeIslandMenu

#pragma once

#include "home/HomeGame.h"

// The menu of the island, and the choice of the next cat to help, as states of the home.
namespace HomeIslandMenu {

Task<> OnIslandManagementPopup_Enter(HomeGame& home);
Task<> OnNextMewkinSelectPopup_Enter(HomeGame& home);

} // namespace HomeIslandMenu

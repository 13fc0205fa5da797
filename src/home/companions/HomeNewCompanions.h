#pragma once

#include "home/HomeGame.h"

// Companions that the player has won in stages and events are shown on the island, where they live from now on.
namespace HomeNewCompanions {

bool IsDue();
Task<> OnGetNewBonusMewkin_Enter(HomeGame& home);

} // namespace HomeNewCompanions

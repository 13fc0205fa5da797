#pragma once

#include "home/HomeGame.h"

// Introduces companions that the player has won in stages and events, and which live on the island from now on.
namespace HomeNewCompanions {

bool IsDue();
Task<> OnGetNewBonusMewkin_Enter(HomeGame& home);

} // namespace HomeNewCompanions

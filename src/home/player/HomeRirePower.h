#pragma once

#include "home/HomeGame.h"

// The player's cat power: whatever the player achieves gives points, these give ranks, and ranks teach the cat skills.
namespace HomeRirePower {

// Counts what is new, and shows it on the cat's portrait. True when there is more to tell.
bool Count(HomeGame& home);

Task<> OnRirePowerRankUp_Enter(HomeGame& home);
Task<> OnShowRireRankPopup_Enter(HomeGame& home);

} // namespace HomeRirePower

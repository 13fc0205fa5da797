#pragma once

#include "home/HomeGame.h"

// The player's cat power: achievements give points, points give ranks, and each rank gives the cat skills.
namespace HomeRirePower {

// Counts new points and shows them on the cat's portrait. Returns true if a dialog must follow.
bool Count(HomeGame& home);

Task<> OnRirePowerRankUp_Enter(HomeGame& home);
Task<> OnShowRireRankPopup_Enter(HomeGame& home);

} // namespace HomeRirePower

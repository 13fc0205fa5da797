#pragma once

#include "home/HomeGame.h"

// Rewards that a deep link has promised the player for reaching a stage, a step or an area of the island in time.
namespace HomeLinkTargets {

bool IsDue(HomeGame& home);
Task<> OnDeepLinkTargetClearPopup_Enter(HomeGame& home);

} // namespace HomeLinkTargets

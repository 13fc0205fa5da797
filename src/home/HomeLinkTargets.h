#pragma once

#include "home/HomeGame.h"

// What a link from outside has promised the player for getting as far as a stage, a step or a land in time.
namespace HomeLinkTargets {

bool IsDue(HomeGame& home);
Task<> OnDeepLinkTargetClearPopup_Enter(HomeGame& home);

} // namespace HomeLinkTargets

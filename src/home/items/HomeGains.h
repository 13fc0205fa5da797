#pragma once

#include "home/HomeGame.h"

// Jewels and hearts that the player got elsewhere, and which the header doesn't count yet. At home they fly to their
// icons in the header.
namespace HomeGains {

bool IsDue();
Task<> OnGiveJewelHeart_Enter(HomeGame& home);

} // namespace HomeGains

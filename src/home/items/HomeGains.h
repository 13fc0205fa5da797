#pragma once

#include "home/HomeGame.h"

// Jewels and hearts that the player got elsewhere, and that the header doesn't count yet. They fly there at home.
namespace HomeGains {

bool IsDue();
Task<> OnGiveJewelHeart_Enter(HomeGame& home);

} // namespace HomeGains

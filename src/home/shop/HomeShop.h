#pragma once

#include "home/HomeGame.h"

// The jewel store, as it is opened from the island.
namespace HomeShop {

void Prepare(); // loads it, so that it opens without delay
Task<> OnShop_Enter(HomeGame& home);

} // namespace HomeShop

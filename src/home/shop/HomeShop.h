#pragma once

#include "home/HomeGame.h"

// The jewel store, as it is opened from the island.
namespace HomeShop {

void Prepare(); // so that it opens at once
Task<> OnShop_Enter(HomeGame& home);

} // namespace HomeShop

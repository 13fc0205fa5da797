#pragma once

#include "home/HomeGame.h"

// The jewel store, as it is opened from the island.
namespace HomeShop {

Task<> OnShop_Enter(HomeGame& home);

} // namespace HomeShop

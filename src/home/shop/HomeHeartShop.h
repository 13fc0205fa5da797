#pragma once

#include "home/HomeGame.h"

// The dialog in which the player gets more hearts.
namespace HomeHeartShop {

// Lets the counters in the header open this dialog and the jewel store.
void Connect(HomeGame& home);
Task<> OnHeartShop_Enter(HomeGame& home);

} // namespace HomeHeartShop

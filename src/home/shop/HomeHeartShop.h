#pragma once

#include "home/HomeGame.h"

// Where hearts come from.
namespace HomeHeartShop {

// The hearts in the header lead there.
void Connect(HomeGame& home);
Task<> OnHeartShop_Enter(HomeGame& home);

} // namespace HomeHeartShop

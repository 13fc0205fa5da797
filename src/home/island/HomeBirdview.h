#pragma once

#include "home/HomeGame.h"

// The home while the camera shows the whole island from above.
namespace HomeBirdview {

bool IsDue(); // the camera is on its way up
Task<> OnBirdview_Enter(HomeGame& home);

} // namespace HomeBirdview

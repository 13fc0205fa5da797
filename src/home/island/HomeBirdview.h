#pragma once

#include "home/HomeGame.h"

// The state in which the camera shows the whole island from above.
namespace HomeBirdview {

bool IsDue(); // true if the camera is up there, or on its way
Task<> OnBirdview_Enter(HomeGame& home);

} // namespace HomeBirdview

#pragma once

#include "home/HomeGame.h"

// The photo mode, as a state of the home. The home waits until it is closed.
namespace HomePhoto {

Task<> OnPhoto_Enter(HomeGame& home);

} // namespace HomePhoto

#pragma once

#include "home/HomeGame.h"

// The player takes pictures of the island. The home waits until the camera is put away.
namespace HomePhoto {

Task<> OnPhoto_Enter(HomeGame& home);

} // namespace HomePhoto

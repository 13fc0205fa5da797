#pragma once

#include "home/HomeGame.h"

// Counters that are updated whenever the home comes to rest.
namespace HomeProgress {

bool CountDays(HomeGame& home); // counts the days on which the player was here, for the achievements; always false

} // namespace HomeProgress

#pragma once

#include "home/HomeGame.h"

// What is counted whenever the home comes to rest, on its way there. Nothing holds it up.
namespace HomeProgress {

bool CountDays(HomeGame& home); // on which the player was here, for the achievements

} // namespace HomeProgress

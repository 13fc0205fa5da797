#pragma once

#include "home/HomeGame.h"

// What is counted whenever the home comes to rest, on its way there. Nothing holds it up.
namespace HomeProgress {

bool CountDays(HomeGame& home);  // on which the player was here, for the achievements
bool CountPower(HomeGame& home); // what has made the cat stronger since the last time, shown on its portrait

} // namespace HomeProgress

#pragma once

#include "home/HomeGame.h"

// What the home tells the server, and asks it, whenever the player comes back. Nobody waits for it, and what fails is
// tried again the next time.
namespace HomeReports {

Task<> Send(HomeGame& home);
// In a game that runs without the server: tells the player once when it is there again.
Task<> LookForServer(HomeGame& home);

} // namespace HomeReports

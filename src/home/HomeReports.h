#pragma once

#include "home/HomeGame.h"

// What the home sends to the server, and asks it, whenever the player returns. The player doesn't wait for it, and
// failed requests are repeated at the next return.
namespace HomeReports {

Task<> Send(HomeGame& home);
// Waits in offline mode until the server can be reached again, and tells the player once.
Task<> LookForServer(HomeGame& home);

} // namespace HomeReports

#pragma once

#include "home/HomeGame.h"

// The game begins with what it ships with. Once the first part of the island is done, the player needs all of it.
namespace HomeDownloads {

// Without the network, or after a refusal, the player goes on with what is there until the home is built anew.
bool IsDue(HomeGame& home);

Task<> OnForceDownLoad_Enter(HomeGame& home);
Task<> OnDownloadingProgress_Enter(HomeGame& home);
Task<> OnFirstDownloadAfterReload_Enter(HomeGame& home); // what has arrived takes the place of what was there

} // namespace HomeDownloads

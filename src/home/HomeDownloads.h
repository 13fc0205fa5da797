#pragma once

#include "home/HomeGame.h"

// The full download. The game starts with the content it ships with, and needs the rest once the first part of the
// island is done.
namespace HomeDownloads {

// True if the full download must be offered or applied next. False after a refusal, until the home is rebuilt. Without
// a server it is only true if the download is complete.
bool IsDue(HomeGame& home);

Task<> OnForceDownLoad_Enter(HomeGame& home);
Task<> OnDownloadingProgress_Enter(HomeGame& home);
Task<> OnFirstDownloadAfterReload_Enter(HomeGame& home); // replaces the built-in tables and reloads the home

} // namespace HomeDownloads

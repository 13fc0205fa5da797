#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Checks for pages that need all of the game's downloads:
//     if (!co_await WholeDownload::IsThere()) co_return;
namespace WholeDownload {

// Returns true if everything is downloaded and in use. Otherwise offers the download, after which the game restarts.
Task<bool> IsThere();
// Returns true if the list of downloads is known. If the game has started without the server's list, this fetches it
// again.
Task<bool> IsKnown();
// Offers to download what is missing, after which the game restarts. Returns false only if nothing is missing.
Task<bool> Offer(const char* question);

} // namespace WholeDownload

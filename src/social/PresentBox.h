#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace PresentBox {

// Fetches the presents that wait on the server, and adds them to the player's save. Each is added once, even if the
// server or the game is interrupted. Returns false after a failure; then the presents stay on the server. With isQuiet,
// the player doesn't notice the request.
Task<bool> Fetch(bool isQuiet = false);

// Uses the downloaded icons for clothes as soon as they are available. Needed once the player has got new clothes,
// since their icons may not be built in.
void UseDownloadedClothesIcons();

} // namespace PresentBox

#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace PresentBox {

// Brings the presents that wait on the server into the player's save. False when they could not be had; then they still
// wait there. Each one comes once, also when the server or the game breaks off.
// When it is quiet the player notices nothing of it.
Task<bool> Fetch(bool isQuiet = false);

// New clothes may have icons that the game did not ship with. From the first ones on all of them come from the download,
// as soon as that is there.
void UseDownloadedClothesIcons();

} // namespace PresentBox

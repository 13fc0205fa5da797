#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"

namespace tavro_App_API {
struct LoginBonusItem;
}

// Gives the player the log-in bonuses of the server's last response, after telling the server so. Each is given exactly
// once, even if the connection or the game breaks off in between.
namespace LoginBonusGrant {

bool IsDue();
// Gives the bonuses that are due. Returns items of an earlier response that the player missed because the server's
// confirmation was lost; the caller must show these.
Task<List<WinEntry>> Receive();
// Adds the jewels of these items to the header's counter, because the player is about to see them.
void CountJewels(const List<tavro_App_API::LoginBonusItem>& items);

} // namespace LoginBonusGrant

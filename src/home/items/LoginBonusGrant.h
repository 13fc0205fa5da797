#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"

namespace tavro_App_API {
struct LoginBonusItem;
}

// Gives the player the log-in bonuses of the server's last answer, once the server knows of it. Each comes exactly
// once, also when the answer or the whole game gets lost on the way.
namespace LoginBonusGrant {

bool IsDue();
// Gives what the player has missed, because only the server's word had got lost. Nobody has shown that yet.
Task<List<WinEntry>> Receive();
// The player is about to see these, and the header need no longer hide that he has them.
void CountJewels(const List<tavro_App_API::LoginBonusItem>& items);

} // namespace LoginBonusGrant

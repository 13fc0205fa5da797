#pragma once

#include "home/HomeGame.h"

// Leads the player to friends, when he comes home for the first time since the game has started: to those whom he can
// invite, and to others whom he doesn't know yet. In between it reminds him that a device can be lost.
namespace HomeLeads {

bool IsInvitationDue(HomeGame& home);
bool IsBackupDue(HomeGame& home);
bool LacksBackup(HomeGame& home); // when one is due it begins to ask whether there is one
bool AreRequestsDue(HomeGame& home);
bool HasSuggestions(HomeGame& home); // when requests are due it begins to look for somebody
Task<> OnLeadInviteFriends_Enter(HomeGame& home);
Task<> OnLeadBackup_Enter(HomeGame& home);
Task<> OnAutoFriendRequest_Enter(HomeGame& home);

} // namespace HomeLeads

#pragma once

#include "home/HomeGame.h"

// Leads the player to friends, when he comes home for the first time since the game has started: to those whom he can
// invite, and to others whom he doesn't know yet.
namespace HomeLeads {

bool IsInvitationDue(HomeGame& home);
bool AreRequestsDue(HomeGame& home);
Task<> OnLeadInviteFriends_Enter(HomeGame& home);
Task<> OnAutoFriendRequest_Enter(HomeGame& home);

} // namespace HomeLeads

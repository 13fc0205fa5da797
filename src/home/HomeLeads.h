#pragma once

#include "home/HomeGame.h"

// Three prompts about friends and backups, which the home shows only when it first comes to rest: to invite friends, to
// back up the game, and to send friend requests to suggested players.
namespace HomeLeads {

bool IsInvitationDue(HomeGame& home);
bool IsBackupDue(HomeGame& home);
bool LacksBackup(HomeGame& home); // asks the server if a reminder is due; true once there is no backup
bool AreRequestsDue(HomeGame& home);
bool HasSuggestions(HomeGame& home); // looks for players if requests are due; true once it has found some
Task<> OnLeadInviteFriends_Enter(HomeGame& home);
Task<> OnLeadBackup_Enter(HomeGame& home);
Task<> OnAutoFriendRequest_Enter(HomeGame& home);

} // namespace HomeLeads

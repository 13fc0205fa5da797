#pragma once

#include "engine/async/Task.h"

// Profiles that open over the home: only one at a time, and not while something else is going on.
namespace HomeProfiles {

Task<> ShowPlayerInfo(); // the player's own
Task<> ShowFriendInfo(Text friendId);

} // namespace HomeProfiles

#pragma once

#include "engine/async/Task.h"

// Opens profiles over the home. Only one can be open, and only while the home rests.
namespace HomeProfiles {

Task<> ShowPlayerInfo(); // the player's own profile
Task<> ShowFriendInfo(Text friendId);

} // namespace HomeProfiles

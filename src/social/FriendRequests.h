#pragma once

#include "engine/async/Task.h"

// Asks others to become friends, and agrees to that.
namespace FriendRequests {

struct Answer {
    bool IsDone = false;
    Text Message; // for the player, also when it failed
};

Task<Answer> Send(Text friendId);
Task<Answer> Accept(Text friendId);

} // namespace FriendRequests

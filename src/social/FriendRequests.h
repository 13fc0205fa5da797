#pragma once

#include "engine/async/Task.h"
#include "engine/describe/Enum.h"

// Asks others to become friends, and answers those who ask.
namespace FriendRequests {

struct Answer {
    bool IsDone = false;
    Text Message;             // for the player, also when it failed
    bool IsPointless = false; // it would fail again
};

// Where the player has met the other one, for the analytics.
ENUM(Source, int32_t, Search = 1, Profile = 3, Event, Suggestion, Home);

Task<Answer> Send(Text friendId, Source source = Source::Profile);
Task<Answer> SendToAll(List<Text> friendIds); // of them who can be asked
Task<Answer> Withdraw(Text friendId);         // before it was answered
Task<Answer> Accept(Text friendId);
Task<Answer> Refuse(Text friendId);
Task<Answer> EndFriendship(Text friendId);

} // namespace FriendRequests

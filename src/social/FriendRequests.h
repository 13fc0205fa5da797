#pragma once

#include "engine/async/Task.h"
#include "engine/describe/Enum.h"

// Sends friend requests, and answers those of other players.
namespace FriendRequests {

struct Answer {
    bool IsDone = false;
    Text Message;             // the message for the player, also after a failure
    bool IsPointless = false; // true if another attempt would fail as well
};

// Where the player has met the other player, for the analytics.
ENUM(Source, int32_t, Search = 1, Profile = 3, Event, Suggestion, Home);

Task<Answer> Send(Text friendId, Source source = Source::Profile);
Task<Answer> SendToAll(List<Text> friendIds); // skips players who can't get a request
Task<Answer> Withdraw(Text friendId);         // cancels a request that hasn't been answered
Task<Answer> Accept(Text friendId);
Task<Answer> Refuse(Text friendId);
Task<Answer> EndFriendship(Text friendId);

} // namespace FriendRequests

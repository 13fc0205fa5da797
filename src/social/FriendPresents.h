#pragma once

#include "design/items/FriendPresentRewardDatas.h"
#include "engine/async/Task.h"
#include "engine/describe/Enum.h"

// Presents between friends. The player can send each friend one present a day, and gets a reward for it.
namespace FriendPresents {

ENUM(Place, int32_t, Island = 1, Profile, ForAll); // where the present was sent, for the analytics

struct Sent {
    bool IsSent = false;                             // if false, the player can try again
    Shared<FriendPresentRewardDatas::Reward> Reward; // null if there is none
};

bool IsEnableSendPresent(const Text& friendId); // true if this friend hasn't got a present today
Task<Sent> Send(Text friendId, Place place);

List<Text> WhoWaits();  // the friends who haven't got a present today
Task<Sent> SendToAll(); // sends a present to all of them, and multiplies the reward

} // namespace FriendPresents

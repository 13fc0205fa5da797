#pragma once

#include "design/items/FriendPresentRewardDatas.h"
#include "engine/async/Task.h"
#include "engine/describe/Enum.h"

// A player may give each friend a present a day, and gets something for it.
namespace FriendPresents {

ENUM(Place, int32_t, Island = 1, Profile, ForAll); // as the analytics know them

struct Sent {
    bool IsSent = false; // if not, it can be tried again
    Shared<FriendPresentRewardDatas::Reward> Reward;
};

bool IsEnableSendPresent(const Text& friendId); // not yet today
Task<Sent> Send(Text friendId, Place place);

List<Text> WhoWaits();  // the friends who have not got one today
Task<Sent> SendToAll(); // of them; the reward comes for each

} // namespace FriendPresents

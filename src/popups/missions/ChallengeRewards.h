#pragma once

#include "design/missions/MissionDatas.h"
#include "puzzle/results/WinEntries.h"

#include <optional>

// Grants the rewards of the daily missions, and of the treasure box that opens with their keys. Everything is granted
// and saved before it is shown.
namespace ChallengeRewards {

struct Keys {
    int32_t Collected = 0, Needed = 0;
};
Keys CountKeys(); // includes the keys that the player got elsewhere

// Returns the mission's reward, or its substitute if the reward is unique and the player has it already.
MissionDatas::RewardData RewardOf(const MissionDatas::MissionData& mission);
// The voting tickets in the box; empty while there is no vote that gives any.
WinEntry VoteTickets();

struct Receipt {
    // Counted with the mission's keys, before opening the box uses them up.
    ChallengeRewards::Keys Keys;
    List<WinEntry> Box = List<WinEntry>::Empty(); // the contents of the box; empty if it hasn't opened
};
// Grants the mission's reward and keys if they are due. Returns nothing if that fails; the mission then stays.
std::optional<Receipt> Receive(const MissionDatas::MissionData& mission);
// Puts the keys that the player got elsewhere into the box. If that opens it, returns its contents. Some keys may be
// left for the next box.
List<WinEntry> UseStock();

} // namespace ChallengeRewards

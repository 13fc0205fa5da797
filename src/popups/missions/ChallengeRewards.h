#pragma once

#include "design/missions/MissionDatas.h"
#include "puzzle/results/WinEntries.h"

// What the missions of the day bring, and the treasure box that opens with their keys. All of it is granted and saved
// before anybody sees it.
namespace ChallengeRewards {

struct Keys {
    int32_t Collected = 0, Needed = 0;
};
Keys CountKeys(); // those that the player has got elsewhere are with them

MissionDatas::RewardData RewardOf(const MissionDatas::MissionData& mission); // who has it already gets another one
WinEntry VoteTickets();                                                      // in the box, while a vote gives any

struct Receipt {
    ChallengeRewards::Keys Keys;                  // with those of the mission, before the box takes them
    List<WinEntry> Box = List<WinEntry>::Empty(); // what was in it, if it has opened
};
Receipt Receive(const MissionDatas::MissionData& mission);
// Puts the keys from elsewhere into the box. Gives what was in it if they open it; there may be more for the next one.
List<WinEntry> UseStock();

} // namespace ChallengeRewards

#pragma once

#include "design/missions/MissionDatas.h"
#include "puzzle/results/WinEntries.h"

// What the missions of the day bring, and the treasure box that opens with their keys. All of it is granted and saved
// before anybody sees it.
namespace ChallengeRewards {

struct Keys {
    int32_t Collected = 0, Needed = 0;
};
Keys CountKeys();

MissionDatas::RewardData RewardOf(const MissionDatas::MissionData& mission); // who has it already gets another one
// What was in the box, if that has opened.
List<WinEntry> Receive(const MissionDatas::MissionData& mission);
// The same with keys that the player has got elsewhere, for as many boxes as they open.
List<WinEntry> UseStock();

} // namespace ChallengeRewards

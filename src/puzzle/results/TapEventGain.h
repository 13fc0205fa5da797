#pragma once

#include "design/island/IslandTapEventData.h"
#include "engine/values/Static.h"
#include "puzzle/results/WinEntries.h"

// Gives the rewards of things that the player finds on the island, and of monsters that they beat there.
namespace TapEventGain {

WinEntry Offered(int32_t eventId); // returns the current reward
// Gives the current reward, and draws the next one, which is available after a while. Doesn't save.
WinEntry Take(const IslandTapEventData::TapEventInfo& event, int32_t how, bool isPlaying);

// The reward of a beaten monster, until the island shows it.
struct Trophy {
    int32_t EventId = 0;
    WinEntry Item;
};
inline Static<Trophy> LastTrophy;

} // namespace TapEventGain

#pragma once

#include "design/island/IslandTapEventData.h"
#include "engine/values/Static.h"
#include "puzzle/results/WinEntries.h"

// What a find of the island gives, or a monster there when it is beaten.
namespace TapEventGain {

WinEntry Offered(int32_t eventId); // what it has now
// The player gets what it has now, and it will have something else after a while. Nothing is saved yet.
WinEntry Take(const IslandTapEventData::TapEventInfo& event, int32_t how, bool isPlaying);

// What a monster has left behind, until the island shows it.
struct Trophy {
    int32_t EventId = 0;
    WinEntry Item;
};
inline Static<Trophy> LastTrophy;

} // namespace TapEventGain

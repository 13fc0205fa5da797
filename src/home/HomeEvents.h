#pragma once

#include "home/HomeGame.h"

namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
}

// Asks the home to begin an event with the player, and to show what came of one that has ended.
namespace HomeEvents {

// Its design has just come.
void Announce(HomeGame& home, Define::Schedule::EVENTTYPE type, const Text& scheduleID);

} // namespace HomeEvents

#pragma once

#include "home/HomeGame.h"

class IslandTapEventController;

// Things that the player finds on the island. A tap collects one; two buttons search for the next one and collect all
// at once.
namespace HomeTapEvents {

void OnClick_TapEvent(const Ref<IslandTapEventController>& spot);
void OnClick_FocusNextTapEvent();
void FocusNearest(); // moves the camera to the nearest one, for a mission that asks for some
bool HasTrophy();    // true if the player has just beaten a monster of the island and gets its reward

Task<> OnTapEvent_Enter(HomeGame& home);
Task<> OnTapStrayBossQuest_Enter(HomeGame& home);
Task<> OnTapEventAllGet_Enter(HomeGame& home);

} // namespace HomeTapEvents

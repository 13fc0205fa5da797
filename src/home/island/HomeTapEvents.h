#pragma once

#include "home/HomeGame.h"

class IslandTapEventController;

// What the player finds on the island: a touch takes it, and two buttons search for it and take all at once.
namespace HomeTapEvents {

void OnClick_TapEvent(const Ref<IslandTapEventController>& spot);
void OnClick_FocusNextTapEvent();
void FocusNearest(); // for a mission that asks for some of them
bool HasTrophy();    // of a monster of the island that has just been beaten

Task<> OnTapEvent_Enter(HomeGame& home);
Task<> OnTapStrayBossQuest_Enter(HomeGame& home);
Task<> OnTapEventAllGet_Enter(HomeGame& home);

} // namespace HomeTapEvents

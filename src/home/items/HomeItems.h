#pragma once

#include "home/HomeGame.h"

// What the player has got or lost since the last time at home.
namespace HomeItems {

// Materials and tickets that the player has for the first time.
Task<> OnShowDialogNewMaterialPopup_Enter(HomeGame& home);
// Tells the analytics what was not used in time.
void OnShowLostItems_Enter(HomeGame& home);

} // namespace HomeItems

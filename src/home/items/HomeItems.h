#pragma once

#include "home/HomeGame.h"

// Tells of items that the player has got or lost since the last visit to the home.
namespace HomeItems {

// Presents materials and tickets that the player has got for the first time.
Task<> OnShowDialogNewMaterialPopup_Enter(HomeGame& home);
// Reports items that have expired to the analytics.
void OnShowLostItems_Enter(HomeGame& home);

} // namespace HomeItems

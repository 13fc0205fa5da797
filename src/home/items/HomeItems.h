#pragma once

#include "home/HomeGame.h"

// Presents new items to the player, and reports expired ones to the analytics.
namespace HomeItems {

// Presents materials and tickets that the player has got for the first time.
Task<> OnShowDialogNewMaterialPopup_Enter(HomeGame& home);
// Reports items that have expired to the analytics.
void OnShowLostItems_Enter(HomeGame& home);

} // namespace HomeItems

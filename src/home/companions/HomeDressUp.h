#pragma once

#include "home/HomeGame.h"

// The wardrobe, as a state of the home.
namespace HomeDressUp {

// Opens the wardrobe. New players create their cat there before anything else happens on the island.
Task<> OnDressUpMenuPopup_Enter(HomeGame& home, bool isFirst);

} // namespace HomeDressUp

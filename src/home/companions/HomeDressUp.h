#pragma once

#include "home/HomeGame.h"

// The wardrobe, as a state of the home.
namespace HomeDressUp {

// A new player makes his cat there before anything else happens on the island.
Task<> OnDressUpMenuPopup_Enter(HomeGame& home, bool isFirst);

} // namespace HomeDressUp

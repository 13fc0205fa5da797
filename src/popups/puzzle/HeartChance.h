#pragma once

#include "engine/async/Task.h"

// Gives a heart for watching an advert to players who have none left.
namespace HeartChance {

bool IsOffered();
Task<bool> Watch(); // returns true if the player has watched the advert to its end

} // namespace HeartChance

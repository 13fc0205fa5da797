#pragma once

#include "engine/async/Task.h"

// A heart for an advert, for players who have none left.
namespace HeartChance {

bool IsOffered();
Task<bool> Watch(); // true once the player has seen it to its end

} // namespace HeartChance

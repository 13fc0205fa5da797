#pragma once

#include "engine/async/Task.h"

// Offers players who have no hearts left one for watching an advert. StageLaunch::Pay gives it, with HasHeartChance.
namespace HeartChance {

bool IsOffered();
Task<bool> Watch(); // returns true if the player has watched the advert to its end

} // namespace HeartChance

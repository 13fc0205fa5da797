#pragma once

#include "engine/async/Task.h"

struct LoginBonusIndividualManifest;
namespace tavro_App_API {
struct Schedule;
}

// Starts log-in bonuses that require something of the player, such as a stage, a step of the island or a piece of
// clothing. From then on the server counts their days.
namespace LoginBonusActivation {

// Which bonuses have started.
struct Begun {
    bool Any = false;
    bool Clothes = false; // a bonus for the owners of a piece of clothing
};
Task<Begun> CheckActivateLoginBonus(); // checks all bonuses
Task<Begun> ActivateLoginBonus();      // checks only bonuses that require a step of the island
// Starts the second bonus for beginners once they have had all days of the first one. Returns whether it has started.
Task<bool> ActivateSecondForBeginners();

} // namespace LoginBonusActivation

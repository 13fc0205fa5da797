#pragma once

#include "engine/async/Task.h"

struct LoginBonusIndividualManifest;
namespace tavro_App_API {
struct Schedule;
}

// Some log-in bonuses begin for a player who has done something. The server counts their days from then on.
namespace LoginBonusActivation {

// What has begun.
struct Begun {
    bool Any = false;
    bool Clothes = false; // for the owner of a piece of clothing
};
Task<Begun> CheckActivateLoginBonus(); // whatever it asks for
Task<Begun> ActivateLoginBonus();      // for a step of the island alone
// The next one for beginners, once they have had all of their days. Whether it has begun.
Task<bool> ActivateSecondForBeginners();

} // namespace LoginBonusActivation

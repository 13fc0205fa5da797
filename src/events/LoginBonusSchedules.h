#pragma once

#include "core/Prelude.h"

struct LoginBonusIndividualManifest;
namespace tavro_App_API {
struct Schedule;
}

// The log-in bonuses that the server plans for some players. They are called like the bonus itself.
namespace LoginBonusSchedules {

Shared<tavro_App_API::Schedule> Find(const Text& id); // none when it has ended
// One that can't be read begins for nobody.
LoginBonusIndividualManifest ManifestOf(const tavro_App_API::Schedule& schedule);

} // namespace LoginBonusSchedules

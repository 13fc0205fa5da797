#pragma once

#include "core/Prelude.h"

struct LoginBonusIndividualManifest;
namespace tavro_App_API {
struct Schedule;
}

// Schedules of log-in gifts for selected players. Their ids are those of the gifts.
namespace LoginBonusSchedules {

Shared<tavro_App_API::Schedule> Find(const Text& id); // null if it isn't running
// Reads the schedule's manifest. If that fails, it logs the error and returns an empty one, which starts for nobody.
LoginBonusIndividualManifest ManifestOf(const tavro_App_API::Schedule& schedule);

} // namespace LoginBonusSchedules

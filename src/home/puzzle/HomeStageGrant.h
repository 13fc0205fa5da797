#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Moves a player forward through the stages, for the support.
namespace HomeStageGrant {

// Counts all stages up to this one as won with this number of stars, and gives their partners and icons. Stages that
// were already won stay as they are. Returns whether the player has moved forward. If a stage can't be loaded, nothing
// changes.
Task<bool> GrantCityStageProgressAsync(int32_t cityId, int32_t ordrId, uint8_t star);

} // namespace HomeStageGrant

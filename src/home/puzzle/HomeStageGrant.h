#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Takes a player forward on the way through the stages, for support.
namespace HomeStageGrant {

// All stages up to this one count as won with so many stars, and give the partners and icons that the player would have
// got. Those already won stay as they are. Tells whether the player has come further. When a stage can't be read
// nothing changes.
Task<bool> GrantCityStageProgressAsync(int32_t cityId, int32_t ordrId, uint8_t star);

} // namespace HomeStageGrant

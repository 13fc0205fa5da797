#pragma once

#include "core/Prelude.h"
#include "core/define/ActionLog.h"

namespace Define::Item {
enum class Id : int32_t;
}

// Gives the player the rewards of a won stage. They are all reported to analytics together, when the save is written.
namespace Gains {

using Define::ActionLog::GET_SPOT;

int32_t StageId(); // the current stage, or 0

// With isPlaying false, the item isn't linked to the play in analytics, for example for presents.
void Give(int32_t itemid, int32_t num, GET_SPOT source = GET_SPOT::StageClear, int64_t sourceId = StageId(),
          bool isPlaying = true, int64_t sourceId2 = 0);
void Give(Define::Item::Id itemid, int32_t num);
// Reports a gain that has a list of its own in the save, such as a companion. owned is the new number of them.
void Note(int32_t itemid, int32_t owned);

} // namespace Gains

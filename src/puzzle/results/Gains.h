#pragma once

#include "core/Prelude.h"
#include "core/define/ActionLog.h"

namespace Define::Item {
enum class Id : int32_t;
}

// What a won stage gives. The analytics are told of all of it at once, when it is saved.
namespace Gains {

using Define::ActionLog::GET_SPOT;

int32_t StageId(); // of the stage being played, 0 for none

// Presents and the like belong to no play of a stage.
void Give(int32_t itemid, int32_t num, GET_SPOT source = GET_SPOT::StageClear, int64_t sourceId = StageId(),
          bool isPlaying = true, int64_t sourceId2 = 0);
void Give(Define::Item::Id itemid, int32_t num);
// One that stands in a list of its own, such as a companion, of which the player has so many now.
void Note(int32_t itemid, int32_t owned);

} // namespace Gains

#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

struct WinParamter;

// Sends won stages that count in rankings and battles to the server. The records are saved until the server has
// accepted them, so that none is lost or counted twice.
namespace FinishRecords {

// Returns the number of cups that the stage is worth in the ranking of the master quest. Set isLossCounted while the
// player is out of moves, because the loss is already counted then, until they continue.
int32_t MasterCups(bool isLossCounted = false);

// Queues the records of this win, and notes the player's current ranks. Call it before saving.
void Queue(WinParamter& win);
// Sends all queued records, and adds the player's new ranks to win. Call it after saving. It ends in any case.
Task<> Post(Shared<WinParamter> win);

} // namespace FinishRecords

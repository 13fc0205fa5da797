#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

struct WinParamter;

// Won stages that count for others too, such as a ranking. Their records stand in the save until the server has taken
// them, so that none gets lost, and none counts twice.
namespace FinishRecords {

// That the stage brings in the ranking of the master quest. Out of moves, the loss is counted until the player goes on.
int32_t MasterCups(bool isLossCounted = false);

// Before the save: what the server has to know of this win, and where the player stood.
void Queue(WinParamter& win);
// After it: tells the server all that waits, and the win where the player stands now. It ends in every case.
Task<> Post(Shared<WinParamter> win);

} // namespace FinishRecords

#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

struct PuzzleStageData;

// What lies between a stage on the map and a board that may be loaded.
//     if (co_await StageLaunch::Choose(StageLaunch::NextStageId())) StagePlayPopup::Open(false, play, cancel);
namespace StageLaunch {

int32_t NextStageId(); // of the player's way through the main stages

// Reads the stage into GetStageContext(). False, and nothing changes, when it or its definition is not there.
Task<bool> Choose(int32_t stageId);

// None when it can't be loaded.
Task<Shared<PuzzleStageData>> LoadDefinition(int32_t stageDataId);

} // namespace StageLaunch

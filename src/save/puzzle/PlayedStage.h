#pragma once

#include "core/Prelude.h"

// The player's record of the current stage, which is a main stage or one of the master quest.
namespace Data::PlayedStage {

int32_t PlayCount(); // 0 if the counts belong to another stage
bool IsFirstTry();
int32_t Number(); // the number shown on the stage
bool IsHard();

} // namespace Data::PlayedStage

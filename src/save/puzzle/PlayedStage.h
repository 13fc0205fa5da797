#pragma once

#include "core/Prelude.h"

// The player's record of the stage being played, which is one of the city or of the master quest.
namespace Data::PlayedStage {

int32_t PlayCount(); // 0 when the counts are still about another stage
bool IsFirstTry();
int32_t Number(); // as it shows
bool IsHard();

} // namespace Data::PlayedStage

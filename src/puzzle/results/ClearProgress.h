#pragma once

#include "core/Prelude.h"

// What a won stage opens for the player. Nothing here saves.
namespace ClearProgress {

void FirstClear();          // of a main stage: flags, the review, and clothes that can be bought now
void EndInfiniteBoosters(); // whose time has run out in the stage
void EndLoseStreak();
void ReturnHeart(); // a won stage costs none
void SetNextStage();

} // namespace ClearProgress

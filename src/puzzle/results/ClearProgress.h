#pragma once

#include "core/Prelude.h"

// Updates the player's progress after a won stage. These functions don't save.
namespace ClearProgress {

// For a main stage: sets flags, requests a review, and announces clothes that can be bought now.
void FirstClear();
void EndInfiniteBoosters(); // for boosters whose time has run out during the stage
void EndLoseStreak();
void ReturnHeart(); // gives back the heart, since only lost stages cost one
void SetNextStage();

} // namespace ClearProgress

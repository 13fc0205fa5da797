#pragma once

#include "save/items/Item.h"

// An additional prize for the first win of a stage: a companion, a creature or an item. It is drawn when the stage is
// first offered, and lost unless the first play is won.
namespace StageChance {

using Prize = Data::User::Item::LotteryItemData;

ENUM(State, int32_t, None, Drawn, Known);

// Returns the prize for the current main stage or, in the master quest, for its stage.
Prize& Current();
// Returns the prize of a beginner stage. It is fixed, comes with any win and can't be lost.
Prize PromisedToBeginners();
// Draws a prize if necessary, and saves. Returns Drawn for a new prize, or Known for one that the player has already
// seen.
State Settle();

} // namespace StageChance

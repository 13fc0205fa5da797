#pragma once

#include "save/items/Item.h"

// The prize that the first clearing of a stage may bring besides its rewards: a companion, a creature or an item. It is
// drawn when the stage is first offered, and stays until the stage is won or another one is played.
namespace StageChance {

using Prize = Data::User::Item::LotteryItemData;

ENUM(State, int32_t, None, Drawn, Known);

// The one of the main stages, or of the master quest.
Prize& Current();
// Stages for beginners promise something certain, which comes with any win: it is neither drawn nor lost.
Prize PromisedToBeginners();
// Draws where it is time, and saves. Drawn is new to the player, Known was presented before.
State Settle();

} // namespace StageChance

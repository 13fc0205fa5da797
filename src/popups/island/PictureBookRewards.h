#pragma once

#include "engine/async/Task.h"

// What the player gets for the cats and creatures that he knows: at certain numbers of them, once each.
namespace PictureBookRewards {

int32_t CountOwned();
// How many more the next reward takes; 0 when it is there, and -1 after the last one.
int32_t CountMissing();
// Gives the next one and shows it. Nothing happens when there is none yet.
Task<> Take();

} // namespace PictureBookRewards

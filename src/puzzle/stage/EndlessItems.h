#pragma once

#include "core/Prelude.h"

namespace Define::Item {
enum class Id : int32_t;
}

// Times in which the player has lives or a booster without end. When one has run out, whoever notices it ends it: the
// analytics learn how the stages in it went. The first item of each kind stands for all.
namespace EndlessItems {

// Both tell whether there was something to end. Nothing is saved.
bool EndLives();
bool EndBooster(Define::Item::Id item);
// A stage is begun, and won, in the times that run.
void CountPlay();
void CountWin();

} // namespace EndlessItems

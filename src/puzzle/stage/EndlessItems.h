#pragma once

#include "core/Prelude.h"

namespace Define::Item {
enum class Id : int32_t;
}

// Unlimited lives and boosters, which run for a limited time. When their time has run out, the first code that notices
// must call these functions, which also report to analytics how the stages in that time went. Each kind is identified
// by its first item.
namespace EndlessItems {

// Return true if there was something to end. The changed items aren't saved.
bool EndLives();
bool EndBooster(Define::Item::Id item);
// Count that a stage was started or won while unlimited items are running.
void CountPlay();
void CountWin();

} // namespace EndlessItems

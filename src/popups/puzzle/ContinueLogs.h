#pragma once

#include "popups/puzzle/LostRewards.h"

// What the analytics learn about the offer to go on.
namespace ContinueLogs {

struct Answer {
    bool IsContinued = false;
    int32_t Continues = 0; // bought in this stage before
};

void Send(const Answer& answer, int64_t seconds);
// After the player has seen what would be lost.
void Send(const Answer& answer, int64_t seconds, int32_t price, const List<LostReward>& lost);

} // namespace ContinueLogs

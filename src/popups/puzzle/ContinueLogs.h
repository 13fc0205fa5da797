#pragma once

#include "popups/puzzle/LostRewards.h"

// Tells the analytics about offers to continue a lost stage.
namespace ContinueLogs {

struct Answer {
    bool IsContinued = false;
    int32_t Continues = 0; // bought earlier in this stage
};

void Send(const Answer& answer, int64_t seconds);
// Call it after the player has seen what they would lose.
void Send(const Answer& answer, int64_t seconds, int32_t price, const List<LostReward>& lost);

} // namespace ContinueLogs

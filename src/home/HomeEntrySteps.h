#pragma once

#include "home/HomeGame.h"

#include <span>

// The table of what the home checks whenever it comes to rest.
namespace HomeEntrySteps {

enum Rules : uint8_t {
    CanWait = 1,    // skipped during the quiet time after the comeback bonus
    Interrupts = 2, // prevents that the player is asked for a review during this visit
};

struct Step {
    HomeGame::STATE Target;
    // Returns whether the home must go to the target, and clears the request for it. If the target is Enter, the
    // function only updates something; if it returns true, the home starts again at the top of the table.
    bool (*IsDue)(HomeGame& home);
    uint8_t Rule = 0;
};

// Returns the steps, the most urgent first. Steps whose state isn't implemented are skipped, and their requests stay.
std::span<const Step> All();

} // namespace HomeEntrySteps

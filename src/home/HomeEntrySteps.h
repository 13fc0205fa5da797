#pragma once

#include "home/HomeGame.h"

#include <span>

// What the home looks for whenever it comes to rest.
namespace HomeEntrySteps {

enum Rules : uint8_t {
    CanWait = 1,    // until the bonus for coming back has had its time
    Interrupts = 2, // no review is asked for after it
};

struct Step {
    HomeGame::STATE Target;
    // Whether to go there. A request ends with the answer. With Enter as its target a step does something on the way,
    // and lets the home look again in the next frame if it says so.
    bool (*IsDue)(HomeGame& home);
    uint8_t Rule = 0;
};

// The most urgent first. What nobody has built is passed over, and stays asked for.
std::span<const Step> All();

} // namespace HomeEntrySteps

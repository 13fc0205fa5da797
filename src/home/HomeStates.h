#pragma once

#include "home/HomeGame.h"

// Which code handles which state of the home.
namespace HomeStates {

// What has neither a handler nor a job is ended by somebody else.
struct Row {
    HomeGame::STATE State;
    void (*Handle)(HomeGame& home) = nullptr; // in each frame
    Task<> (*Job)(HomeGame& home) = nullptr;  // begun once. It leaves the state at once, as a rule for Wait
};

// None for a state that nobody has built. Who asks for it comes back to Enter.
const Row* Find(HomeGame::STATE state);

} // namespace HomeStates

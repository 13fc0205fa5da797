#pragma once

#include "home/HomePause.h"

// The table of what the home does in each of its states.
namespace HomeStates {

// A state with a Job is a screen: the home is paused while the job runs, and enters the state Next afterwards, unless
// the job has changed the state. EachFrame is called in every frame instead. A state with neither is left by other
// code.
struct Row {
    HomeGame::STATE State;
    Task<> (*Job)(HomeGame& home) = nullptr;
    HomePause::Bars Bars = HomePause::HideBars;
    HomeGame::STATE Next = HomeGame::STATE::Enter;
    void (*EachFrame)(HomeGame& home) = nullptr;
    bool (*IsThere)() = nullptr; // false while the state isn't available; null if it always is
};

// Returns null for a state that isn't implemented or available. The home returns from such a state to Enter.
const Row* Find(HomeGame::STATE state);

} // namespace HomeStates

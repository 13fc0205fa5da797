#pragma once

#include "home/HomePause.h"

// What the home does in each of its states.
namespace HomeStates {

// A screen is a job. It finds the home waiting, and what its row says comes after it, unless it sends the home
// elsewhere. A state that has neither a job nor a handler is ended by somebody else.
struct Row {
    HomeGame::STATE State;
    Task<> (*Job)(HomeGame& home) = nullptr;
    HomePause::Bars Bars = HomePause::HideBars;
    HomeGame::STATE Next = HomeGame::STATE::Enter;
    void (*EachFrame)(HomeGame& home) = nullptr;
    bool (*IsThere)() = nullptr; // only then
};

// None for a state that nobody has built. Who asks for it comes back to Enter.
const Row* Find(HomeGame::STATE state);

} // namespace HomeStates

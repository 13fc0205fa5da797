#pragma once

#include "engine/values/Vector2.h"
#include "puzzle/stage/StageLessons.h"

#include <span>

// What lessons accept: a lesson without a row accepts everything, and one with rows nothing else.
namespace TutorialGate {

using Kind = StageLessons::STutorialKind;

// Taps on the cells of an area, from one step to another.
struct Taps {
    Kind Lesson;
    int32_t First, Last;
    Vector2Int Low, High;
};
std::span<const Taps> AllTaps();

// Two cells that change places, whichever of them the player moves.
constexpr int32_t AnyStep = -1;
struct Swap {
    Kind Lesson;
    int32_t Step;
    Vector2Int Upper, Lower; // or left and right
    int32_t Next;
    bool IsAnyColumn = false; // from where a piece comes onto them doesn't matter, but for its row
};
std::span<const Swap> AllSwaps();

// A special piece that fires when it is tapped again.
struct Fire {
    Kind Lesson;
    int32_t Step;
    Vector2Int Cell;
    int32_t Next;
};
std::span<const Fire> AllFires();

} // namespace TutorialGate

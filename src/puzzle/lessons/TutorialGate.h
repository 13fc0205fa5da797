#pragma once

#include "engine/values/Vector2.h"
#include "puzzle/stage/StageLessons.h"

#include <span>

// The moves that lessons accept. A lesson without rows accepts all moves, a lesson with rows only those.
namespace TutorialGate {

using Kind = StageLessons::STutorialKind;

// Accepts taps in an area of cells, from the step First to the step Last.
struct Taps {
    Kind Lesson;
    int32_t First, Last;
    Vector2Int Low, High;
};
std::span<const Taps> AllTaps();

constexpr int32_t AnyStep = -1;
// Accepts a swap of two cells. The player may move either piece.
struct Swap {
    Kind Lesson;
    int32_t Step;
    Vector2Int Upper, Lower; // the two cells, which may also lie in a row
    int32_t Next;
    bool IsAnyColumn = false; // the piece may come from any column of the start's row
};
std::span<const Swap> AllSwaps();

// Accepts a second tap on a special piece, which fires it.
struct Fire {
    Kind Lesson;
    int32_t Step;
    Vector2Int Cell;
    int32_t Next;
};
std::span<const Fire> AllFires();

} // namespace TutorialGate

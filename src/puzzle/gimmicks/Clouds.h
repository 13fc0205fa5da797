#pragma once

#include "puzzle/PuzzleGame.h"

// Clouds over parts of the board, which go when the binoculars are found.
class Clouds : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void SetUp() {}
    bool IsDue() const { return false; }
    void Clear() {}
    bool IsPerforming() const { return false; }
};

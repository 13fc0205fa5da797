#pragma once

#include "puzzle/PuzzleGame.h"

// Pigs and small monsters that walk over the board.
class Walkers : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

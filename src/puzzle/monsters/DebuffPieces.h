#pragma once

#include "puzzle/PuzzleGame.h"

// What a strike has left on the board, and what becomes of it turn by turn.
class DebuffPieces : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

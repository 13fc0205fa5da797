#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Boosters that were chosen before the stage.
class PreBoosters : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

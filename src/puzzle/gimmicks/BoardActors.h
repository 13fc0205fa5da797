#pragma once

#include "puzzle/PuzzleGame.h"

// What drives, flies or digs over the board: tanks, storms, dragon bugs and their like.
class BoardActors : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

#pragma once

#include "puzzle/PuzzleGame.h"

// What hides parts of the board until the cleaner has swept it away.
class Blindfolds : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

#pragma once

#include "puzzle/PuzzleGame.h"

// Pots that scatter cookies when they are full.
class CookiePots : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

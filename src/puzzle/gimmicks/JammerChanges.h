#pragma once

#include "puzzle/PuzzleGame.h"

// Which pieces may be turned into others, and what turns them: bushes, makers of balloons, the red bird.
class JammerChanges : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

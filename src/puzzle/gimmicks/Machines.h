#pragma once

#include "puzzle/PuzzleGame.h"

// Machines that act after so many hits: the grill, the ballista, the cannon of the cats.
class Machines : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

#pragma once

#include "puzzle/PuzzleGame.h"

// How the player's cat strikes the board in a battle.
class AvatarAttacks : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
};

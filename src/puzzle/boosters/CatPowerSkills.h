#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The skills that the cats lend the player.
class CatPowerSkills : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool IsRequestRirePowerSkill() const;
};

#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Blocks that belong together and go together.
class BlockGroups : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void AddBlockGroup(PuzzleObject* po);
    bool IsValidBlockGroup(int32_t group) const;
};

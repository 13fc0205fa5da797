#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Boosters that are used during the stage.
class Boosters : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool CanBoosterChangeForm(int32_t x, int32_t y, bool isSPOK, bool isMaterialOK, bool isCaptuedOk) const;
    PieceList GetCanBoosterChangeFormPOs() const;
};

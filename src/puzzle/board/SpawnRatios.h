#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Which kinds come, and how often.
class SpawnRatios : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    using PO_KIND = Define::Puzzle::PO_KIND;

    void InitSPSpawnPORatio();
    PO_KIND GetRandomPOKind();
    bool IsFillColorPiece(PO_KIND kind) const; // a shuffle may draw it anew
};

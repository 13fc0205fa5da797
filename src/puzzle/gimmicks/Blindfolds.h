#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What hides parts of the board until the cleaner has swept it away.
class Blindfolds : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset() {}
    void SetUp() {}
    void Throw(PuzzleObject&) {}
    void Place(Vector2Int) {}
    bool IsHidden(const PuzzleObject&) const { return false; }
    int32_t Count() const { return 0; }
    bool RequestReset(PuzzleObject&) { return false; }
    bool IsRequestReset() const { return false; }
    void Sweep() {}
    bool IsPerforming(bool) const { return false; }
};

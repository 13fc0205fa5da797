#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/define/Records.h"
#include "puzzle/pieces/PieceRequests.h"

// Where a piece can fall to.
class FallSearch : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    using Moves = List<Define::Puzzle::MoveInfo>;
    using PO_SIZE = Define::Puzzle::PO_SIZE;

    // The next stretch of its way, or nothing.
    void SearchMoveTargetOne(Vector2Int boardpos, PuzzleObject* excludePO, bool iscollectable, PO_SIZE size, Moves& ret,
                             bool startingmove);
    // What holds up a fall from there, or none.
    PuzzleObject* GetFallBlockPO(Vector2Int pos, PO_SIZE size, PuzzleObject* excludePO, int32_t checkcnt);
    // In cells, -1 when no fall point ends the way.
    int32_t GetDistToFallPoint(int32_t px, int32_t py);
    bool checkFallPoint(Vector2Int boardPos) const;
    bool HasUnplaceableBG(int32_t x) const;
};

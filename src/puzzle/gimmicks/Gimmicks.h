#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What acts on the board by itself, and whether it does so now.
class Gimmicks : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mIsActionPOStage = false;

    bool IsGimmickPerforming(bool isWin) const;
    bool IsActionPOPlaying() const;
    bool IsReadyActionPO() const;
    bool IsReadyActionGimmik() const;
    bool IsCoverdByBlindfoldUnits(const PuzzleObject* po) const; // it is hidden
    bool IsCloud(const PuzzleObject* po) const;
};

#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What follows a move, step by step.
class StageTurns : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mTurnProcessCheckRequest = false;
    Set<PuzzleObject*> mPOContinuousTurnHS; // pieces that act in every turn

    void AddContinurousTurnPO(PuzzleObject* po) { mPOContinuousTurnHS.Add(po); }
    void RemoveContinurousTurnPO(PuzzleObject* po) { mPOContinuousTurnHS.Remove(po); }
    bool IsExistContinurousTurnPO() const { return !mPOContinuousTurnHS.IsEmpty(); }
    bool IsTurnProcessStart() const;
    bool IsRunning() const;         // a step has not ended yet
    bool HaveGimmicksMoved() const; // in this turn
    void TurnProcess();
};

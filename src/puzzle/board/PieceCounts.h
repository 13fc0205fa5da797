#pragma once

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Counts the pieces on the board, by kind and by goal.
class PieceCounts : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    using PO_KIND = Define::Puzzle::PO_KIND;
    using Numbers = List<int32_t>;

    Numbers mPOKindNums = Numbers::OfSize(static_cast<size_t>(PO_KIND::NUM));
    Numbers mPOConditionKindNums = Numbers::OfSize(static_cast<size_t>(Define::Puzzle::PO_CONDITION_KIND::NUM));
    Numbers mPOConditionKindAllNums = Numbers::OfSize(static_cast<size_t>(Define::Puzzle::PO_CONDITION_KIND::NUM));
    List<Numbers> mPOConditionKindNumList; // by phase, then by goal
    int32_t mPOColorNum = 0, mPOSPKindNum = 0;

    void CheckPONum();
    void CheckPOConditionKindList(); // counts the pieces of all phases
    int32_t GetConditionIndex() const;

private:
    void CountCommonGoals();
};

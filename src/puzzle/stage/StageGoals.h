#pragma once

#include "engine/objects/Ref.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What must be cleared.
class StageGoals : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    List<int32_t> mPOConditionKindNeedNums =
        List<int32_t>::OfSize(static_cast<size_t>(Define::Puzzle::PO_CONDITION_KIND::NUM));

    Ref<SceneObject> GetInhallTGGO(Define::Puzzle::PO_KIND kind) const; // the goal's icon, to which such pieces fly
    bool IsInhaled(Define::Puzzle::PO_KIND kind) const;                 // a goal still needs such pieces
    int32_t Needed(Define::Puzzle::PO_CONDITION_KIND goal) const; // by the present phase, 0 for none or for all of them
    bool CheckWin() const;
    bool CheckLose() const;
};

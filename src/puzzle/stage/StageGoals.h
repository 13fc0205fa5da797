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
    bool CheckWin() const;
    bool CheckLose() const;
};

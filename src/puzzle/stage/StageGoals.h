#pragma once

#include "design/puzzle/PuzzleStageData.h"
#include "engine/objects/Ref.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What must be cleared, phase by phase.
class StageGoals : public PuzzleConcern {
public:
    using PO_CONDITION_KIND = Define::Puzzle::PO_CONDITION_KIND;

    explicit StageGoals(PuzzleGame& game);

    void SetUp(); // once the board lies there
    int32_t PhaseCount() const;
    // By the present phase; 0 for a kind that is no goal, or of which all must go.
    int32_t Needed(PO_CONDITION_KIND goal) const { return mPOConditionKindNeedNums[static_cast<int32_t>(goal)]; }
    int32_t Left(PO_CONDITION_KIND goal) const; // until the goal is reached
    // What the displays count down: over all phases where these share their goals. The second is the same as it was
    // when the present goals began.
    int32_t Shown(PO_CONDITION_KIND goal) const;
    int32_t ShownAtStart(PO_CONDITION_KIND goal) const { return m_ShownAtStart[static_cast<int32_t>(goal)]; }
    void RememberStart();
    const PuzzleStageData::Conditions& Displayed() const; // those that the displays show
    bool IsWanted(PO_CONDITION_KIND goal) const;          // in the present phase
    bool IsReached(PO_CONDITION_KIND goal) const;
    bool IsOpen(PO_CONDITION_KIND goal) const;          // the present phase still needs it
    bool IsInhaled(Define::Puzzle::PO_KIND kind) const; // a goal still needs such pieces, and they fly to it
    bool AreAllReached() const;
    bool CheckWin() const;
    bool CheckLose() const;

private:
    int32_t BerriesOnBoard() const;

    List<int32_t> mPOConditionKindNeedNums, m_ShownAtStart; // by PO_CONDITION_KIND
};

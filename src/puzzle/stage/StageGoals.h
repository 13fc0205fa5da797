#pragma once

#include "design/puzzle/PuzzleStageData.h"
#include "engine/objects/Ref.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The goals of a stage. Each phase may have its own.
class StageGoals : public PuzzleConcern {
public:
    using PO_CONDITION_KIND = Define::Puzzle::PO_CONDITION_KIND;

    explicit StageGoals(PuzzleGame& game);

    void SetUp(); // call it when the board has its pieces
    int32_t PhaseCount() const;
    // Returns the number that the current phase needs. 0 if the kind isn't a goal, or if all pieces of the kind must
    // go.
    int32_t Needed(PO_CONDITION_KIND goal) const { return mPOConditionKindNeedNums[static_cast<int32_t>(goal)]; }
    int32_t Left(PO_CONDITION_KIND goal) const; // returns what is left to reach the goal
    // Returns the number that the HUD shows. If all phases share their goals, it is the number for all phases.
    // ShownAtStart returns the number from the start of the current goals.
    int32_t Shown(PO_CONDITION_KIND goal) const;
    int32_t ShownAtStart(PO_CONDITION_KIND goal) const { return m_ShownAtStart[static_cast<int32_t>(goal)]; }
    void RememberStart();
    const PuzzleStageData::Conditions& Displayed() const; // the goals that the HUD shows
    bool IsWanted(PO_CONDITION_KIND goal) const;          // true if the current phase has this goal
    bool IsReached(PO_CONDITION_KIND goal) const;
    bool IsOpen(PO_CONDITION_KIND goal) const; // true if the current phase has this goal and hasn't reached it
    // True if a goal still needs such pieces, and they fly to its icon.
    bool IsInhaled(Define::Puzzle::PO_KIND kind) const;
    bool AreAllReached() const;
    bool CheckWin() const;
    bool CheckLose() const;

private:
    int32_t BerriesOnBoard() const;

    List<int32_t> mPOConditionKindNeedNums, m_ShownAtStart; // by PO_CONDITION_KIND
};

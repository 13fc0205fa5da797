#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"
#include "puzzle/stage/StageFlow.h"

// Moves the view between the phases of a board. A new stage shows the last phase, and moves back to the first before
// the play starts. When the goals of a phase are reached, the next one follows.
class StagePhases : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool IsNextDue() const;
    // Does nothing if this phase doesn't exist.
    void ChangePhase(int32_t phase, float seconds, StageFlow::STATE next);
    void StateBoardSetup();
    void StateBoardMove();
    void StateNextPhase();
    void Reset() { m_Seconds = m_Left = 0; }

    // The visible part of the board, in cells.
    struct View {
        Vector2 Centre, Size;
    };
    View Seen() const;
    // How strongly the phases above, below and beside the current one are hidden, from 0 to 1.
    struct Cover {
        float Above = 0, Below = 0, Aside = 0;
    };
    Cover Covered() const;

private:
    View ViewOf(int32_t phase) const;
    float RestShare() const;
    void Move();
    void ShowDisplays(bool isShown) const;
    void Arrive();

    int32_t m_From = 0;
    float m_Seconds = 0, m_Left = 0; // duration of the move to the current phase, and the rest of it
    bool m_IsHurried = false;
    StageFlow::STATE m_Next{};
};

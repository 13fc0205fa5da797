#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"
#include "puzzle/stage/StageFlow.h"

// A board of several phases shows one after the other. It is set up at the last one, goes back to the first before the
// stage begins, and on whenever the goals of a phase are reached.
class StagePhases : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool IsNextDue() const;
    // Does nothing when there is no such phase.
    void ChangePhase(int32_t phase, float seconds, StageFlow::STATE next);
    void StateBoardSetup();
    void StateBoardMove();
    void StateNextPhase();
    void Reset() { m_Seconds = m_Left = 0; }

    // What is to be seen of the board now, in cells.
    struct View {
        Vector2 Centre, Size;
    };
    View Seen() const;
    // How much of the other phases that lie there is covered, from 0 to 1.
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
    float m_Seconds = 0, m_Left = 0; // of the way to the present phase
    bool m_IsHurried = false;
    StageFlow::STATE m_Next{};
};

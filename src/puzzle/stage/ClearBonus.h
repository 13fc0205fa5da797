#pragma once

#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"

// After a win all special pieces fire, and the moves that are left become more of them, until none is left. A tap
// finishes it within a frame.
class ClearBonus : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mLastPuzzleSkip = false; // the player did not wait for it

    void Reset();
    void Update(); // the states from WIN_START to WIN_BONUS_STOPWAIT

private:
    void Start();
    void Skip();
    void FireSpecials();
    void FireLeftSpecials();
    void SpendMoves();
    bool SpendSomeMoves();
    void ShowMove(Vector3 to, float delay, bool isCounted);
    void End();

    int32_t mRemindMoveNumBonusCounter = 0;
    float mRemindMoveNumBonusWaitTime = 0, mRemindMoveNumBonusAnimWaitTime = 0;
};

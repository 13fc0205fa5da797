#pragma once

#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"

// The bonus after a win: all special pieces fire, and the remaining moves turn into more of them, until no move is
// left. A tap skips the rest, which is then played within a few frames.
class ClearBonus : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mLastPuzzleSkip = false; // the player has skipped the last bonus

    void Reset();
    void Update();       // runs the states from WIN_START to WIN_BONUS_STOPWAIT
    void Skip();         // plays the rest within a few frames
    void StopSkipping(); // called at the end of the bonus, and if the stage is left before

private:
    void Start();
    void FireSpecials();
    void FireLeftSpecials();
    void SpendMoves();
    bool SpendSomeMoves();
    void ShowMove(Vector3 to, float delay, bool isCounted);
    void End();

    int32_t mRemindMoveNumBonusCounter = 0;
    float mRemindMoveNumBonusWaitTime = 0, mRemindMoveNumBonusAnimWaitTime = 0;
};

#include "puzzle/stage/PuzzleDefaultAdapter.h"

#include "puzzle/boosters/ComboRush.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

void PuzzleDefaultAdapter::Match(const Shared<MatchInfo>& info, float waitTimer) {
    mPG.Combos->SetDelayAddCombo(info, waitTimer);
}

bool PuzzleDefaultAdapter::CheckWin() { return mPG.Goals->AreAllReached(); }

// Moves that are still on their way to the counter can be played.
bool PuzzleDefaultAdapter::CheckLose() { return mPG.Score->moveNum + mPG.Score->mRecoveryMoveNum < 1; }

#include "puzzle/stage/PuzzleDefaultAdapter.h"

#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

void PuzzleDefaultAdapter::Match(const Shared<MatchInfo>& info, float waitTimer) {
    mPG.Combos->SetDelayAddCombo(info, waitTimer);
}

bool PuzzleDefaultAdapter::CheckWin() { return mPG.Goals->AreAllReached(); }

// The stage isn't lost while moves are still on their way to the counter, or before the result of a rush.
bool PuzzleDefaultAdapter::CheckLose() {
    return mPG.Score->moveNum + mPG.Rush->RireRireRushMoveCount + mPG.Score->mRecoveryMoveNum < 1;
}

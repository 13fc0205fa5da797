#include "puzzle/stage/PuzzleDefaultAdapter.h"

#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

void PuzzleDefaultAdapter::Match(const Shared<MatchInfo>& info, float waitTimer) {
    mPG.Combos->SetDelayAddCombo(info, waitTimer);
}

bool PuzzleDefaultAdapter::CheckWin() { return mPG.Goals->AreAllReached(); }

// Nothing is lost while moves are on their way to the counter, and before a rush has brought what it does.
bool PuzzleDefaultAdapter::CheckLose() {
    return mPG.Score->moveNum + mPG.Rush->RireRireRushMoveCount + mPG.Score->mRecoveryMoveNum < 1;
}

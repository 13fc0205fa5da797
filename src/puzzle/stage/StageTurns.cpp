#include "puzzle/stage/StageTurns.h"

#include "puzzle/board/BoardTick.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/stage/StageScore.h"

void StageTurns::Reset() {
    mTurnProcessCheckRequest = false;
    mTurnProcessState = TURNPROCESS_STATE::WAIT;
    turnProcessStateOnceFlg = MoveGimick;
    mPOContinuousTurnHS.Clear();
}

void StageTurns::TurnProcess() {
    using STATE = TURNPROCESS_STATE;
    if (!mPG.Tick->mIsAllStop) return;
    Gimmicks& gimmicks = *mPG.Actors;
    if (mTurnProcessState == STATE::WAIT && mTurnProcessCheckRequest) mTurnProcessState = STATE::ACTIONPO;
    if (mTurnProcessState == STATE::ACTIONPO_WAIT) {
        if (gimmicks.IsActionPOPlaying()) return;
        mTurnProcessState = STATE::ACTIONPO;
        return;
    }
    if (mTurnProcessState != STATE::ACTIONPO) return;
    if (gimmicks.IsReadyActionGimmik() || (gimmicks.IsReadyActionPO() && !HaveGimmicksMoved())) {
        turnProcessStateOnceFlg |= MoveGimick;
        gimmicks.CheckActionPOMove();
        mTurnProcessState = STATE::ACTIONPO_WAIT;
        return;
    }
    turnProcessStateOnceFlg |= TurnPo | TurnEnd;
    mPG.Combos->ResetCombo(false, false, false);
    mPG.Score->mSpGeneratedNumPerTurn = 0;
    mTurnProcessCheckRequest = false;
    mTurnProcessState = STATE::WAIT;
}

/*
 * Runs a turn as a state machine. While the board is at rest, TurnProcess repeats Step, which
 * returns true if the next state can follow in the same frame. A turn leads from WAIT through the
 * gimmicks, the pieces, the chosen boosters and, against a monster, the battle to END. An action
 * of a gimmick leads back to ACTIONPO, so that all are checked again. Callbacks also change the
 * state, but first check that the turn still waits for them, as Reset may have come between.
 */
#include "puzzle/stage/StageTurns.h"

#include "puzzle/PuzzleLog.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/gimmicks/Machines.h"
#include "puzzle/monsters/DebuffPieces.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

void StageTurns::Reset() {
    mTurnProcessCheckRequest = mAfterBoosterExecute = false;
    mTurnProcessState = TURNPROCESS_STATE::WAIT;
    // Counts the gimmicks as moved, so they don't act before the first move. BeginMove clears the
    // bit.
    turnProcessStateOnceFlg = MoveGimick;
    mPOContinuousTurnHS.Clear();
}

void StageTurns::TurnProcess() {
    // Checked before each step, since a step can set pieces in motion.
    while (mPG.Tick->mIsAllStop && Step()) {
    }
}

bool StageTurns::Step() {
    using STATE = TURNPROCESS_STATE;
    switch (mTurnProcessState) {
        case STATE::WAIT:
            if (!IsTurnProcessStart() && !mPG.Assist->IsActivateHollebyBoomerang(true)) return false;
            mTurnProcessState = STATE::ACTIONPO;
            return true;
        case STATE::ACTIONPO: return ActGimmicks();
        case STATE::ACTIONPO_WAIT:
        case STATE::COOKIE_POT_WAIT:
        case STATE::GRILL_MACHINE_WAIT:
        case STATE::BALLISTA_WAIT:
        case STATE::WISPFINCH_RED_WAIT:
        case STATE::CLOUD_WAIT:
        case STATE::BLINDFOLD_WAIT:
        case STATE::NEKO_CANNON_WAIT: WaitForGimmick(); return false;
        case STATE::HOLLEBY_BOOMERANG_WAIT:
            if (mPG.Gadgets->IsActionPOPlaying()) return false;
            mPG.Tick->mIsProcessedMoveCheckAfterCrushProcess = false;
            mPG.Tick->mIsProcessedMoveCheckAfterCrushProcessCounter = 0;
            mPG.Flow->Unlock(StageFlow::Boomerang);
            mTurnProcessState = STATE::ACTIONPO;
            // Leaves time for the move check, which was reset above, before gimmicks act.
            return false;
        case STATE::TURN_PO:
            UpdateActors();
            mTurnProcessState =
                GetStageContext().mUsePuzzlePreBoosters.IsEmpty() ? AfterPieces() : STATE::BOOSTER_CHECK;
            return true;
        case STATE::BOOSTER_CHECK: return PlaceBoosters();
        case STATE::END:
            // Gimmicks that became due late still act in this turn.
            if (IsTurnProcessGimmickCheck()) {
                mTurnProcessState = STATE::ACTIONPO;
                return true;
            }
            End();
            return false;
        default: return StepBattle();
    }
}

bool StageTurns::ThrowBoomerangs() {
    mPG.Flow->Lock(StageFlow::Boomerang);
    mTurnProcessState = TURNPROCESS_STATE::HOLLEBY_BOOMERANG_ANIMATION_WAIT;
    const auto thrown = [this] {
        if (mTurnProcessState != TURNPROCESS_STATE::HOLLEBY_BOOMERANG_ANIMATION_WAIT) return;
        mPG.Assist->Throw();
        mTurnProcessState = TURNPROCESS_STATE::HOLLEBY_BOOMERANG_WAIT;
    };
    mPG.Hud->PlayGameHollebyBoomerang({&mPG, thrown});
    return false;
}

// The callback may run at once. The state is then already AfterPieces(), and the turn goes on in
// this frame. Otherwise it stays in BOOSTER_USE_WAIT until the callback comes.
bool StageTurns::PlaceBoosters() {
    mTurnProcessState = TURNPROCESS_STATE::BOOSTER_USE_WAIT;
    const auto placed = [this] {
        if (mTurnProcessState == TURNPROCESS_STATE::BOOSTER_USE_WAIT) mTurnProcessState = AfterPieces();
    };
    mPG.PreStageBoosters->PreBoosterRoutine({&mPG, placed});
    return mTurnProcessState == AfterPieces();
}

// EndBattleTurn and the swamps read mAfterBoosterExecute, so it is cleared after them. Likewise, a
// combo of exactly 1 must be counted before ResetCombo.
void StageTurns::End() {
    EndBattleTurn();
    turnProcessStateOnceFlg |= TurnEnd;
    mPG.Rush->RequestRireRireRushCombo();
    if (!mAfterBoosterExecute && !mPG.Rush->IsAhead() && !mPG.Skills->IsRequestRirePowerSkill())
        mPG.Debuffs->SwampMakeMuds();
    GetPuzzleLog().combo_single_multiple += mPG.Combos->mComboNum == 1;
    mPG.Combos->ResetCombo(false, false, false);
    mPG.Score->EndTurn();
    mPG.Machinery->EndTurn();
    mTurnProcessCheckRequest = mAfterBoosterExecute = false;
    mTurnProcessState = TURNPROCESS_STATE::WAIT;
    mPG.Rush->EndTurn();
    mPG.Assist->EndTurn();
}

#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Runs what follows a move, step by step, whenever the board is at rest.
class StageTurns : public PuzzleConcern {
public:
    ENUM(TURNPROCESS_STATE, int32_t, WAIT, ACTIONPO, ACTIONPO_WAIT, COOKIE_POT_WAIT, GRILL_MACHINE_WAIT, CLOUD_WAIT,
         BLINDFOLD_CHECK, BLINDFOLD_WAIT, HOLLEBY_BOOMERANG_START, HOLLEBY_BOOMERANG_ANIMATION_WAIT,
         HOLLEBY_BOOMERANG_WAIT, COMBO_BONUS_WAIT, COMBO_BONUS_MANUAL_WAIT, TURN_PO, BOOSTER_CHECK, BOOSTER_USE_WAIT,
         BALLISTA_WAIT, WISPFINCH_RED_WAIT, MONSTER_STAGE_GIMMICK_PROCESS, MONSTER_STAGE_AVATER_TURN_PROCESS,
         MONSTER_STAGE_AVATER_TURN_WAIT, MONSTER_STAGE_AVATER_ATACK_PROCESS, MONSTER_STAGE_ENEMY_DOWN_PROCESS,
         MONSTER_STAGE_ENEMY_DOWN_WAIT, MONSTER_STAGE_ENEMY_TURN_PROCESS, MONSTER_STAGE_ENEMY_TURN_ANIM_WAIT,
         MONSTER_STAGE_ENEMY_TURN_WAIT, NEKO_CANNON_WAIT, END);
    // Bits of turnProcessStateOnceFlg: what has already been done in this turn.
    enum TurnProcessStageOnceProcName : int32_t {
        PowerUpBonus = 1,
        MoveGimick = 2,
        MonsterQuestGimmickProcess = 4,
        TurnPo = 8,
        MonsterAttackProcess = 16,
        MonsterAttackFinishProcess = 32,
        TurnEnd = 64
    };

    using PuzzleConcern::PuzzleConcern;

    bool mTurnProcessCheckRequest = false; // a move requires the steps of a turn
    bool mAfterBoosterExecute = false;     // so does a booster
    TURNPROCESS_STATE mTurnProcessState = TURNPROCESS_STATE::WAIT;
    int32_t turnProcessStateOnceFlg = 0;

    void Reset();
    void TurnProcess(); // runs one frame
    bool IsTurnProcessStart() const { return mTurnProcessCheckRequest || mAfterBoosterExecute; }
    bool IsRunning() const { return mTurnProcessState != TURNPROCESS_STATE::WAIT; }
    bool HaveGimmicksMoved() const { return turnProcessStateOnceFlg & MoveGimick; }
    // Called when the player has made a move, or has been given more moves. In the latter case, gimmicks don't act.
    void BeginMove(bool isGiven) { turnProcessStateOnceFlg = isGiven ? MoveGimick : 0; }

    // For pieces that act in every turn.
    void AddContinurousTurnPO(PuzzleObject* po) { mPOContinuousTurnHS.Add(po); }
    void RemoveContinurousTurnPO(PuzzleObject* po) { mPOContinuousTurnHS.Remove(po); }
    bool IsExistContinurousTurnPO() const { return !mPOContinuousTurnHS.IsEmpty(); }

private:
    bool Step(); // returns true if the next step may follow at once
    bool ActGimmicks();
    void WaitForGimmick();
    bool IsTurnProcessGimmickCheck() const; // true if a gimmick has yet to act
    void UpdateActors();
    bool ThrowBoomerangs();
    bool PlaceBoosters();
    void End();

    // A quest against a monster, in StageTurnsBattle.cpp
    bool StepBattle();
    bool KnockMonsterDown();
    void EndBattleTurn();
    TURNPROCESS_STATE AfterPieces() const; // the state after all pieces have acted
    bool GoOn(TURNPROCESS_STATE next) { return mTurnProcessState = next, true; }
    bool Wait(TURNPROCESS_STATE next) { return mTurnProcessState = next, false; }

    Set<PuzzleObject*> mPOContinuousTurnHS;
};

#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What follows a move, step by step, whenever the board rests.
class StageTurns : public PuzzleConcern {
public:
    ENUM(TURNPROCESS_STATE, int32_t, WAIT, ACTIONPO, ACTIONPO_WAIT, COOKIE_POT_WAIT, GRILL_MACHINE_WAIT, CLOUD_WAIT,
         BLINDFOLD_CHECK, BLINDFOLD_WAIT, HOLLEBY_BOOMERANG_START, HOLLEBY_BOOMERANG_ANIMATION_WAIT,
         HOLLEBY_BOOMERANG_WAIT, COMBO_BONUS_WAIT, COMBO_BONUS_MANUAL_WAIT, TURN_PO, BOOSTER_CHECK, BOOSTER_USE_WAIT,
         BALLISTA_WAIT, WISPFINCH_RED_WAIT, MONSTER_STAGE_GIMMICK_PROCESS, MONSTER_STAGE_AVATER_TURN_PROCESS,
         MONSTER_STAGE_AVATER_TURN_WAIT, MONSTER_STAGE_AVATER_ATACK_PROCESS, MONSTER_STAGE_ENEMY_DOWN_PROCESS,
         MONSTER_STAGE_ENEMY_DOWN_WAIT, MONSTER_STAGE_ENEMY_TURN_PROCESS, MONSTER_STAGE_ENEMY_TURN_ANIM_WAIT,
         MONSTER_STAGE_ENEMY_TURN_WAIT, NEKO_CANNON_WAIT, END);
    // What has been done in this turn.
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

    bool mTurnProcessCheckRequest = false; // a move asks for it
    bool mAfterBoosterExecute = false;     // or a booster
    TURNPROCESS_STATE mTurnProcessState = TURNPROCESS_STATE::WAIT;
    int32_t turnProcessStateOnceFlg = 0;

    void Reset();
    void TurnProcess(); // one frame
    bool IsTurnProcessStart() const { return mTurnProcessCheckRequest || mAfterBoosterExecute; }
    bool IsRunning() const { return mTurnProcessState != TURNPROCESS_STATE::WAIT; }
    bool HaveGimmicksMoved() const { return turnProcessStateOnceFlg & MoveGimick; }
    // Moves that are only given don't let the gimmicks act.
    void BeginMove(bool isGiven) { turnProcessStateOnceFlg = isGiven ? MoveGimick : 0; }

    // Pieces that act in every turn.
    void AddContinurousTurnPO(PuzzleObject* po) { mPOContinuousTurnHS.Add(po); }
    void RemoveContinurousTurnPO(PuzzleObject* po) { mPOContinuousTurnHS.Remove(po); }
    bool IsExistContinurousTurnPO() const { return !mPOContinuousTurnHS.IsEmpty(); }

private:
    bool Step(); // true when the next one may follow at once
    bool ActGimmicks();
    void WaitForGimmick();
    bool IsTurnProcessGimmickCheck() const; // one of them still has something to do
    void UpdateActors();
    bool ThrowBoomerangs();
    bool PlaceBoosters();
    void End();

    // A quest against a monster, in StageTurnsBattle.cpp
    bool StepBattle();
    bool KnockMonsterDown();
    void EndBattleTurn();
    TURNPROCESS_STATE AfterPieces() const; // what comes when all pieces have acted
    bool GoOn(TURNPROCESS_STATE next) { return mTurnProcessState = next, true; }
    bool Wait(TURNPROCESS_STATE next) { return mTurnProcessState = next, false; }

    Set<PuzzleObject*> mPOContinuousTurnHS;
};

// The end of a turn in a quest against a monster.
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/RirePowerSkills.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/monsters/DebuffPieces.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageTurns.h"
#include "session/StageContext.h"

using STATE = StageTurns::TURNPROCESS_STATE;
using SkillID = CatPowerSkills::SkillID;

// Without a monster, the battle states are skipped and the turn goes straight to END.
STATE StageTurns::AfterPieces() const {
    return mPG.PuzzleAdapter->IsMonsterQuest() ? STATE::MONSTER_STAGE_GIMMICK_PROCESS : STATE::END;
}

// Gets each state that Step doesn't handle. These include waits that also occur without a monster,
// such as BOOSTER_USE_WAIT, so a missing quest is normal here and leaves the state as it is.
bool StageTurns::StepBattle() {
    PuzzleMonsterQuestAdapter* quest = PuzzleMonsterQuestAdapter::Of(mPG);
    if (!quest) return false; // a callback will continue the turn
    switch (mTurnProcessState) {
        case STATE::MONSTER_STAGE_GIMMICK_PROCESS:
            // Runs once in a turn. If it changes the board, the turn goes back to ACTIONPO, and on
            // the next arrival here the bit leads straight on to the attack.
            if (!(turnProcessStateOnceFlg & MonsterQuestGimmickProcess)) {
                turnProcessStateOnceFlg |= MonsterQuestGimmickProcess;
                const bool hasChanged = mPG.Debuffs->Progress();
                quest->FadeProgress();
                if (hasChanged) return Wait(STATE::ACTIONPO); // the board must come to rest first
            }
            return GoOn(STATE::MONSTER_STAGE_AVATER_TURN_PROCESS);
        case STATE::MONSTER_STAGE_AVATER_TURN_PROCESS:
            quest->UpdateMonsterHitPoint();
            return GoOn(quest->EnableAttackToMonster() ? STATE::MONSTER_STAGE_AVATER_ATACK_PROCESS
                                                       : STATE::MONSTER_STAGE_ENEMY_TURN_PROCESS);
        case STATE::MONSTER_STAGE_AVATER_ATACK_PROCESS:
            // KnockMonsterDown has then set its own wait state. If the skill isn't available, the
            // normal hits follow.
            if (quest->IsAlive() && KnockMonsterDown()) return false;
            quest->AttackToMonsterEffect();
            return GoOn(STATE::MONSTER_STAGE_AVATER_TURN_WAIT);
        case STATE::MONSTER_STAGE_AVATER_TURN_WAIT:
            if (quest->CanMonsterAttack() && !quest->IsAttackToMonsterFinished()) return false;
            return GoOn(STATE::MONSTER_STAGE_ENEMY_TURN_PROCESS);
        case STATE::MONSTER_STAGE_ENEMY_TURN_PROCESS:
            // Marks the gimmicks as moved, so the way back through ACTIONPO after the attack
            // doesn't let them act twice. For example, TurnPo and MonsterQuestGimmickProcess give
            // 8 + 4 = 12 on arrival, 14 after this line, and 30 once the attack has started.
            turnProcessStateOnceFlg |= MoveGimick | MonsterQuestGimmickProcess;
            if (turnProcessStateOnceFlg & TurnEnd || !quest->ProgressMonsterTurn()) return GoOn(STATE::END);
            quest->Count.CloseCountDown();
            return GoOn(STATE::MONSTER_STAGE_ENEMY_TURN_ANIM_WAIT);
        case STATE::MONSTER_STAGE_ENEMY_TURN_ANIM_WAIT:
            if (quest->IsMonsterAttacking()) return false;
            // The bit keeps the attack to one start in a turn, even if this state is reached
            // again.
            if (!(turnProcessStateOnceFlg & MonsterAttackProcess)) {
                turnProcessStateOnceFlg |= MonsterAttackProcess;
                mPG.Attacks->Start(GetStageContext().mPuzzleStageParData->mMonsterAttackKind);
            }
            return GoOn(STATE::MONSTER_STAGE_ENEMY_TURN_WAIT);
        case STATE::MONSTER_STAGE_ENEMY_TURN_WAIT:
            if (!mPG.Attacks->IsFinished() || mPG.Gadgets->IsActionPOPlaying()) return false;
            // The attack may have changed the board, so moves are checked again and the turn
            // passes through the gimmicks once more.
            mPG.Tick->mIsProcessedMoveCheckAfterCrushProcess = false;
            mPG.Tick->mIsProcessedMoveCheckAfterCrushProcessCounter = 0;
            return Wait(STATE::ACTIONPO);
        default: return false; // a callback will continue the turn
    }
}

// Uses a skill of the cats that replaces the single hits by a knock-down. Returns false if it isn't available.
bool StageTurns::KnockMonsterDown() {
    constexpr SkillID Skill = SkillID::RankSkillID_019;
    const auto row = mPG.Skills->GetActivateRirePowerSkillData(Skill, true);
    // The state is changed only after the request succeeds, so false leaves the turn where it was.
    if (!row || !mPG.Skills->RequestRirePowerSkill(Skill, true)) return false;
    mTurnProcessState = STATE::MONSTER_STAGE_ENEMY_DOWN_WAIT;
    const auto end = [this] {
        if (mTurnProcessState == STATE::MONSTER_STAGE_ENEMY_DOWN_WAIT) mTurnProcessState = STATE::END;
    };
    // The quest is looked up again because time has passed since the request. If it is gone, end
    // is called directly, or the turn would stay in its wait state.
    const auto strike = [this, end] {
        if (PuzzleMonsterQuestAdapter* quest = PuzzleMonsterQuestAdapter::Of(mPG)) quest->KnockDownAttack({&mPG, end});
        else end();
    };
    constexpr float AfterItsName = 0.3f;
    // The chain is label, delay of 0.3, strike, end. Each link starts the next one, so the turn
    // continues only if all of them are called.
    mPG.Hud->SetActiveRirePowerSkillLabel(row->skill_name_key,
                                          {&mPG, [this, strike] {
                                               mPG.Clock->AddPuzzleInvoke(AfterItsName, {&mPG, strike});
                                           }});
    return true;
}

// End calls this for all stages, so it does nothing without a quest. It is also skipped while the
// monster is still attacking.
void StageTurns::EndBattleTurn() {
    PuzzleMonsterQuestAdapter* quest = PuzzleMonsterQuestAdapter::Of(mPG);
    if (!quest || quest->IsMonsterAttacking()) return;
    quest->SetTurnFinishProcess();
    // A turn that only follows a booster doesn't count for the debuffs.
    if (!mAfterBoosterExecute) mPG.Debuffs->EndTurn();
}

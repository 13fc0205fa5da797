/*
 * Joins the monster battle to the stage: it passes moves and time on to the countdown and the
 * player's gauge, and runs the monster's turn. SetQuestBoard puts the shared flags into their
 * starting state. OnMove and Update wear the countdown down; once it is due, ProgressMonsterTurn
 * starts the attack, and OnMonsterAttackAnimationEvent completes it and draws the next countdown.
 * With no view on screen the strike comes at once, so the turn runs its course without an
 * animation.
 */
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"

#include "assets/AddressableKeyEnum.h"
#include "characters/Monster.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/values/Error.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/hud/MonsterQuestView.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupManager.h"

using Act = Monster::Act;

// Null when the game runs another kind of adapter, so callers must check the result.
PuzzleMonsterQuestAdapter* PuzzleMonsterQuestAdapter::Of(const PuzzleGame& game) {
    return dynamic_cast<PuzzleMonsterQuestAdapter*>(game.PuzzleAdapter.get());
}

bool PuzzleMonsterQuestAdapter::IsUnderWater() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE &&
           (stage->mMonsterKind == 28 || stage->mMonsterKind == 33);
}

// Null without a HUD or while the stage is skipped. Callers must check it and change the state of
// the battle all the same.
Ref<MonsterQuestView> PuzzleMonsterQuestAdapter::Seen() const {
    const Ref<PuzzleHudView>& hud = mPG.Hud->View();
    return hud && !GetStageContext().PuzzleSkip ? hud->Battle : nullptr;
}

Vector3 PuzzleMonsterQuestAdapter::HeadPosition() const {
    const Ref<MonsterQuestView> view = Seen();
    return view ? view->HeadPosition() : Vector3();
}

int32_t PuzzleMonsterQuestAdapter::WinTemplateKey() const { return AddressableKeyEnum::Ef_PuzzleWinRepel; }

// True while the monster is being hit or the gauge is being filled. The player can't act then.
bool PuzzleMonsterQuestAdapter::IsAttacking() const {
    return !*m_IsAttackToMonsterFinished || !m_IsAttackEffectFinished || Attack.IsCharging();
}

// Called for a new stage, or a phase with its own goals.
void PuzzleMonsterQuestAdapter::SetQuestBoard() {
    constexpr int32_t Most = 3;
    const int32_t goals = mPG.Goals->Displayed().Count();
    // One hit point for each displayed goal: three goals give 3, but four or more give 0.
    m_MaxMonsterHitPoint = m_HitPointsNow = m_HitPointsPrev = goals <= Most ? goals : 0;
    *m_IsAttackToMonsterFinished = m_IsAttackEffectFinished = m_IsMonsterAttackFinished = true;
    m_HasMonsterProgressed = m_HasFinishAttackEffect = *m_IsFinishMonsterRepel = m_IsFaded = m_IsUncovered =
        m_IsStunned = false;
    Count.Begin();
    Attack.InitAttackGauge();
}

void PuzzleMonsterQuestAdapter::OnMove() {
    const bool wasStunned = std::exchange(m_IsStunned, false);
    // Count.OnMove must stay on the left: behind the test of the stun it could be skipped, and the
    // move wouldn't count. DownTurns is read after it and so sees the new value.
    const bool isUp = Count.OnMove() == MonsterCount::Change::GotUp || (wasStunned && Count.DownTurns() < 1);
    if (Count.Left() < 1) m_IsFaded = false;
    if (const Ref<MonsterQuestView> view = isUp ? Seen() : nullptr) view->Play(Act::GetUp);
    Attack.AddPlayerAttackGaugeNow(false);
}

// The countdown of a monster that aims runs in real time, whatever the game speed.
void PuzzleMonsterQuestAdapter::Update(float seconds) {
    Attack.Update();
    const bool isAiming = mPG.Attacks->mNeedleMode == MonsterAttacks::NeedleMode::Attacking;
    const bool isStill = m_IsStopped || IsAttacking() || mPG.End->IsPause ||
                         (PopupManager::IsExist() && PopupManager::Instance()->GetActivePopupCount() > 0);
    // At double speed, 0.04 scaled seconds count as 0.02. The lower limit of 0.1 avoids a division
    // by zero when the scale is 0.
    if (isAiming && !isStill) Count.CountDown(seconds / std::max(Time::Scale(), 0.1f));
}

void PuzzleMonsterQuestAdapter::ResetCountDownMonsterTimer() {
    if (Count.IsTimer()) Count.ResetCountDown();
}

// --- The monster's turn

void PuzzleMonsterQuestAdapter::UpdateMonsterHitPoint() {
    m_HitPointsNow = 0;
    // Adds 1 for each goal that isn't reached yet: with 4, 0 and 2 left, the monster has 2 hit
    // points.
    for (const auto& goal : mPG.Goals->Displayed()) m_HitPointsNow += mPG.Goals->Left(goal->ConditionKind) > 0;
}

bool PuzzleMonsterQuestAdapter::ProgressMonsterTurn() {
    if (m_HasMonsterProgressed || !m_IsMonsterAttackFinished) return false;
    // Set even when no attack is due, so further calls return false until the flag is cleared
    // again.
    m_HasMonsterProgressed = true;
    if (!Count.IsDue() || !IsAlive()) return false;
    m_IsMonsterAttackFinished = false;
    const Ref<MonsterQuestView> view = Seen();
    if (!view) {
        OnMonsterAttackAnimationEvent();
        return true;
    }
    // The adapter may have been replaced meanwhile, if the stage was restarted.
    const auto strike = [&game = mPG] {
        if (PuzzleMonsterQuestAdapter* quest = Of(game)) quest->OnMonsterAttackAnimationEvent();
    };
    const auto rest = [view] { view->PlayCat(MonsterQuestView::CatAct::Rest); };
    try {
        view->PlayCat(MonsterQuestView::CatAct::Guard);
        view->Play(Act::Attack, {view, rest}, {&mPG, strike});
    } catch (const std::exception&) { // the monster must attack in any case
        Log::Error(std::string("A monster attacks: ") + DescribeError(std::current_exception()));
        OnMonsterAttackAnimationEvent();
    }
    return true;
}

void PuzzleMonsterQuestAdapter::OnMonsterAttackAnimationEvent() {
    // One attack can get here twice, through the animation and through the catch block. Only the
    // first call counts, so the log and the countdown change once per attack.
    if (m_IsMonsterAttackFinished) return;
    m_IsMonsterAttackFinished = true;
    m_IsUncovered = false;
    ++GetPuzzleLog().monster_attack;
    Count.OnAttack();
}

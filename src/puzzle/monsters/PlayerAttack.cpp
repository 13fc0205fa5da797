/*
 * Fills the gauge and turns a full one into an attack. Points from crushed pieces and bought
 * charges travel through FlyToGauge and count only on landing, where AddPlayerAttackGaugeNow
 * notices that the gauge is full. The button then waits until Update finds the board ready for
 * input, unless the points were bought. A tap runs Attack, whose steps knock the monster down and
 * empty the gauge, with or without a battle view.
 */
#include "puzzle/monsters/PlayerAttack.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/RirePowerSkills.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/hud/MonsterQuestView.h"
#include "puzzle/lessons/SequenceTutorials.h"
#include "puzzle/monsters/AvatarAttacks.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"

using Define::Puzzle::CRUSHREASON;
using LessonId = SequenceTutorials::Id;
using SkillID = CatPowerSkills::SkillID;
namespace Key = AddressableKeyEnum;

static constexpr float Flight = 1; // seconds for a particle to reach the gauge

bool PlayerAttack::IsEnableAttackToMonster() {
    return FunctionReleaseManager::Instance()->IsReleaseFunction(FunctionReleaseManager::eFunction::AttackToMonster);
}

// Keeps the current value if it is higher, so that a new phase takes away nothing that the player has earned or bought.
void PlayerAttack::InitAttackGauge() {
    FunctionReleaseManager::Instance()->Init();
    if (!IsEnableAttackToMonster()) return;
    constexpr float AtFirst = 0.7f;
    const bool isKnown = SequenceTutorials::IsDone(LessonId::PUZZLE_ATTACK_TO_MONSTER1);
    // Before the lesson about it, the gauge is nearly full, so that the attack can be shown soon.
    const int32_t least = isKnown ? static_cast<int32_t>(GaugeMax * AtFirst) : GaugeMax - 1;
    // That is at least 14 of 20 points, or 19 before the lesson, when a single point fills the
    // gauge.
    m_PlayerAttackGaugeNow = std::max(m_PlayerAttackGaugeNow, least);
    if (!isKnown) mPG.Tutorials->RequestSequenceTutorial(LessonId::PUZZLE_ATTACK_TO_MONSTER1);
}

void PlayerAttack::AddPlayerAttackGauge(const PuzzleObject& crushed) {
    const auto reason = crushed.mCrushInfo.mCrushReason;
    if (!IsEnableAttackToMonster() || mPG.Flow->mClinchedWin || IsFull() ||
        reason == CRUSHREASON::RAINBOW_EFFECT_CHANGE || reason == CRUSHREASON::MONSTER_ATTACK ||
        reason == CRUSHREASON::MONSTER_ATTACK_EXPLOSION)
        return;
    FlyToGauge(crushed.mCrushInfo.mTrgPos, 1, false);
}

void PlayerAttack::FlyToGauge(Vector2Int from, int32_t points, bool isImmediate) {
    if (const Ref<MonsterQuestView> view = m_Quest.Seen()) view->FlyToGauge(from, Flight);
    // Counted here and taken off on landing, so that OnClickChargeButton can tell when the points
    // in flight will fill the gauge anyway.
    m_PointsOnWay += points;
    const auto land = [this, points, isImmediate] {
        m_PointsOnWay -= points;
        if (IsFull()) return;
        // Adds all points but one and stops one short of full, so that the call below takes the
        // last step and stays the one place where the gauge becomes full. With 18 and 3 points
        // this gives min(20, 19) = 19, and the call makes it 20.
        m_PlayerAttackGaugeNow = std::min(m_PlayerAttackGaugeNow + points - 1, GaugeMax - 1);
        AddPlayerAttackGaugeNow(isImmediate);
    };
    mPG.Clock->AddPuzzleInvoke(Flight, {&mPG, land});
}

void PlayerAttack::AddPlayerAttackGaugeNow(bool isImmediate) {
    if (!IsEnableAttackToMonster() || IsFull()) return;
    if (++m_PlayerAttackGaugeNow < GaugeMax) return;
    // Earned points can land while the board is busy, so the button is only marked as due and
    // Update shows it later. Bought points show it at once.
    m_IsButtonDue = true;
    if (isImmediate) ShowButton();
}

void PlayerAttack::Update() {
    if (m_IsButtonDue && mPG.Input->HasInput(nullptr, true, true)) ShowButton();
}

void PlayerAttack::ShowButton() {
    // Without this, Update would come back here in each frame with input and count the same full
    // gauge in the log again.
    m_IsButtonDue = false;
    m_HasButton = true;
    ++GetPuzzleLog().attack_gauge_max;
    if (const Ref<MonsterQuestView> view = m_Quest.Seen()) {
        view->ShowAtGauge(Key::Ef_PlayerAttackGaugeLanding_template);
        SoundManager::Instance()->Play(Key::RC_SE_047);
    }
    if (!SequenceTutorials::IsDone(LessonId::PUZZLE_ATTACK_TO_MONSTER2))
        mPG.Tutorials->RequestSequenceTutorial(LessonId::PUZZLE_ATTACK_TO_MONSTER2);
}

// For the HUD

bool PlayerAttack::IsShown() const {
    return IsEnableAttackToMonster() && !mPG.Combos->IsRireRireRush() && !mPG.Flow->mClinchedWin;
}

bool PlayerAttack::IsBoardFree() const {
    return mPG.Flow->mState == StageFlow::STATE::NORMAL && mPG.Input->HasInput(nullptr, true, true);
}

bool PlayerAttack::CanAttack() const {
    const bool isBoomerangDue = mPG.Assist->mIsHollebyBoomerang &&
                                mPG.Assist->mHollebyBoomerangGauge() >= BoomerangAssist::HOLLEBY_BOOMERANG_GAUGE_MAX;
    return m_HasButton && !m_IsPlayerAttack && !isBoomerangDue && IsBoardFree();
}

bool PlayerAttack::IsHelpful() const {
    return m_HasButton && m_Quest.Count.MovesLeft() >= 1 && m_Quest.Count.MovesLeft() <= 2;
}

bool PlayerAttack::IsChargeHelpful() const {
    const MonsterCount& count = m_Quest.Count;
    // A monster that is still down needs no new attack yet. With a timer the time left doesn't
    // matter; otherwise the monster must be within one move of striking.
    return !IsFull() && count.DownTurns() < 1 && (count.IsTimer() || (count.Left() > 0 && count.Left() <= 1));
}

// The attack

void PlayerAttack::OnClickAttackButton() {
    if (!CanAttack()) return;
    // Set before the steps start, so that a second tap fails in CanAttack. Attack clears it
    // together with the gauge when the firework hits.
    m_IsPlayerAttack = true;
    ++GetPuzzleLog().attack_gauge_tap;
    mPG.Clock->Run(Attack());
}

Steps<float> PlayerAttack::Attack() {
    const auto skill = mPG.Skills->GetActivateRirePowerSkillData(SkillID::RankSkillID_020, true);
    const bool bringsPiece = skill && mPG.Skills->RequestRirePowerSkill(SkillID::RankSkillID_020, true);
    if (bringsPiece) {
        // Shared, because both the label's callback and these steps use it, and neither can rely
        // on the other to outlive it.
        const Shared<bool> isNamed = New<bool>(false);
        mPG.Hud->SetActiveRirePowerSkillLabel(skill->skill_name_key, {&mPG, [isNamed] { *isNamed = true; }});
        while (!*isNamed) co_yield 0;
    }
    if (const Ref<MonsterQuestView> view = m_Quest.Seen()) {
        view->PlayCat(MonsterQuestView::CatAct::Firework);
        co_yield 1.111111f;
    }
    if (mPG.Flow->mClinchedWin) co_return;
    // Looked up again after each wait, as the view may have gone in the meantime.
    if (const Ref<MonsterQuestView> view = m_Quest.Seen()) {
        view->ShowAtMonster(Key::EfcHanabiExplosionCritical_template);
        SoundManager::Instance()->Play(Key::RC_SE_139);
    }
    if (bringsPiece) mPG.Avatar->MonsterQuestAvaterAttackCreateSP(m_Quest.HeadPosition(), 1);
    m_Quest.KnockDown();
    m_PlayerAttackGaugeNow = 0;
    m_HasButton = m_IsPlayerAttack = false;
    if (!m_Quest.Seen()) co_return;
    co_yield 0.27777776f;
    if (const Ref<MonsterQuestView> view = m_Quest.Seen()) view->PlayCat(MonsterQuestView::CatAct::Rest);
    co_yield 1.7f; // until the sparks have disappeared
    if (!SequenceTutorials::IsDone(LessonId::PUZZLE_ATTACK_TO_MONSTER3))
        mPG.Tutorials->RequestSequenceTutorial(LessonId::PUZZLE_ATTACK_TO_MONSTER3);
}

// The charge

void PlayerAttack::OnClickChargeButton() {
    // Then there is no need to pay for a charge.
    const bool isFullSoon = m_PlayerAttackGaugeNow + m_PointsOnWay >= GaugeMax;
    if (!IsEnableAttackToMonster() || isFullSoon || m_IsChargingNow || mPG.Hud->IsBusy() || !IsBoardFree()) return;
    const auto charge = [this](bool isBought) {
        if (!isBought) return;
        m_IsChargingNow = true;
        mPG.Clock->Run(Charge());
    };
    if (const Ref<MonsterQuestView> view = m_Quest.Seen()) view->OnClickChargeNow({&mPG, charge});
}

Steps<float> PlayerAttack::Charge() {
    constexpr int32_t Points = 3;
    constexpr Vector2Int Above(9, 20);
    // Rounds up: a gauge at 12 lacks 8 points, so (8 + 2) / 3 = 3 particles bring 9, and the
    // landing drops the surplus. The number is fixed before the first particle flies.
    for (int32_t left = (GaugeMax - m_PlayerAttackGaugeNow + Points - 1) / Points; left > 0; --left) {
        FlyToGauge(Above, Points, true);
        co_yield 0.13f;
    }
    // m_IsChargingNow must stay set until the last points have landed, because the quest adapter's
    // IsAttacking reads it through IsCharging to keep the player from acting.
    co_yield Flight; // for the last particle
    m_IsChargingNow = false;
}

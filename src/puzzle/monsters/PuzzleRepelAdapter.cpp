/*
 * Runs a battle in real time from two inputs: Match, which lengthens the chain, and UpdateTimer,
 * which moves the timers on. SetQuestBoard has to come first, since it loads m_Data, from which
 * the other steps take their times and amounts. The monster loses hit points in HitMonster, either
 * in one blow when ForceComboAttack closes the chain or match by match while a tonic lasts. The
 * ally loses them on the way from UpdateTimer through AttackAlly to DamageAlly, after which
 * WaitForAttack starts the next countdown. The adapter holds all of this state itself, and Seen
 * may return null, so the battle also runs without graphics.
 */
#include "puzzle/monsters/PuzzleRepelAdapter.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/PieceKind.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/RepelBattleView.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

using Act = Monster::Act;
using Define::Puzzle::PO_CONDITION_KIND;
using Define::Puzzle::PO_KIND;
namespace Key = AddressableKeyEnum;

namespace {

// A chain of 6 without a tonic hits once with 5 * 6 = 30, times 1.2 to 1.5 from the second tier,
// which makes about 36 to 45.
constexpr int32_t HitPower = 5;     // for each match of a chain
constexpr float FlinchBreak = 0.3f; // seconds between two visible reactions to hits
constexpr float LeastWait = 1;      // seconds; after a hit, the monster waits at least this long before it attacks

// The longer the chain, the harder each of its steps hits.
constexpr struct Tier {
    // The last chain length that belongs to the tier: 4 is still in the first, 5 in the second.
    // The rows must stay in ascending order, because TierOf takes the first that fits.
    int32_t Until;
    float Min, Max;
    Color Charge;
} Tiers[] = {{4, 1, 1.2f, {0.55f, 0.85f, 1}},
             {9, 1.2f, 1.5f, {0.6f, 1, 0.5f}},
             {19, 1.5f, 2, {1, 0.85f, 0.3f}},
             {INT32_MAX, 2, 2.5f, {1, 0.45f, 0.35f}}};

// The result of the search can be dereferenced unchecked, because the last tier reaches up to
// INT32_MAX and so accepts any length.
const Tier& TierOf(int32_t combo) {
    return *std::ranges::find_if(Tiers, [combo](const Tier& tier) { return combo <= tier.Until; });
}

Shared<RepelStageDatas::RepelStageData> ChosenRow() {
    const Shared<RepelStageDatas> table = GetTables().RepelStageMasterData;
    const StageContext& stage = GetStageContext();
    if (table && table->datas.Contains(stage.RepelDataId)) return table->datas[stage.RepelDataId];
    if (table && stage.mPuzzleStageParData) // for stages that weren't chosen on the island
        for (const auto& [id, row] : table->datas)
            if (row->puzzleStageId == stage.mPuzzleStageParData->StageID) return row;
    // With no row for the stage, these values keep the battle playable, and m_Data is still set.
    const auto row = New<RepelStageDatas::RepelStageData>();
    row->timeLimitMin = 12;
    row->comboChainTime = 3;
    row->rageTonicTime = 10;
    row->tarvinMaxHp = 100;
    row->recoveryValue = 20;
    row->enemyAttackMin = 10;
    row->naviOpenTime = 5;
    return row;
}

} // namespace

PuzzleRepelAdapter* PuzzleRepelAdapter::Of(const PuzzleGame& game) {
    return dynamic_cast<PuzzleRepelAdapter*>(game.PuzzleAdapter.get());
}

bool PuzzleRepelAdapter::IsRepelStage() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return GetStageContext().mStageType == Define::Stage::StageType::Repel ||
           (stage && stage->GetClearConditionsCount() > 0 && stage->GetClearConditions(0).Find([](const auto& goal) {
               return goal->ConditionKind == PO_CONDITION_KIND::REPEL;
           }));
}

Ref<RepelBattleView> PuzzleRepelAdapter::Seen() const {
    const Ref<PuzzleHudView>& hud = mPG.Hud->View();
    return hud && !GetStageContext().PuzzleSkip ? hud->Repel : nullptr;
}

int32_t PuzzleRepelAdapter::WinTemplateKey() const { return Key::Ef_PuzzleWinRepel; }

Color PuzzleRepelAdapter::ChargeColor() const { return TierOf(combo).Charge; }

float PuzzleRepelAdapter::AllyShare() const {
    return static_cast<float>(AllyHp()) / static_cast<float>(std::max(m_Data->tarvinMaxHp, 1));
}

void PuzzleRepelAdapter::SetQuestBoard() {
    m_Data = ChosenRow();
    const PuzzleStageData::Conditions& goals = mPG.Goals->Displayed();
    // At least 1, so that MonsterShare never divides by zero and the battle isn't won before it
    // starts.
    monsterMaxHp = monsterHp = goals.IsEmpty() ? 1 : std::max(goals[0]->NeedNum, 1);
    tarvinHp = std::max(m_Data->tarvinMaxHp, 1);
    WaitForAttack();
}

// --- The chain

void PuzzleRepelAdapter::Match(const Shared<MatchInfo>& info, float waitTimer) {
    PuzzleDefaultAdapter::Match(info, waitTimer);
    // UpdateTimer leaves the battle's timers alone until this is set, so the player can study the
    // board before the first match.
    m_HasBegun = true;
    m_IdleTime = 0;
    ++combo;
    comboTimer = m_Data->comboChainTime;
    if (rageTonicTimer > 0) HitMonster(HitPower);
}

void PuzzleRepelAdapter::ForceComboAttack() {
    // The chain is reset only after the hit, because HitMonster picks its tier from combo. During
    // a tonic there is nothing left to deal, as each match has already hit.
    if (combo > 0 && rageTonicTimer <= 0) HitMonster(HitPower * combo);
    combo = 0;
    comboTimer = 0;
}

void PuzzleRepelAdapter::HitMonster(int32_t power) {
    if (tarvinHp < 1 || monsterHp < 1) return;
    const Tier& tier = TierOf(combo);
    monsterHp = std::max(
        monsterHp - static_cast<int32_t>(static_cast<float>(power) * PuzzleUtil::Random(tier.Min, tier.Max)), 0);
    // The goal counts damage dealt. As monsterHp stops at 0, the count ends exactly at
    // monsterMaxHp, however hard the last hit was.
    mPG.Score->mConditionCrushNums[static_cast<int32_t>(PO_CONDITION_KIND::REPEL)] = monsterMaxHp - monsterHp;
    const Ref<RepelBattleView> view = Seen();
    if (view) view->ShowHit();
    if (monsterHp < 1) {
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_065);
        // Cleared before FollowPace, or the monster would play its Repel act at the slow pace of a
        // tonic.
        rageTonicTimer = 0;
        FollowPace();
        if (!view) return;
        view->Play(Act::Repel);
        return view->ShowLastBlow();
    }
    // With 0.3 seconds left, the wait goes up to 1; with 5 left, it stays at 5. The inner min
    // keeps it within the maximum, beyond which AttackShare would turn negative.
    monsterAttackTime = std::max(monsterAttackTime, std::min(LeastWait, monsterAttackMaxTime));
    if (lastDamageActionTime > 0 || m_IsMonsterActing || rageTonicTimer > 0) return;
    lastDamageActionTime = FlinchBreak;
    if (view) view->Play(Act::Damage);
}

// --- The monster's timer

void PuzzleRepelAdapter::WaitForAttack() {
    m_IsMonsterActing = false;
    // At least one second, which also keeps the division in AttackShare valid.
    monsterAttackMaxTime =
        std::max(m_Data->timeLimitMin + PuzzleUtil::Random(0.0f, m_Data->timeLimitRandomRange), 1.0f);
    monsterAttackTime = monsterAttackMaxTime;
}

void PuzzleRepelAdapter::UpdateTimer(float seconds) {
    lastDamageActionTime -= seconds;
    if (m_IsStopped || !m_HasBegun || monsterHp < 1 || tarvinHp < 1) return;
    if (mPG.Tick->mIsAllStop) m_IdleTime += seconds;
    if (combo > 0) {
        comboTimer -= seconds;
        // The blow lifts the monster's wait to at least a second, so an attack that was almost due
        // doesn't follow right on the end of a chain.
        if (comboTimer <= 0) ForceComboAttack();
    }
    if (rageTonicTimer > 0) {
        rageTonicTimer -= seconds;
        if (rageTonicTimer <= 0) SetRageTonic(false);
        return;
    }
    monsterAttackTotalTimer += seconds;
    if (combo > 0 || m_IsMonsterActing) return; // the monster doesn't attack during a chain
    monsterAttackTime -= seconds;
    if (monsterAttackTime <= 0) AttackAlly();
}

void PuzzleRepelAdapter::AttackAlly() {
    monsterAttackTime = 0;
    m_IsMonsterActing = true;
    const Ref<RepelBattleView> view = Seen();
    if (!view) {
        // This must come before WaitForAttack, which clears m_IsMonsterActing; DamageAlly does
        // nothing without that flag.
        DamageAlly();
        return WaitForAttack();
    }
    // The adapter may have been replaced meanwhile, if the stage was restarted.
    const auto hit = [&game = mPG] {
        if (PuzzleRepelAdapter* battle = Of(game)) battle->DamageAlly();
    };
    const auto rest = [&game = mPG] {
        if (PuzzleRepelAdapter* battle = Of(game)) battle->WaitForAttack();
    };
    view->Play(Act::Attack, {&mPG, rest}, {&mPG, hit});
}

void PuzzleRepelAdapter::DamageAlly() {
    if (!m_IsMonsterActing || monsterHp < 1) return;
    tarvinHp -= m_Data->enemyAttackMin + PuzzleUtil::Random(0, std::max(m_Data->enemyAttackRandomRange, 1));
    // With 8 hit points, a hit of 10 would leave -2. If healing is on its way, 1 is kept instead,
    // and a recovery of 20 then brings the ally to 21. At 0 or less, the arriving heal would have
    // no effect.
    if (recoveryCount > 0) tarvinHp = std::max(tarvinHp, 1);
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_196);
    mPG.Attacks->ShowFlash();
    if (const Ref<RepelBattleView> view = Seen()) view->ShowAllyHit();
}

// --- Effects of pieces

void PuzzleRepelAdapter::AddPlayerAttackGauge(PuzzleObject& piece) {
    if (piece.GetKind() == PO_KIND::RAGE_TONIC) SetRageTonic(true);
    if (piece.GetKind() == PO_KIND::RECOVERY) HealAlly(piece);
}

void PuzzleRepelAdapter::HealAlly(PuzzleObject& piece) {
    constexpr float Seconds = 1;
    ++recoveryCount;
    if (const Ref<RepelBattleView> view = Seen()) view->FlyToAlly(piece.mBoardPos, Seconds);
    const auto heal = [this] {
        --recoveryCount;
        if (tarvinHp > 0) tarvinHp = std::min(tarvinHp + m_Data->recoveryValue, m_Data->tarvinMaxHp);
    };
    mPG.Clock->AddPuzzleInvoke(Seconds, {&mPG, heal});
}

void PuzzleRepelAdapter::FollowPace() {
    constexpr float Stunned = 0.1f;
    // The pace is worked out from the current state each time, so a lesson that ends during a
    // tonic returns to the slow pace, not to the full one.
    if (const Ref<RepelBattleView> view = Seen()) view->SetPace(m_IsStopped ? 0 : rageTonicTimer > 0 ? Stunned : 1);
}

// Starts or ends the effect of a tonic: each match hits at once, and the monster hardly moves.
void PuzzleRepelAdapter::SetRageTonic(bool enable) {
    const bool wasOn = rageTonicTimer > 0;
    const bool isOn = enable && monsterHp > 0 && tarvinHp > 0;
    // The gathered chain is dealt while rageTonicTimer is still 0. Once the timer runs,
    // ForceComboAttack would drop the chain without a hit.
    if (isOn && !wasOn) ForceComboAttack();
    // A second tonic starts the time afresh; it doesn't add to what is left.
    rageTonicTimer = isOn ? m_Data->rageTonicTime : 0;
    combo = isOn ? combo : 0;
    const Ref<RepelBattleView> view = Seen();
    // When a tonic runs out, UpdateTimer has already brought the timer to 0 or below, so wasOn is
    // false here too. A plain test for isOn == wasOn would therefore leave the slow pace and the
    // tonic's music on.
    if (!view || (isOn && wasOn) || monsterHp < 1) return;
    FollowPace();
    SoundManager::Instance()->PlayBGM(isOn ? Key::RC_BGM_027 : Key::RC_BGM_026, 90, 1);
}

// --- For lessons

Ref<SceneObject> PuzzleRepelAdapter::GetDisplay(Display display) const {
    const Ref<RepelBattleView> view = Seen();
    return view ? view->GetDisplay(display) : nullptr;
}

void PuzzleRepelAdapter::Blink(Display display, bool isOn) {
    if (const Ref<RepelBattleView> view = Seen()) view->Blink(display, isOn);
}

void PuzzleRepelAdapter::MonsterStop(bool isStopped) {
    m_IsStopped = isStopped;
    FollowPace();
}

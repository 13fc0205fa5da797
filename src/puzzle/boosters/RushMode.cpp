/*
 * Runs the rush as a chain of StageFlow states with one handler each: Process plays the opening,
 * StartTurn sets the clock, WaitForMoves counts it down, and End and EndWait let the matches crush
 * and the board settle before the state returns to NORMAL. A long chain or the lesson sets the
 * request that Process consumes. m_IsRireRireRushLoading holds the chain while an effect plays,
 * and the effect's callback clears it. The RireRireRush lock is held during the opening and the
 * closing, and released while the player swaps.
 */
#include "puzzle/boosters/RushMode.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/frame/Time.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StagePhases.h"
#include "puzzle/stage/StageTurns.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "ui/missions/AchievementManager.h"

using STATE = StageFlow::STATE;
namespace Key = AddressableKeyEnum;

namespace {

// The ordinary stages that introduce the rush.
constexpr int32_t FirstStage = 14, SecondStage = 15;

bool IsStage(int32_t displayId) {
    const StageContext& stage = GetStageContext();
    return stage.mStageType == Define::Stage::StageType::Normal && stage.mStage && stage.mStage->displayid == displayId;
}

bool HasLearned(Define::TutorialFlag::Id lesson) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    return data && data->mPlayer->TutorialFlag.IsOn(lesson);
}

} // namespace

void RushMode::Reset() {
    m_IsRireRireRushRequest = m_IsRireRireRushPlayed = m_RireRireRushPlaying = m_IsRireRireRushLoading = false;
    m_IsRireRireRushCulcTimer = m_IsRireRireRushSkip = false;
    m_RireRireRushTimer = m_RireRireRushTimeMax = 0;
    RireRireRushMoveCount = 0;
    m_RireRireRushSPObjectBackup.Clear();
}

bool RushMode::EnableRireRireRush() const {
    using Define::TutorialFlag::Id;
    // The first stage needs no flags; elsewhere both lessons must have been learned. Beginner
    // event stages never have the rush.
    return !GetStageContext().IsBeginnerEventStage() &&
           (IsStage(FirstStage) ||
            (HasLearned(Id::PUZZLE_RIRERIRE_RUSH_GAUGE) && HasLearned(Id::PUZZLE_RIRERIRE_RUSH)));
}

bool RushMode::IsIntroduced() const { return IsStage(FirstStage) || IsStage(SecondStage); }

// A missing stage record or a value of 0 means 10.
int32_t RushMode::ComboTarget() const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->m_RireRireRushComboNum != 0 ? stage->m_RireRireRushComboNum : 10;
}

// From the target on, every fifth combo earns the rush: with a target of 12 that is 12, 17 and 22,
// but not 15. Once the rush was played, no chain earns it until Reset.
bool RushMode::IsActivateRireRireRushCombo() const {
    const int32_t combo = mPG.Combos->mComboNum, target = ComboTarget();
    return !m_IsRireRireRushPlayed && combo >= target && combo % 5 == target % 5 && EnableRireRireRush();
}

void RushMode::RequestRireRireRushCombo() {
    if (mPG.Combos->IsRireRireRush() || m_RireRireRushPlaying) return;
    const int32_t combo = mPG.Combos->mComboNum, target = ComboTarget();
    if (combo >= target && combo % 5 == target % 5) ++GetPuzzleLog().zozorefultime_combo_five_multiple;
    m_IsRireRireRushRequest = m_IsRireRireRushRequest || IsActivateRireRireRushCombo();
}

// Does two jobs under the same conditions for a quiet board: a due rush starts, otherwise the
// gauge is just hidden. The result is true only if the rush starts.
bool RushMode::TryToStart() {
    const bool isDue = m_IsRireRireRushRequest && !m_IsRireRireRushPlayed;
    if (isDue ? mPG.Phases->IsNextDue() : mPG.Hud->IsComboGaugeHidden()) return false; // the next phase comes first
    if (m_RireRireRushPlaying || mPG.Turns->IsTurnProcessStart() || mPG.Turns->IsRunning() ||
        mPG.Assist->IsActivateHollebyBoomerang(true) || mPG.Flow->mClinchedWin || !EnableRireRireRush() ||
        !mPG.Input->HasInput(nullptr, false, true) || (mPG.PuzzleAdapter && mPG.PuzzleAdapter->IsAttacking()))
        return false;
    if (isDue) {
        // Set before HideComboGauge, whose callback clears it. Process waits until then.
        m_IsRireRireRushLoading = true;
        mPG.Flow->ChangeState(STATE::RIRERIRERUSH_TURN_PROCESS);
    }
    mPG.Hud->HideComboGauge(!isDue, {&mPG, [this] { m_IsRireRireRushLoading = false; }});
    return isDue;
}

void RushMode::Earn() {
    ++GetPuzzleLog().zozorefultime_combo_five_multiple;
    m_IsRireRireRushRequest = m_IsRireRireRushLoading = true;
    mPG.Flow->ChangeState(STATE::RIRERIRERUSH_TURN_PROCESS);
    mPG.Hud->HideComboGauge(false, {&mPG, [this] { m_IsRireRireRushLoading = false; }});
}

void RushMode::OnMove(bool isDiagonal) {
    PuzzleLog& log = GetPuzzleLog();
    ++log.zozorefultime_move_count;
    log.zozorefultime_diagonal_move += isDiagonal;
    // The first move starts the clock and the music; later moves are just counted.
    if (++RireRireRushMoveCount > 1) return;
    m_IsRireRireRushCulcTimer = true;
    mPG.Hud->ShowRushTime(m_RireRireRushTimer, m_RireRireRushTimeMax);
    if (!GetStageContext().PuzzleSkip) SoundManager::Instance()->PlayBGM(Key::RC_BGM_027, 90, 0.1f);
}

// Sets the time to 0, so the next WaitForMoves ends the rush. Before the first move the closing
// effect is skipped as well; after it the effect still plays.
void RushMode::OnClickSkip() {
    if (m_RireRireRushTimer <= 0) return;
    m_RireRireRushTimer = 0;
    m_IsRireRireRushSkip = !m_IsRireRireRushCulcTimer;
}

void RushMode::Update() {
    switch (mPG.Flow->mState) {
        case STATE::RIRERIRERUSH_TURN_PROCESS: return Process();
        case STATE::RIRERIRERUSH_TURN_START: return StartTurn();
        case STATE::RIRERIRERUSH_TURN_WAIT: return WaitForMoves();
        case STATE::RIRERIRERUSH_TURN_END: return End();
        case STATE::RIRERIRERUSH_TURN_END_WAIT: return EndWait();
        default: break;
    }
}

void RushMode::Process() {
    if (m_IsRireRireRushLoading) return;
    if (!m_IsRireRireRushRequest) {
        m_RireRireRushPlaying = false;
        return mPG.Flow->ChangeState(STATE::NORMAL);
    }
    PuzzleLog& log = GetPuzzleLog();
    ++log.zozorefultime_act_count;
    log.zozorefultime_touchable = mPG.Cells->GetPuzzleObjectsTouchable().Count();
    // The request is consumed here, while m_IsRireRireRushPlayed stays true until Reset and keeps
    // another chain from earning the rush.
    m_IsRireRireRushSkip = m_IsRireRireRushRequest = false;
    m_IsRireRireRushPlayed = m_RireRireRushPlaying = m_IsRireRireRushLoading = true;
    mPG.Flow->Lock(StageFlow::RireRireRush);
    if (!GetStageContext().PuzzleSkip) {
        constexpr float Volume = 22.5f, Fade = 0.1f;
        // Remembered before the music changes, so WaitForMoves can bring it back.
        RireRireRushBGMCache = SoundManager::Instance()->GetPlayBGM();
        SoundManager::Instance()->PlayBGM(Key::RC_BGM_051, Volume, Fade);
    }
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_032);
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_244);
    mPG.Hud->ShowRush(true);
    const auto started = [this] {
        mPG.Appeals->ResetAppealSpHint(true);
        m_IsRireRireRushLoading = false;
        mPG.Flow->ChangeState(STATE::RIRERIRERUSH_TURN_START);
    };
    mPG.Hud->PlayRushEffect(Key::Ef_RireRireRushStart, {&mPG, started});
}

float RushMode::CampaignTime() const {
    const StageContext& stage = GetStageContext();
    if (IsStage(FirstStage) || !stage.PuzzleCampaignValidStage) return 0;
    return std::max(stage.PuzzleCampaignZozorefullTime, 0.0f);
}

// The first stage gives a fixed 30 seconds. Elsewhere a campaign of 3 seconds and a skill of 2
// make 7 + 3 + 2 = 12, and a negative extra counts as 0. In tutorial stages the skill adds
// nothing.
float RushMode::Duration() const {
    constexpr float Introduction = 30, Usual = 7;
    if (IsStage(FirstStage)) return Introduction;
    const float skill =
        mPG.Lessons->IsTutorialStage()
            ? 0
            : mPG.Skills->UseEffects(Define::RirePower::RankSkillID::RankSkillID_015, true).addRireRireRushTime;
    return Usual + CampaignTime() + std::max(skill, 0.0f);
}

// Freezes and covers the special pieces at rest and remembers them, so WaitForMoves restores
// exactly these. Moving pieces and those without mGO are left out.
void RushMode::CoverSpecials() {
    for (PuzzleObject* piece : mPG.Selection->GetSPPuzzleObjects(Define::Puzzle::PO_LAYER::NORMAL)) {
        if (!piece->IsStay() || !piece->mGO) continue;
        piece->mGO->AnimatorEnable(false);
        piece->mGO->Cover(true);
        m_RireRireRushSPObjectBackup.Add(piece);
    }
}

void RushMode::StartTurn() {
    m_RireRireRushTimer = m_RireRireRushTimeMax = Duration();
    CoverSpecials();
    // The full time stands still until OnMove counts the first move.
    m_IsRireRireRushCulcTimer = false;
    mPG.Hud->ShowRushClock(CampaignTime());
    mPG.Hud->ShowRushSkip(!IsIntroduced());
    mPG.Flow->Unlock(StageFlow::RireRireRush);
    constexpr auto Type = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::ZOZOREFUL_TIME);
    if (const Ref<AchievementManager> achievements = AchievementManager::Instance())
        achievements->SetProgress(Type, achievements->GetProgress(Type) + 1, true);
    // A waiting lesson comes before the player's moves, under a lock of its own.
    if (!mPG.Lessons->IsWaiting()) return mPG.Flow->ChangeState(STATE::RIRERIRERUSH_TURN_WAIT);
    mPG.Flow->Lock(StageFlow::Tutorial);
    mPG.Flow->ChangeState(STATE::SEQUENCE_TUTORIAL);
}

void RushMode::WaitForMoves() {
    // The frame time is divided by the time scale to get real seconds: at scale 2, 0.04 becomes
    // 0.02. At scale 0 the clock stands, which also avoids a division by zero.
    if (m_IsRireRireRushCulcTimer && Time::Scale() > 0) {
        m_RireRireRushTimer -= GetStageContext().PuzzleDeltaTime / Time::Scale();
        mPG.Hud->ShowRushTime(m_RireRireRushTimer, m_RireRireRushTimeMax);
    }
    if (m_RireRireRushTimer > 0) return;
    RireRireRushMoveCount = 0; // from now on the stage can be lost again
    mPG.Hud->ShowRushSkip(false);
    mPG.Hud->HideRushClock();
    mPG.Hud->ShowRush(false);
    if (!GetStageContext().PuzzleSkip) SoundManager::Instance()->PlayBGM(RireRireRushBGMCache, 90, 1);
    for (PuzzleObject* piece : m_RireRireRushSPObjectBackup) {
        if (!piece->mGO) continue;
        piece->mGO->AnimatorEnable(true);
        // Back to the piece's own state rather than simply uncovered, since a piece can be covered
        // for other reasons.
        piece->mGO->Cover(piece->mCoverd);
    }
    m_RireRireRushSPObjectBackup.Clear();
    // Swaps during the rush can leave matches on the board, so all pieces are checked again.
    for (PuzzleObject* piece : mPG.Cells->mPObjList) piece->mMatchCheckRequest = true;
    // Must be set before the effect starts, as its callback clears it. After an early skip no
    // effect plays, so End has none to wait for.
    m_IsRireRireRushLoading = !m_IsRireRireRushSkip;
    if (!m_IsRireRireRushSkip)
        mPG.Hud->PlayRushEffect(Key::Ef_RireRireRushEnd, {&mPG, [this] { m_IsRireRireRushLoading = false; }});
    m_IsRireRireRushSkip = false;
    mPG.Flow->Lock(StageFlow::RireRireRush);
    mPG.Flow->ChangeState(STATE::RIRERIRERUSH_TURN_END);
}

// Waits until the effect is over, the crushing has been processed and no match or continuing turn
// is left. The flag and its counter are then cleared for their next use.
void RushMode::End() {
    BoardTick& tick = *mPG.Tick;
    if (m_IsRireRireRushLoading || !tick.mIsProcessedMoveCheckAfterCrushProcess || tick.mIsAllStopTrg ||
        !mPG.Matches->mMatchInfoList.IsEmpty() || mPG.Turns->IsExistContinurousTurnPO())
        return;
    tick.mIsProcessedMoveCheckAfterCrushProcess = false;
    tick.mIsProcessedMoveCheckAfterCrushProcessCounter = 0;
    mPG.Flow->ChangeState(STATE::RIRERIRERUSH_TURN_END_WAIT);
}

// Waits for the board to rest, then requests the turn check and releases the lock.
// m_RireRireRushPlaying stays true here; EndTurn clears it, and until then no chain can request a
// rush.
void RushMode::EndWait() {
    if (!mPG.Flow->IsBoardSettled() || mPG.Placement->mBoardDirty) return;
    mPG.Turns->mTurnProcessCheckRequest = true;
    mPG.Flow->Unlock(StageFlow::RireRireRush);
    mPG.Combos->ResetCombo(false, false, false);
    m_IsRireRireRushRequest = m_IsRireRireRushCulcTimer = false;
    mPG.Flow->ChangeState(STATE::NORMAL);
}

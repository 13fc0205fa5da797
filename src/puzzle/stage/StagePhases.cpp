/*
 * Moves the board from one phase to another and sets up the goals and gimmicks of the new one.
 * ChangePhase switches the index at once and locks the flow, then Move counts down m_Left on each
 * call, and Arrive does the setup, unlocks and enters the state in m_Next. Seen and Covered only
 * read these values to tell what part of the board shows. At the start of a stage the same path
 * leads back to phase 0.
 */
#include "puzzle/stage/StagePhases.h"

#include "design/puzzle/PuzzleStageData.h"
#include "engine/tween/Ease.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/gimmicks/Blindfolds.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "session/GameInput.h"
#include "session/StageContext.h"

using STATE = StageFlow::STATE;
using BoardType = PuzzleStageData::eBoardType;

namespace {

BoardType TypeOfBoard() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage ? stage->mBoardType : BoardType::NORMAL;
}

} // namespace

// With three phases, index 1 can still go on (2 < 3) but index 2 can't. The flag blocks a second
// change while the goals of the old phase still count as reached.
bool StagePhases::IsNextDue() const {
    const BoardCells& cells = *mPG.Cells;
    return !mPG.Flow->mIsChangingPhase && cells.mBoardPhaseIndex + 1 < cells.mBoardPhaseData.Count() &&
           mPG.Goals->AreAllReached();
}

void StagePhases::ChangePhase(int32_t phase, float seconds, STATE next) {
    BoardCells& cells = *mPG.Cells;
    if (phase < 0 || phase >= cells.mBoardPhaseData.Count()) return;
    // The index names the target from here on, so m_From is needed to know where the view starts.
    m_From = std::exchange(cells.mBoardPhaseIndex, phase);
    m_Seconds = m_Left = seconds;
    m_IsHurried = false;
    m_Next = next;
    mPG.Flow->mIsChangingPhase = true;
    mPG.Flow->Lock(StageFlow::ChangePhase);
    cells.mPlacableIdxArea = cells.Phase().bi_plcableIdxArea;
}

void StagePhases::StateBoardSetup() {
    mPG.Flow->ChangeState(mPG.Cells->mBoardPhaseData.Count() > 1 ? STATE::START_BOARD_MOVE
                                                                 : STATE::STARTSTAGE_PREBOOSTER);
}

// On boards whose phases lie in several directions, the view goes back phase by phase.
void StagePhases::StateBoardMove() {
    constexpr float WholeWay = 2.5f;
    const BoardCells& cells = *mPG.Cells;
    if (mPG.Flow->IsChangeStateTrg) {
        const bool isByStep = TypeOfBoard() == BoardType::MULTIPLE;
        // On a MULTIPLE board with five phases, index 4 goes to 3 in 0.5 seconds, then passes
        // through START_BOARD_SETUP and back here until it reaches 0. Other boards go straight to
        // 0 in 2.5 seconds.
        const int32_t to = isByStep ? std::max(cells.mBoardPhaseIndex - 1, 0) : 0;
        const float seconds = isByStep ? WholeWay / static_cast<float>(cells.mBoardPhaseData.Count()) : WholeWay;
        ChangePhase(to, seconds, to == 0 ? STATE::STARTSTAGE_PREBOOSTER : STATE::START_BOARD_SETUP);
    }
    Move();
}

void StagePhases::StateNextPhase() {
    if (mPG.Flow->IsChangeStateTrg) {
        ChangePhase(mPG.Cells->mBoardPhaseIndex + 1, 1, STATE::NORMAL);
        ShowDisplays(false);
    }
    Move();
}

void StagePhases::ShowDisplays(bool isShown) const {
    mPG.Hud->MoveNumDisplay(isShown);
    mPG.Hud->ShowButtons(isShown);
}

void StagePhases::Move() {
    // One touch is enough: the speed stays doubled until arrival. With 1.5 seconds left, the rest
    // then takes 0.75.
    m_IsHurried = m_IsHurried || GetGameInput().mTouchDownTrg;
    m_Left -= GetStageContext().PuzzleDeltaTime * (m_IsHurried ? 2.0f : 1.0f);
    if (m_Left <= 0) Arrive();
}

void StagePhases::Arrive() {
    m_Left = 0;
    mPG.Skills->InitRirePowerSkill();
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    // With common conditions the score keeps what was collected for the goals in earlier phases.
    // Otherwise it is cleared before the goals are set up again.
    if (stage && !stage->mIsCommonConditions) mPG.Score->ForgetGoals();
    mPG.Counts->CheckPOConditionKindList();
    mPG.Counts->CheckPONum();
    mPG.Goals->SetUp();
    mPG.Blindfold->SetUp();
    mPG.Gadgets->SetUp();
    if (stage && !stage->mIsCommonConditions) {
        mPG.PuzzleAdapter->SetQuestBoard();
        mPG.Hud->InitialCondition();
    }
    mPG.Appeals->ResetAppealSpHint(true);
    mPG.Placement->mNeedCheckShuffle = true;
    // Cleared only after the new goals are in place, since IsNextDue would otherwise be free to
    // judge the old ones.
    mPG.Flow->mIsChangingPhase = false;
    mPG.Flow->Unlock(StageFlow::ChangePhase);
    if (m_Next == STATE::NORMAL) ShowDisplays(true);
    mPG.Flow->ChangeState(m_Next);
}

// The visible part of the board

StagePhases::View StagePhases::ViewOf(int32_t index) const {
    const BoardCells::BoardPhaseData& phase = mPG.Cells->mBoardPhaseData[index];
    // Both corner cells belong to the area, hence the added one: from (2, 0) to (8, 8) it measures
    // 7 by 9.
    return {phase.bi_center, Vector2(phase.bi_plcableIdxArea.Max() - phase.bi_plcableIdxArea.Min()) + Vector2::One};
}

StagePhases::View StagePhases::Seen() const {
    const View to = ViewOf(mPG.Cells->mBoardPhaseIndex);
    // Also protects the division below, as m_Seconds is positive whenever m_Left is.
    if (m_Left <= 0) return to;
    const View from = ViewOf(m_From);
    // Starts slowly and speeds up: at half the time, only about 0.29 of the way is done.
    const float share = Eased(engine::Ease::InSine, 1 - m_Left / m_Seconds);
    return {from.Centre + (to.Centre - from.Centre) * share, from.Size + (to.Size - from.Size) * share};
}

StagePhases::Cover StagePhases::Covered() const {
    const int32_t phase = mPG.Cells->mBoardPhaseIndex, last = mPG.Cells->mBoardPhaseData.Count() - 1;
    // These are 1 if there are earlier or later phases and 0 if not. In the first of three phases,
    // a board that goes up gets {1, 0} and one that goes down {0, 1}.
    const float before = phase > 0, after = phase < last;
    switch (TypeOfBoard()) {
        case BoardType::VERTICAL_UP:
        case BoardType::VERTICAL_UP_NORM: return {after, before};
        case BoardType::VERTICAL_DOWN:
        case BoardType::VERTICAL_DOWN_NORM: return {before, after};
        default: break;
    }
    const float share = last > 0 ? RestShare() : 0;
    return {share, share, share};
}

// Returns how strongly the other phases are covered on such boards. They are only visible during the move from one
// phase to the next.
float StagePhases::RestShare() const {
    constexpr float Fading = 0.2f; // share of the move
    const STATE state = mPG.Flow->mState;
    const bool begins = state == STATE::START_BOARD_SETUP || state == STATE::START_BOARD_MOVE;
    if (m_Left <= 0) return begins ? 0 : 1;
    const float done = 1 - m_Left / m_Seconds;
    // The steps before the last one of the opening stay uncovered, so the cover doesn't flicker
    // between them.
    if (begins && mPG.Cells->mBoardPhaseIndex > 0) return 0;
    // The first term fades the cover out at the start of the move, the second fades it in at the
    // end. Between phases it is 1 at the start, 0.5 after a tenth, 0 in the middle and 0.5 again
    // at nine tenths. The opening has no cover to remove, so only the second term counts there.
    return std::clamp(std::max(begins ? 0 : 1 - done / Fading, 1 - (1 - done) / Fading), 0.0f, 1.0f);
}

/*
 * Steers a lesson through two shared values, mSTutorialKind for the lesson and mSTutorialState for
 * its step, and looks both up in the tables of TutorialGate. Checking a tap changes nothing,
 * whereas an accepted swap, a double tap on the right cell or the use of a booster can move the
 * step on. The same tables tell whether the board can still provide what the step needs.
 */
#include "puzzle/stage/StageLessons.h"

#include "core/define/PieceKind.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/lessons/SequenceTutorials.h"
#include "puzzle/lessons/TutorialGate.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageGoals.h"

using namespace Define::Puzzle;
using Kind = StageLessons::STutorialKind;

namespace {

bool IsTonic(const PuzzleGame& game, int32_t x, int32_t y) {
    const PuzzleObject* piece = game.Cells->GetPuzzleObject({x, y}, PO_LAYER::NORMAL);
    return piece && piece->GetKind() == PO_KIND::RAGE_TONIC;
}

bool HasSwaps(Kind kind) {
    return std::ranges::any_of(TutorialGate::AllSwaps(), [&](const auto& row) { return row.Lesson == kind; });
}

} // namespace

void StageLessons::InitSequenceTutorial() {
    mSTutorialKind = Kind::None;
    mSTutorialState = 0;
    mWaitRageTonicTutorial = false;
}

bool StageLessons::IsRunning() const { return IsSTutorial() || mPG.Tutorials->IsPlaying(); }
bool StageLessons::IsWaiting() const { return !IsRunning() && !mPG.Tutorials->mSequenceTutorialRequests.IsEmpty(); }
bool StageLessons::IsTutorialStage() const { return TutorialUIManager::IsTutorialStage(); }

// isFree stays true only if no row belongs to the lesson, so a lesson without tap rows allows taps
// everywhere. Otherwise the cell must lie in the rectangle of a row whose steps fit, borders
// included: with First 1, Last 2, Low (2, 3) and High (4, 3), the cell (4, 3) passes in step 2 but
// not in step 3.
bool StageLessons::IsTapEnableSTutorialKindState(int32_t x, int32_t y) const {
    bool isFree = true;
    for (const TutorialGate::Taps& row : TutorialGate::AllTaps()) {
        if (row.Lesson != mSTutorialKind) continue;
        isFree = false;
        if (mSTutorialState >= row.First && mSTutorialState <= row.Last && x >= row.Low.x && x <= row.High.x &&
            y >= row.Low.y && y <= row.High.y)
            return mSTutorialKind != Kind::RageTonic || IsTonic(mPG, x, y);
    }
    return isFree;
}

// An accepted swap changes the step, so call this once per swap: a second call would compare the
// same swap with the next step. x and y are where the drag ends; a drag of (1, 0) that ends at (4,
// 3) started at (3, 3).
bool StageLessons::IsEndSTutorialKindState(int32_t dragX, int32_t dragY, int32_t x, int32_t y) {
    if (mSTutorialKind == Kind::RageTonic) return mSTutorialState >= 2;
    const Vector2Int to(x, y), from = to - Vector2Int(dragX, dragY);
    for (const TutorialGate::Swap& row : TutorialGate::AllSwaps()) {
        if (row.Lesson != mSTutorialKind || (row.Step != TutorialGate::AnyStep && row.Step != mSTutorialState))
            continue;
        // Dragging either of the two pieces gives the same swap, so both directions are tried.
        // IsAnyColumn frees the column of the start, not the end.
        const auto leads = [&](Vector2Int start, Vector2Int end) {
            return to == end && from.y == start.y && (row.IsAnyColumn || from.x == start.x);
        };
        if (!leads(row.Upper, row.Lower) && !leads(row.Lower, row.Upper)) continue;
        mSTutorialState = row.Next;
        return true;
    }
    // No row fits. A lesson that has swap rows, even for other steps only, refuses the swap; one
    // without them leaves swaps free.
    return !HasSwaps(mSTutorialKind);
}

bool StageLessons::IsWaitTutorial(int32_t x, int32_t y) const { return mWaitRageTonicTutorial && IsTonic(mPG, x, y); }

void StageLessons::OnDoubleTap(Vector2Int cell) {
    if (mSTutorialKind == Kind::RageTonic && IsTonic(mPG, cell.x, cell.y)) mSTutorialState = 2;
    for (const TutorialGate::Fire& row : TutorialGate::AllFires())
        if (row.Lesson == mSTutorialKind && row.Step == mSTutorialState && row.Cell == cell) {
            // Without the return, the same double tap could also match a later row that waits for
            // the new step.
            mSTutorialState = row.Next;
            return;
        }
}

bool StageLessons::IsImpossible() const {
    const bool isRush = mPG.Combos->IsRireRireRush() || mPG.Combos->IsRushRequested();
    // A loss doesn't count while a rush runs or is requested; a win does in either case.
    if (mPG.Goals->CheckWin() || (!isRush && mPG.Goals->CheckLose())) return true;
    const auto piece = [this](Vector2Int cell) { return mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL); };
    for (const TutorialGate::Fire& row : TutorialGate::AllFires())
        if (row.Lesson == mSTutorialKind && row.Step == mSTutorialState) {
            const PuzzleObject* special = piece(row.Cell);
            return !special || !special->IsSpecialPO();
        }
    for (const TutorialGate::Swap& row : TutorialGate::AllSwaps())
        if (row.Lesson == mSTutorialKind && (row.Step == TutorialGate::AnyStep || row.Step == mSTutorialState)) {
            PuzzleObject *upper = piece(row.Upper), *lower = piece(row.Lower);
            return !upper || !lower || !mPG.Moves->IsSwapPuzzleObject(upper, false) ||
                   !mPG.Moves->IsSwapPuzzleObject(lower, false);
        }
    return false;
}

bool StageLessons::IsBoosterAsked() const {
    return mSTutorialState == 1 &&
           (mSTutorialKind == Kind::BoosterPointCrash || mSTutorialKind == Kind::BoosterCrossCrash ||
            mSTutorialKind == Kind::BoosterSwap || mSTutorialKind == Kind::BeginnerEventSwap);
}

void StageLessons::OnBoosterOpened() {
    if (IsBoosterAsked() && mSTutorialKind != Kind::BeginnerEventSwap) mSTutorialState = 2;
}
// Adds 1 during a lesson and 0 otherwise, so aiming a booster in normal play leaves the step
// alone.
void StageLessons::OnBoosterAimed() { mSTutorialState += IsSTutorial(); }
void StageLessons::ExplainSkills() { mPG.Tutorials->ExplainSkills(); }

/*
 * Counts pieces by kind and by goal, for the whole board and for each phase.
 * CheckPOConditionKindList builds one row of goal counts for each phase; CheckPONum then renews
 * only the row of the current phase, along with the totals, and ends with CountCommonGoals. The
 * counts are not kept up to date by themselves, so CheckPONum has to run after pieces change.
 */
#include "puzzle/board/PieceCounts.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

// Keeps the size, since the lists are indexed directly by kind or goal.
void Zero(List<int32_t>& numbers) { std::fill_n(numbers.Data(), numbers.Count(), 0); }

// Such a piece can still be in mPObjList, so each count has to leave it out.
bool IsGone(const PuzzleObject& piece) { return piece.mDestroyed || piece.mCrushed; }

} // namespace

// Falls back to 0 where a phase has no goals of its own: with two entries in mNewClearConditions,
// phase 1 gives 1 and phase 2 gives 0.
int32_t PieceCounts::GetConditionIndex() const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    const int32_t phase = mPG.Cells->mBoardPhaseIndex;
    return stage && stage->DataVer != 0 && phase < stage->mNewClearConditions.Count() ? phase : 0;
}

void PieceCounts::CheckPONum() {
    const BoardCells& cells = *mPG.Cells;
    Zero(mPOKindNums);
    Zero(mPOConditionKindNums);
    mPOColorNum = mPOSPKindNum = 0;
    const int32_t phase = cells.mBoardPhaseIndex;
    // Stays null as long as CheckPOConditionKindList has made no row for this phase.
    Numbers* ofPhase = phase < mPOConditionKindNumList.Count() ? &mPOConditionKindNumList[phase] : nullptr;
    if (ofPhase) Zero(*ofPhase);
    for (const PuzzleObject* piece : cells.mPObjList) {
        if (IsGone(*piece)) continue;
        // Counted before the check of the position, so mPOKindNums includes pieces outside the
        // current board, unlike the numbers below.
        ++mPOKindNums[static_cast<int32_t>(piece->GetKind())];
        if (!cells.CheckOnBoard(piece->mBoardPos)) continue;
        const auto goal = static_cast<int32_t>(PuzzleUtil::GetPOConditionKind(piece->GetKind()));
        ++mPOConditionKindNums[goal];
        if (ofPhase) ++(*ofPhase)[goal];
        mPOColorNum += piece->IsColor;
        mPOSPKindNum += piece->IsSPKind;
    }
    CountCommonGoals();
}

// If all phases share their goals, counts what they need together. For kinds that must go entirely, that is all pieces
// on the board.
void PieceCounts::CountCommonGoals() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage || !stage->mIsCommonConditions) return;
    const BoardCells& cells = *mPG.Cells;
    Zero(mPOConditionKindAllNums);
    for (int32_t phase = 0; phase < cells.mBoardPhaseData.Count(); ++phase)
        for (const auto& condition : stage->GetClearConditions(phase)) {
            int32_t& number = mPOConditionKindAllNums[static_cast<int32_t>(condition->ConditionKind)];
            number += condition->NeedNum;
            // A need of 0 stands for all pieces. If one phase needs 10 and another has 0 with 4
            // such pieces on its board, the sum is 14.
            if (condition->NeedNum != 0) continue;
            if (condition->ConditionKind == PO_CONDITION_KIND::CARPET)
                number += mPG.Carpet->GetCarpetPlacablePosNum(phase);
            for (const PuzzleObject* piece : cells.mPObjList)
                number += !IsGone(*piece) &&
                          PuzzleUtil::GetPOConditionKind(piece->GetKind()) == condition->ConditionKind &&
                          cells.CheckOnBoard(static_cast<float>(piece->mBoardPos.x),
                                             static_cast<float>(piece->mBoardPos.y), phase);
        }
}

void PieceCounts::CheckPOConditionKindList() {
    const BoardCells& cells = *mPG.Cells;
    mPOConditionKindNumList.Clear();
    for (int32_t phase = 0; phase < cells.mBoardPhaseData.Count(); ++phase) {
        Numbers& numbers = mPOConditionKindNumList.Add(Numbers::OfSize(static_cast<size_t>(PO_CONDITION_KIND::NUM)));
        for (const PuzzleObject* piece : cells.mPObjList)
            if (!IsGone(*piece) && cells.CheckOnBoard(static_cast<float>(piece->mBoardPos.x),
                                                      static_cast<float>(piece->mBoardPos.y), phase))
                ++numbers[static_cast<int32_t>(PuzzleUtil::GetPOConditionKind(piece->GetKind()))];
    }
}

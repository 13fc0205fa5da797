/*
 * Turns the clear conditions of a stage into numbers and tells how far the play is from them.
 * SetUp fills the needed numbers from the stage data and the board. The queries then compare these
 * with the crush numbers in Score, or read the piece counts in Counts, so progress isn't stored
 * here. GetConditionIndex selects the phase whose conditions apply. RememberStart relies on the
 * needed numbers through Shown and Left, so it belongs after SetUp.
 */
#include "puzzle/stage/StageGoals.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/Refill.h"
#include "puzzle/define/Tables.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/gimmicks/CookiePots.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

// Both lists have one slot per PO_CONDITION_KIND, so a kind's value is its index. The second is
// initialized from the first, which therefore must stay declared first.
StageGoals::StageGoals(PuzzleGame& game)
    : PuzzleConcern(game),
      mPOConditionKindNeedNums(List<int32_t>::OfSize(static_cast<size_t>(PO_CONDITION_KIND::NUM))),
      m_ShownAtStart(mPOConditionKindNeedNums) {}

int32_t StageGoals::PhaseCount() const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage ? std::max(stage->GetNewClearConditionsCount(), 1) : 1;
}

void StageGoals::SetUp() {
    // Cleared before the test for a stage, so no old numbers remain without one. The loop below
    // adds to the slots and needs zeros.
    std::fill_n(mPOConditionKindNeedNums.Data(), mPOConditionKindNeedNums.Count(), 0);
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return;
    const int32_t present = mPG.Counts->GetConditionIndex();
    // A number in the stage data wins. Otherwise the board supplies it for some kinds, and 0 is
    // left for the rest, which makes Left count the remaining pieces.
    const auto neededBy = [&](const PuzzleStageData::ClearConditionData& condition, int32_t phase) {
        const PO_CONDITION_KIND kind = condition.ConditionKind;
        if (condition.NeedNum != 0) return condition.NeedNum;
        if (kind == PO_CONDITION_KIND::CARPET) return mPG.Carpet->GetCarpetPlacablePosNum(phase);
        if (kind == PO_CONDITION_KIND::BERRY_BUSH) return BerriesOnBoard();
        const bool hasParts = condition.ConditionKind == PO_CONDITION_KIND::CRAYON ||
                              condition.ConditionKind == PO_CONDITION_KIND::BANANA;
        if (condition.NeedNum != 0 || !hasParts) return condition.NeedNum;
        // Two matching pieces with an mHp of 3 and 2 add up to 5.
        int32_t parts = 0; // each bottle and each banana counts
        for (const PuzzleObject* piece : mPG.Cells->mPObjList)
            if (PuzzleUtil::GetPOConditionKind(piece->GetKind()) == condition.ConditionKind &&
                mPG.Cells->CheckOnBoard(static_cast<float>(piece->mBoardPos.x), static_cast<float>(piece->mBoardPos.y),
                                        phase))
                parts += piece->mHp;
        return parts;
    };
    // If all phases share their goals, adds the numbers of the earlier phases.
    for (int32_t phase = stage->mIsCommonConditions ? 0 : present; phase <= present; ++phase)
        for (const auto& condition : stage->GetClearConditions(phase))
            mPOConditionKindNeedNums[static_cast<int32_t>(condition->ConditionKind)] += neededBy(*condition, phase);
    mPG.Spawns->mIsTraceStage = IsWanted(PO_CONDITION_KIND::TRACE);
}

// Counts the berries in the current phase. A bush has six, nine or twelve.
int32_t StageGoals::BerriesOnBoard() const {
    // Uses the starting HP, not what a bush has left. Two bushes of six and one of twelve give 24.
    int32_t berries = 0;
    for (const PO_KIND kind : {PO_KIND::BERRY_BUSH, PO_KIND::BERRY_BUSH9, PO_KIND::BERRY_BUSH12})
        berries += PieceGimmick::StartHp(kind) * mPG.Cells->GetPuzzleObjects(kind, PO_LAYER::NORMAL).Count();
    return berries;
}

int32_t StageGoals::Left(PO_CONDITION_KIND goal) const {
    const auto index = static_cast<int32_t>(goal);
    // If 10 are needed and 12 were crushed, the result is 0, not -2. Without a needed number, the
    // goal is reached when no such piece is counted.
    if (Needed(goal) > 0) return std::max(Needed(goal) - mPG.Score->mConditionCrushNums[index], 0);
    return mPG.Counts->mPOConditionKindNums[index];
}

const PuzzleStageData::Conditions& StageGoals::Displayed() const {
    // Static because the method returns a reference, which must outlive the call.
    static const PuzzleStageData::Conditions None = PuzzleStageData::Conditions::Empty();
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return None;
    return stage->mIsCommonConditions ? stage->mClearConditionsAllList
                                      : stage->GetClearConditions(mPG.Counts->GetConditionIndex());
}

int32_t StageGoals::Shown(PO_CONDITION_KIND goal) const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage || !stage->mIsCommonConditions) return Left(goal);
    const auto index = static_cast<int32_t>(goal);
    // Crushed pieces are subtracted only for these kinds. With a total of 30 and 12 crushed, they
    // show 18, while other kinds show the total as Counts has it.
    const bool isCounted =
        Displayed().Find([goal](const auto& row) { return row->ConditionKind == goal && row->NeedNum; }) ||
        goal == PO_CONDITION_KIND::CARPET;
    return std::max(
        mPG.Counts->mPOConditionKindAllNums[index] - (isCounted ? mPG.Score->mConditionCrushNums[index] : 0), 0);
}

void StageGoals::RememberStart() {
    // Must come first, since Shown reads numbers from Counts. Kinds that aren't displayed keep
    // their old slot in m_ShownAtStart.
    mPG.Counts->CheckPONum();
    for (const auto& row : Displayed())
        m_ShownAtStart[static_cast<int32_t>(row->ConditionKind)] = Shown(row->ConditionKind);
}

bool StageGoals::IsWanted(PO_CONDITION_KIND goal) const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->GetClearConditions(mPG.Counts->GetConditionIndex()).Find([&](const auto& row) {
        return row->ConditionKind == goal;
    });
}

// A kind that isn't wanted is neither reached nor open, so the two aren't opposites.
bool StageGoals::IsReached(PO_CONDITION_KIND goal) const { return IsWanted(goal) && Left(goal) < 1; }

bool StageGoals::IsOpen(PO_CONDITION_KIND goal) const { return IsWanted(goal) && Left(goal) > 0; }

bool StageGoals::IsInhaled(PO_KIND kind) const {
    PO_CONDITION_KIND goal{};
    // The first call fills goal, so it has to stay in front.
    return PuzzleUtil::GetPointablePOConditionKind(kind, goal) && POConditionKindTable(goal).Inhale && IsOpen(goal);
}

bool StageGoals::AreAllReached() const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return false;
    // An empty list of conditions counts as reached, but a missing stage doesn't.
    return !stage->GetClearConditions(mPG.Counts->GetConditionIndex()).Find([this](const auto& condition) {
        return Left(condition->ConditionKind) > 0;
    });
}

bool StageGoals::CheckWin() const {
    // With 3 phases, index 2 is the last: 2 + 1 >= 3.
    const bool isLastPhase = mPG.Cells->mBoardPhaseIndex + 1 >= mPG.Cells->mBoardPhaseData.Count();
    return isLastPhase && !mPG.Flow->mIsChangingPhase && !mPG.Gadgets->IsGimmickPerforming(true) && mPG.PuzzleAdapter &&
           mPG.PuzzleAdapter->CheckWin();
}

bool StageGoals::CheckLose() const {
    // Unlike a win, a loss is possible in an earlier phase. The adapter decides once gimmicks and
    // pots are done.
    return !mPG.Gadgets->IsGimmickPerforming(false) && !mPG.Pots->IsProcessing() && mPG.PuzzleAdapter &&
           mPG.PuzzleAdapter->CheckLose();
}

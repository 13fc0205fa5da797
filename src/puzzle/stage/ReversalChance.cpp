/*
 * Offers a last piece of luck between a loss and the question whether to continue. Judge() fills
 * ReversalPoList with the candidates, and that list alone is the offer: empty means none. Play()
 * then runs a coroutine on the stage clock, which waits for the display, turns one random
 * candidate into a horn and empties the list. The goal that Judge() finds decides both which
 * pieces qualify and the colour of the horn, so Judge() must come before Play().
 */
#include "puzzle/stage/ReversalChance.h"

#include "analytics/ActionLogManager.h"
#include "analytics/PuzzleLogs.h"
#include "core/define/OtherFlag.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

int32_t LossesInARow() { return Data::UserData::Instance()->mPlayer->mLosePlayCnt; }

} // namespace

bool ReversalChance::IsEarned() const {
    // The chance grows with the losses: 3 in a row give 45 of 100, 5 give 75, and from 7 on (105)
    // it is certain.
    constexpr int32_t FewestLosses = 3, PercentPerLoss = 15;
    const StageContext& stage = GetStageContext();
    if (stage.mStageType == Define::Stage::StageType::Sub || stage.IsBeginnerEventStage() ||
        stage.PuzzleEmergencyValidStage || mPG.End->mContinueNum > 0 ||
        !Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::EncountScorvane))
        return false;
    const bool isLastPhase = mPG.Cells->mBoardPhaseIndex + 1 == mPG.Cells->mBoardPhaseData.Count();
    return isLastPhase && LossesInARow() >= FewestLosses &&
           PuzzleUtil::Random(0, 100) < PercentPerLoss * LossesInARow();
}

void ReversalChance::Judge() {
    Forget();
    IsLastConditionColor = false;
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return;
    int32_t open = 0;
    for (const auto& condition : stage->GetClearConditions(mPG.Counts->GetConditionIndex())) {
        if (!mPG.Goals->IsOpen(condition->ConditionKind)) continue;
        ++open;
        // Overwritten by each open goal, and so only meaningful if exactly one is open, which is
        // checked after the loop.
        LastConditionColor = condition->ConditionKind;
    }
    if (open != 1 || !IsEarned()) return;
    IsLastConditionColor = PuzzleUtil::IsColorConditionKind(LastConditionColor);
    const List<PO_KIND> wanted =
        IsLastConditionColor ? PuzzleUtil::GetPOKindFromPOConditionKinds(LastConditionColor) : List<PO_KIND>::Empty();

    // The best kinds come first.
    constexpr PO_KIND Kinds[] = {PO_KIND::HORN_W,   PO_KIND::HORN_B,    PO_KIND::HORN_G,    PO_KIND::HORN_O,
                                 PO_KIND::HORN_P,   PO_KIND::HORN_GRAY, PO_KIND::BOOMERANG, PO_KIND::BOMB,
                                 PO_KIND::ROCKET_H, PO_KIND::ROCKET_V};
    constexpr Vector2Int Beside[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    const PieceList specials = PuzzleUtil::GetPoListNotLocked(mPG.Selection->GetSPPuzzleObjects(PO_LAYER::NORMAL));
    for (const PO_KIND kind : Kinds) {
        for (const PuzzleObject* special : specials) {
            if (special->GetKind() != kind) continue;
            for (const Vector2Int step : Beside) {
                const Vector2Int at = special->mBoardPos + step;
                if (!mPG.InStageBoosters->CanBoosterChangeForm(at.x, at.y, false, false, false)) continue;
                PuzzleObject* piece = mPG.Cells->GetPuzzleObject(at, PO_LAYER::NORMAL);
                // For a colour goal, pieces that already have the wanted kind are left out. The
                // check for an empty list protects wanted[0]; if a colour goal has no wanted kind,
                // no piece qualifies.
                if (!IsLastConditionColor || (!wanted.IsEmpty() && piece->GetKind() != wanted[0]))
                    ReversalPoList.Add(piece);
            }
        }
        // Candidates come from a single kind of special: if there is one beside a HORN_G, the
        // pieces beside a BOMB aren't looked at.
        if (IsOnOffer()) return;
    }
}

// Returns a horn in the colour that is still needed, or else in the most frequent one.
PO_KIND ReversalChance::ChooseHorn() const {
    // The cast relies on colour conditions having the same numbers as the piece kinds.
    if (IsLastConditionColor) return PuzzleUtil::HornOf(static_cast<PO_KIND>(LastConditionColor));
    const PO_KIND most = mPG.Cells->GetPuzzleObjectKindWithMostColor();
    const PuzzleStageData& stage = *GetStageContext().mPuzzleStageParData;
    // A stage without a colour count is treated as having one colour, so the remainders below
    // don't divide by 0.
    const int32_t shift = mPG.Layout->RandomColorCorrect, colors = std::max(stage.Colornum, 1);
    const List<PO_KIND>& chosen = stage.ColorSpecifiedList;
    if (!stage.IsColorSpecified || chosen.IsEmpty())
        return PuzzleUtil::HornOf(static_cast<PO_KIND>((static_cast<int32_t>(most) + shift) % colors));
    // A kind that isn't in the list counts as the first. With 3 chosen kinds, 5 colours, index 2
    // and shift 2, the result is entry 4 % 3 = 1.
    const int32_t index = std::max(chosen.IndexOf(most), 0);
    return PuzzleUtil::HornOf(chosen[(index + shift) % std::min(colors, chosen.Count())]);
}

void ReversalChance::Play(const Callback<>& finished) { mPG.Clock->Run(Run(finished)); }

// Takes the callback by value, since the coroutine outlives the call of Play().
Steps<float> ReversalChance::Run(Callback<> finished) {
    m_IsShown = false;
    mPG.Hud->PlayReversalChance({&mPG, [this] { m_IsShown = true; }});
    while (!m_IsShown) co_yield 0;
    const PieceList pieces = PuzzleUtil::Shuffle(ReversalPoList);
    // If the piece is gone by now, nothing changes, but the course still ends with finished(),
    // without which the stage would stay in its state.
    if (!pieces.IsEmpty() && !pieces[0]->mDestroyed)
        pieces[0]->OnChangeKindRequest(
            {.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), pieces[0]->mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
             .Kind = ChooseHorn(),
             .mCrushReason = CRUSHREASON::REVERSAL_CHANCE});
    Forget();
    constexpr float Seen = 1.5f;
    co_yield Seen;
    GetPuzzleLog().failure_change = true;
    const StageContext& stage = GetStageContext();
    if (stage.mStage && ActionLogManager::IsExist())
        ActionLog::Send_puzzle_reversal({.play_id = ActionLogManager::Instance()->playid,
                                         .stage_id = std::to_string(stage.mStage->stageid),
                                         .stage_type = static_cast<int32_t>(stage.mStageType),
                                         .continuous_lose = LossesInARow()});
    finished();
}

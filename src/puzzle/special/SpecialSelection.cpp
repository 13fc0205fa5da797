/*
 * Holds the player's tapped pieces in three independent slots and starts special pieces, by a tap,
 * at the end of a stage or as a turn passes. A tap or a BOMB_2 queues a match of one piece, while
 * the reminder after a win sends a crush request straight to the piece. Both reminder functions
 * share one timer, which has to be restarted when a phase begins. The remaining functions search
 * the board for special pieces, each with its own conditions.
 */
#include "puzzle/special/SpecialSelection.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Motion.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/gimmicks/Blindfolds.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"

using namespace Define::Puzzle;

// Drops the pointers without switching off any effect, unlike the Clear functions, so the old
// pieces aren't touched.
void SpecialSelection::Reset() {
    mSelectSPPO = mSelectColorPO = mSelectChangePO = nullptr;
    mBoosterChangeTargetPO.Clear();
    mRemindSPPOWaitTime = 0;
}

// The old piece loses its effect before the new one gets it. Selecting the same piece again
// therefore ends with the effect on.
void SpecialSelection::Select(PuzzleObject*& slot, PuzzleObject* po) {
    Clear(slot);
    slot = po;
    PieceEffects::SPSelectEffect(*po, true);
}

void SpecialSelection::Clear(PuzzleObject*& slot) {
    if (slot) PieceEffects::SPSelectEffect(*slot, false);
    slot = nullptr;
}

// Only empties the slots and leaves the effect of the piece alone. Without this, a pooled piece
// that is used again would still count as selected.
void SpecialSelection::Forget(const PuzzleObject* po) {
    for (PuzzleObject** slot : {&mSelectSPPO, &mSelectColorPO, &mSelectChangePO})
        if (*slot == po) *slot = nullptr;
}

// A piece of the wrong type leaves the present selection as it is; the two functions below work
// the same way.
void SpecialSelection::SelectSP(PuzzleObject* po) {
    if (po->IsSpecialPO()) Select(mSelectSPPO, po);
}

void SpecialSelection::TapSelectColor(PuzzleObject* po) {
    if (po->IsColorPO()) Select(mSelectColorPO, po);
}

void SpecialSelection::TapSelectChange(PuzzleObject* po) {
    if (po->IsClickChangePO()) Select(mSelectChangePO, po);
}

// Wraps a single piece in a match of kind SP, so that it goes through the same list as ordinary
// matches. no_wait is set only for the player's own move.
void SpecialSelection::AddFiring(PuzzleObject* po, bool isOwnMove) {
    const Shared<MatchInfo> match = mPG.Matches->PopNewMatchInfo();
    match->matchkind = MATCH_KIND::SP;
    match->triggerPO = po;
    match->matchedPOs.Add(po);
    match->no_wait = isOwnMove;
    mPG.Matches->AddMatchInfoList(match);
}

// Does nothing during the rush. Otherwise it costs one move and requests the check at the end of
// the turn. Whether the piece may fire isn't tested here; CanSPStart holds those conditions.
void SpecialSelection::ActivateSPbyClick(PuzzleObject* po) {
    if (mPG.Combos->IsRireRireRush()) return;
    mPG.Lessons->OnDoubleTap(po->mBoardPos);
    ClearSPSelect();
    ClearColorSelect();
    ClearChangeSelect();
    AddFiring(po, true);
    mPG.Score->DecMoveNum(1, false);
    mPG.Turns->mTurnProcessCheckRequest = true;
    mPG.Tick->ClearStopFlag();
    mPG.Waves->mBoundSoundTimer = 0;
    mPG.Input->mInputSpanTime = BoardInput::SP_INPUT_SPAN;
}

// The range is a square, not a circle or a diamond. From (3,3) to (4,5) the larger distance is 2,
// so the cell is out of range at level 1 and within range at level 2.
bool SpecialSelection::IsChangePO(Vector2Int pos, Vector2Int changePos, int32_t rangeLv) {
    const Vector2Int away = changePos - pos;
    return pos != changePos && std::max(std::abs(away.x), std::abs(away.y)) <= rangeLv;
}

// Covers the same square as IsChangePO, so level 1 visits 9 cells and skips the centre. The former
// marks go first, because the list is the only record of which effects to switch off.
void SpecialSelection::UpdateChangeSelectEffect(Vector2Int pos, int32_t rangeLv) {
    ClearChangeTargetPO();
    for (int32_t j = -rangeLv; j <= rangeLv; ++j)
        for (int32_t i = -rangeLv; i <= rangeLv; ++i) {
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(pos + Vector2Int(i, j), PO_LAYER::NORMAL);
            if ((i == 0 && j == 0) || !piece || !mPG.Moves->IsSwapPuzzleObject(piece, false)) continue;
            PieceEffects::ChangePieceSelectEffect(*piece, true);
            mBoosterChangeTargetPO.Add(piece);
        }
}

void SpecialSelection::ClearChangeTargetPO() {
    for (PuzzleObject* piece : mBoosterChangeTargetPO) PieceEffects::ChangePieceSelectEffect(*piece, false);
    mBoosterChangeTargetPO.Clear();
}

bool SpecialSelection::IsTimeToRemind(float deltatime) {
    constexpr float Span = 0.3f;
    mRemindSPPOWaitTime += deltatime;
    if (mRemindSPPOWaitTime < Span) return false;
    // Subtracting keeps the remainder, so the pace doesn't drift with the frame rate. After a
    // frame of 0.7 seconds, one call returns true and leaves 0.4, and the next call returns true
    // again.
    mRemindSPPOWaitTime -= Span;
    return true;
}

bool SpecialSelection::HasBoardSettled() const {
    return mPG.Tick->mIsAllStop && mPG.Tick->mIsProcessedMoveCheckAfterCrushProcess;
}

// Fires at most one piece per 0.3 seconds. False can mean that it isn't time yet, that a piece has
// just fired or that the board is still moving.
bool SpecialSelection::RemindSPPOWait(float deltatime) {
    if (!IsTimeToRemind(deltatime)) return false;
    PuzzleObject* piece = GetCrushableFirstSPPuzzleObject(PO_LAYER::NORMAL);
    if (!piece) return HasBoardSettled();
    // The -1 stands where other triggers carry a match ID, as no match is behind this crush.
    piece->OnCrushRequest(
        {.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), piece->mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
         .mCrushReason = CRUSHREASON::SPECIALPIECE_CLICK,
         .mCrushPos = piece->mBoardPos,
         .mCrushAfterWaitTime = NORMAL_CRUSH_FALLWAITTIME,
         .CanAddtive = true});
    return false;
}

// Only reports a piece and doesn't fire it. left is also null between two ticks, so null alone
// doesn't mean that none is left.
bool SpecialSelection::RemindNotCrushedSPPOWait(float deltatime, PuzzleObject*& left) {
    left = nullptr;
    if (!IsTimeToRemind(deltatime)) return false;
    left = GetNotCrushedFirstSPPuzzleObject(PO_LAYER::NORMAL);
    return !left && HasBoardSettled();
}

bool SpecialSelection::CheckBomb2Trigger(PuzzleObject* po) {
    if (po->GetKind() != PO_KIND::BOMB_2 || !mPG.Turns->IsExistContinurousTurnPO() || po->mDestroyed || po->mCrushed ||
        !po->mIsMatchable || !po->IsStayState())
        return false;
    AddFiring(po, false);
    // Marks the piece as taken; SpecialMix::CanLink, for one, refuses pieces with this mark.
    po->mBoolWork0 = true;
    return true;
}

// initial waives the need to be at rest, and checkOnBoard adds the test of the position. A null
// piece gives false.
bool SpecialSelection::CanSPStart(PuzzleObject* po, bool initial, bool checkOnBoard) const {
    return po && (!checkOnBoard || mPG.Cells->CheckOnBoard(po->mBoardPos)) && !po->mDestroyed && !po->mCrushed &&
           po->mIsMatchable && po->mLayer == PO_LAYER::NORMAL && (initial || po->IsStay()) && po->IsSPKind &&
           !mPG.Matches->IsExistLinkBanOverlay(po->mBoardPos.x, po->mBoardPos.y) && !po->mCoverd && !po->IsCaptured() &&
           !mPG.Blindfold->IsHidden(*po);
}

PieceList SpecialSelection::GetSPPuzzleObjects(PO_LAYER layer) const {
    PieceList pieces = PieceList::Empty();
    for (const Vector2Int cell : mPG.Cells->PhaseArea())
        if (PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, layer);
            piece && piece->IsSP() && !pieces.Contains(piece))
            pieces.Add(piece);
    return pieces;
}

// With isResting, the piece must be at rest. Without it, a piece in motion also counts, as long as
// it hasn't been crushed, which finds pieces that the first search passes over.
PuzzleObject* SpecialSelection::FirstSpecial(PO_LAYER layer, bool isResting) const {
    for (const Vector2Int cell : mPG.Cells->PhaseArea()) {
        PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, layer);
        if (piece && piece->IsSP() && !piece->mCoverd && !piece->IsCaptured() && !piece->mDestroyed &&
            (isResting ? piece->IsStay() : !piece->mCrushed) && !mPG.Blindfold->IsHidden(*piece))
            return piece;
    }
    return nullptr;
}

PieceList SpecialSelection::GetCanUseSPPOs() const {
    PieceList pieces = GetSPPuzzleObjects(PO_LAYER::NORMAL);
    pieces.RemoveIf([this](const PuzzleObject* piece) {
        return !mPG.Cells->CheckOnBoard(piece->mBoardPos) || piece->mCoverd || piece->IsCaptured() ||
               !piece->IsStayState();
    });
    return pieces;
}

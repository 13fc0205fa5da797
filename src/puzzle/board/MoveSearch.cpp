/*
 * Looks for moves by trying swaps on the real board and undoing them, and redraws colours when
 * there is no move. CheckShuffle fills m_Found, one list for each Rank, through TrySwap and
 * TrySpecial, then picks a hint from the first list that isn't empty. Shuffle lets Redraw change
 * kinds until CheckShuffle finds a move. It then either reports at once or sets mShuffling and
 * leaves the end to UpdateShuffle, which has to be called until the pieces in m_Redrawn have
 * landed.
 */
#include "puzzle/board/MoveSearch.h"

#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageHud.h"

using namespace Define::Puzzle;

// Drops a waiting callback without calling it. m_Found needs no reset, since CheckShuffle clears
// it before use.
void MoveSearch::Reset() {
    mShuffling = false;
    m_Finished.Clear();
    m_Redrawn.Clear();
}

// With initial set, the piece needn't be at rest; the other conditions still hold.
bool MoveSearch::IsSwapPuzzleObject(PuzzleObject* po, bool initial) const {
    return po->Data().isSwappable && po->mIsSwappable && (initial || po->IsStay()) &&
           mPG.Cells->IsClickableOverlay(po->mBoardPos.x, po->mBoardPos.y, po->Data().mSize) && !po->mCoverd &&
           !po->IsCaptured() && !mPG.Gadgets->IsCoverdByBlindfoldUnits(po);
}

// Looks only at the cell and not at a piece in it, so an empty cell can be a target too.
bool MoveSearch::IsTarget(Vector2Int cell, bool checkOnBoard) const {
    const BoardCells& cells = *mPG.Cells;
    return (!checkOnBoard || cells.CheckOnBoard(cell)) && cells.IsThroughOverlay(cell.x, cell.y, PO_SIZE::X1Y1, false);
}

// Swaps two cells temporarily, to look for matches.
void MoveSearch::TrySwap(PuzzleObject* po, Vector2Int target, bool initial, bool checkOnBoard) {
    BoardCells& cells = *mPG.Cells;
    PuzzleObject* other = cells.GetPuzzleObject(target, PO_LAYER::NORMAL);
    // Special pieces are left to TrySpecial. If other is null, po is tried in the empty cell.
    if (po->IsSPKind || (other && (other->IsSPKind || !IsSwapPuzzleObject(other, initial)))) return;
    const Vector2Int home = po->mBoardPos;
    // a is the new cell of po, b that of other. The board and mBoardPos change together, so a call
    // with the two cells exchanged undoes the swap.
    const auto exchange = [&](Vector2Int a, Vector2Int b) {
        cells.SetPuzzleObject(a.x, a.y, PO_LAYER::NORMAL, po);
        cells.SetPuzzleObject(b.x, b.y, PO_LAYER::NORMAL, other);
        po->mBoardPos = a;
        if (other) other->mBoardPos = b;
    };
    // A trial must leave no trace, so both flags are kept here and put back at the end.
    const bool wanted = po->mMatchCheckRequest, otherWanted = other && other->mMatchCheckRequest;
    exchange(target, home);
    for (PuzzleObject* piece : {po, other}) {
        const Shared<MatchInfo> match =
            mPG.Matches->CheckPOMatch(piece, {.initial = initial, .checkOnBoard = checkOnBoard, .swap = true});
        if (!match) continue;
        Rank rank = Three;
        switch (match->matchkind) {
            case MATCH_KIND::FIFTH: rank = Five; break;
            case MATCH_KIND::THREE_THREE: rank = Cross; break;
            case MATCH_KIND::FORTH_H:
            case MATCH_KIND::FORTH_V: rank = Four; break;
            case MATCH_KIND::SQUARE: rank = Square; break;
            default: break;
        }
        mPG.Appeals->SetAppealInfo(m_Found[rank], po, other, *match);
        mPG.Matches->ReturnMatchInfo(match);
    }
    exchange(home, target);
    po->mMatchCheckRequest = wanted;
    if (other) other->mMatchCheckRequest = otherWanted;
}

void MoveSearch::TrySpecial(PuzzleObject* po, bool initial, bool checkOnBoard) {
    mPG.Appeals->SetAppealInfoSP(m_Found[Single], po, nullptr, MATCH_KIND::SP);
    for (const Vector2Int offset : Offsets) {
        const Vector2Int target = po->mBoardPos + offset;
        PuzzleObject* other = mPG.Cells->GetPuzzleObject(target, PO_LAYER::NORMAL);
        if (!other || !po->IsSPKind || !other->IsSPKind || !IsTarget(target, checkOnBoard) ||
            !IsSwapPuzzleObject(other, initial))
            continue;
        // Adds two truth values: a horn piece beside another special one gives 1 + 0 = 1, hence
        // HornOther.
        const int32_t horns = PuzzleUtil::IsHornPOKind(po->GetKind()) + PuzzleUtil::IsHornPOKind(other->GetKind());
        const Rank rank = horns == 2 ? HornHorn : horns == 1 ? HornOther : OtherMix;
        mPG.Appeals->SetAppealInfoSP(m_Found[rank], po, other, MATCH_KIND::SPMIX);
    }
}

bool MoveSearch::CheckShuffle(bool initial, bool checkOnBoard) {
    // During a shuffle the answer is the same as if there were a move, so the caller sees no need
    // for another one.
    if (mShuffling) return false;
    for (Candidates& list : m_Found) list.Clear();
    mPG.Matches->ClearMarks();
    for (PuzzleObject* po : mPG.Cells->mPObjList) {
        const Vector2Int at = po->mBoardPos;
        if (po->mLayer != PO_LAYER::NORMAL || !mPG.Cells->IsThroughOverlay(at.x, at.y, PO_SIZE::X1Y1, false) ||
            !IsSwapPuzzleObject(po, initial))
            continue;
        if (mPG.Matches->CanMatch(po, initial, checkOnBoard))
            for (const Vector2Int offset : Offsets)
                if (IsTarget(at + offset, checkOnBoard)) TrySwap(po, at + offset, initial, checkOnBoard);
        if (mPG.Selection->CanSPStart(po, initial, checkOnBoard)) TrySpecial(po, initial, checkOnBoard);
    }
    for (Candidates& list : m_Found) {
        if (list.IsEmpty()) continue;
        // The list is counted only after this call, so that the index below suits what is left in
        // it.
        if (&list == &m_Found[Three]) mPG.Appeals->DeleteDiagonalAppealInfoList(list);
        const int32_t chosen = list.Count() == 1 ? 0 : PuzzleUtil::Random(0, list.Count());
        mPG.Appeals->Choose(list[chosen]);
        return false;
    }
    return true;
}

bool MoveSearch::TakesPart(PuzzleObject* po) const {
    if (!po->IsColor || po->IsSP() || po->mCoverd || po->mDestroyed || !mPG.Cells->CheckOnBoard(po->mBoardPos) ||
        !mPG.Ratios->IsFillColorPiece(po->GetKind()))
        return false;
    const PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(po->mBoardPos.x, po->mBoardPos.y, true, false);
    return !over || (!over->IsCoverPiece && !over->IsJammer());
}

void MoveSearch::Recount() {
    mPG.Mixes->CheckAllSPMixPOLinking(true, true);
    mPG.Appeals->CheckAllPOLinking(true, false);
    mPG.Counts->CheckPONum();
}

// Tries each colour at most once, starting with the present one. With 5 colours and a piece of
// colour 3, it checks 3, 4, 0, 1, 2 and gives up after the fifth match, leaving the piece in
// colour 2.
bool MoveSearch::AvoidMatch(PuzzleObject* po, bool initial, bool checkOnBoard) {
    const List<PO_KIND>& colors = mPG.Ratios->Colors();
    for (int32_t left = colors.Count();; po->SetKind(colors[(colors.IndexOf(po->GetKind()) + 1) % colors.Count()])) {
        const Shared<MatchInfo> match =
            mPG.Matches->CheckPOMatch(po, {.initial = initial, .checkOnBoard = checkOnBoard});
        if (!match) return true;
        mPG.Matches->ReturnMatchInfo(match);
        if (--left > 0) continue;
        po->mMatchCheckRequest = true; // so that the match is removed when the play starts
        return false;
    }
}

// Draws new colours until the board has no match, but a possible move.
bool MoveSearch::Redraw(bool immediate) {
    constexpr int32_t Attempts = 200;
    for (int32_t attempt = 0; attempt < Attempts; ++attempt) {
        // Each attempt starts a new list, so a piece is in it only once however many draws were
        // needed.
        m_Redrawn.Clear();
        mPG.Matches->ClearMarks();
        for (PuzzleObject* po : mPG.Cells->mPObjList) {
            if (!TakesPart(po)) continue;
            po->SetKind(mPG.Ratios->GetRandomPOKind());
            AvoidMatch(po, immediate, true);
            m_Redrawn.Add(po);
        }
        // The kinds have changed, so links and counts are renewed before the search for a move.
        Recount();
        if (!CheckShuffle(immediate, true)) return true;
    }
    return false;
}

void MoveSearch::Shuffle(bool Immediate, const Callback<bool>& finished, bool isEnemyAttack) {
    if (!Immediate && !mPG.Tick->mIsAllStop) return finished(false);
    mPG.Appeals->ResetAppealSpHint(true);
    const bool hasMove = Redraw(Immediate);
    // If no draw gave a move, there is nothing to wait for: even a shuffle that isn't Immediate
    // ends here and passes false.
    if (Immediate || !hasMove) {
        // Updates the views, even if the stage ends here.
        for (PuzzleObject* po : m_Redrawn) {
            po->ResetDisplay();
            po->ChangeWaitAnime(true);
        }
        return finished(hasMove);
    }
    mPG.Hud->NoticeShuffle();
    // Must not be set before Redraw, because CheckShuffle would then return false at once and the
    // first draw would pass as one with a move.
    mShuffling = true;
    mPG.Tick->ClearStopFlag();
    for (PuzzleObject* po : m_Redrawn) po->OnShuffleRequest(0, {}, isEnemyAttack);
    m_Finished = finished;
    m_ShuffleTime = 0;
}

void MoveSearch::UpdateShuffle(float deltatime) {
    if (!mShuffling) return;
    constexpr float Longest = 5; // seconds; a piece whose view is gone never reports its arrival
    m_ShuffleTime += deltatime;
    for (PuzzleObject* po : m_Redrawn) {
        if (po->mDestroyed || po->IsStayState()) continue;
        // Before the time is up, one piece still on its way is enough to wait for another call.
        // Afterwards each such piece is made to land.
        if (m_ShuffleTime < Longest) return;
        po->Land();
    }
    Recount();
    mShuffling = false;
    // m_Finished is emptied and mShuffling cleared before the call, so the callback can start
    // another shuffle without its new callback being lost.
    std::exchange(m_Finished, {})(true);
}

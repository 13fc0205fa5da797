/*
 * Searches the board for matches and keeps them in mMatchInfoList for MatchProcessing. For one
 * piece, CheckPOMatch lets FindRuns collect equal neighbours on four sides into m_Runs, then Find
 * picks a shape from the lengths and Make builds the MatchInfo. Since m_Runs is overwritten for
 * each piece, these steps must follow each other directly. CheckAllPOMatch does this for the whole
 * board in three passes, from large shapes to small, and marks used pieces in mBoolWork0.
 * MatchInfo objects are recycled through a pool.
 */
#include "puzzle/board/Matching.h"

#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageTurns.h"

using namespace Define::Puzzle;
using Kind = MATCH_KIND;
using Shape = APPEAL_KIND;

void Matching::Reset() {
    mMatchInfoList.Clear();
    mSPCandidatePOs.Clear();
}

Shared<MatchInfo> Matching::PopNewMatchInfo() {
    Shared<MatchInfo> info;
    if (m_Pool.IsEmpty()) {
        info = New<MatchInfo>();
    } else {
        info = m_Pool.Last();
        m_Pool.RemoveAt(m_Pool.Count() - 1);
    }
    // A recycled object still has its old values, so every field of MatchInfo must be set here.
    // Ids start at 1, which leaves 0 to mean no match.
    info->matchID = GetMatchID();
    info->matchkind = Kind::NONE;
    info->appealSpKind = Shape::NONE;
    info->triggerPO = nullptr;
    info->no_wait = false;
    info->matchedPOs.Clear();
    return info;
}

void Matching::ReturnMatchInfo(const Shared<MatchInfo>& info) {
    // With more than two references, someone else still holds the info, and PopNewMatchInfo would
    // overwrite it under them. Such an info isn't pooled.
    if (info && info.Pointer().use_count() <= 2) m_Pool.Add(info);
}

void Matching::AddMatchInfoList(const Shared<MatchInfo>& info) {
    // The match isn't stored during this rush, though CheckPOMatch still returns it to its caller.
    if (mPG.Combos->IsRireRireRush()) return;
    if (!mPG.Tick->isPOFallWait && !info->no_wait)
        for (PuzzleObject* piece : info->matchedPOs) {
            if (!piece->mBoundFlag) continue;
            // One such piece is enough to postpone the match. None of its pieces gets an id yet,
            // and CheckAllPOMatch relies on that at its end.
            piece->mMatchCheckRequest = mIsLandingAwaited = true; // the match is found again when the piece has landed
            return;
        }
    for (PuzzleObject* piece : info->matchedPOs) {
        piece->mMatchID = info->matchID;
        // Relies on the order of MATCH_KIND: the kinds from FORTH_H to FIFTH are those that make a
        // special piece.
        if (info->matchkind >= Kind::FORTH_H && info->matchkind <= Kind::FIFTH) mSPCandidatePOs.Add(piece);
    }
    mMatchInfoList.Add(info);
}

bool Matching::IsExistLinkBanOverlay(int32_t x, int32_t y) const {
    for (const PO_LAYER layer : {PO_LAYER::SPECIAL, PO_LAYER::OVERLAY2, PO_LAYER::OVERLAY})
        if (const PuzzleObject* piece = mPG.Cells->GetPuzzleObject(x, y, layer); piece && piece->IsCoverPiece)
            return true;
    return false;
}

bool Matching::CanMatch(PuzzleObject* po, bool initial, bool checkOnBoard) const {
    return po && (!checkOnBoard || mPG.Cells->CheckOnBoard(po->mBoardPos)) && po->CanMatch(initial) &&
           !IsExistLinkBanOverlay(po->mBoardPos.x, po->mBoardPos.y);
}

void Matching::ClearMarks() {
    for (PuzzleObject* piece : mPG.Cells->mPObjList) piece->mBoolWork0 = false;
}

void Matching::FindRuns(PuzzleObject* po, const Check& check) {
    // In the order of Side, which is used as the index. Up is +y.
    constexpr Vector2Int Steps[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}};
    for (int32_t side = L; side <= D; ++side) {
        PieceList& run = m_Runs.Of[side];
        run.Clear();
        for (Vector2Int at = po->mBoardPos + Steps[side];; at = at + Steps[side]) {
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(at, PO_LAYER::NORMAL);
            // The run ends at the first piece that doesn't fit, so a marked piece also cuts off
            // the equal ones behind it.
            if (!piece || piece->mBoolWork0 || piece->GetKind() != po->GetKind() ||
                !CanMatch(piece, check.initial, check.checkOnBoard))
                break;
            run.Add(piece);
        }
    }
}

Shared<MatchInfo> Matching::Make(PuzzleObject* po, const Check& check, Kind kind, Shape shape,
                                 std::initializer_list<Side> sides, PuzzleObject* corner) {
    const Shared<MatchInfo> info = PopNewMatchInfo();
    info->matchkind = kind;
    info->appealSpKind = shape;
    info->triggerPO = po;
    // MatchProcess carries out a match from a swap at once. Others that make a special piece wait
    // for MatchProcessWait.
    info->no_wait = check.swap;
    info->matchedPOs.Add(po);
    if (corner) info->matchedPOs.Add(corner);
    for (const Side side : sides)
        for (PuzzleObject* piece : m_Runs.Of[side])
            if (piece != corner) info->matchedPOs.Add(piece);
    if (check.alreadymark)
        for (PuzzleObject* piece : info->matchedPOs) piece->mBoolWork0 = true;
    return info;
}

void Matching::MoveTriggerToCenter(MatchInfo& info, const Check& check) const {
    if (check.allmatch) {
        // The longer line decides. If both are equally long, it is the horizontal one.
        const bool isVertical = m_Runs[L] + m_Runs[R] < m_Runs[U] + m_Runs[D];
        const PieceList &low = m_Runs.Of[isVertical ? D : L], &high = m_Runs.Of[isVertical ? U : R];
        // Counts cells from the low end, where the piece itself has index low.Count(). With three
        // pieces on the left and one on the right, the centre is 5 / 2 = 2, so low[3 - 1 - 2] =
        // low[0], the nearest on the left. In a row of four, it is the third cell from the left.
        const int32_t center = (low.Count() + 1 + high.Count()) / 2;
        if (center < low.Count()) info.triggerPO = low[low.Count() - 1 - center];
        if (center > low.Count()) info.triggerPO = high[center - low.Count() - 1];
    }
    // A piece that is held can't become a special piece. Its nearest free neighbour does instead.
    if (!info.triggerPO->IsCaptured()) return;
    const Vector2Int at = info.triggerPO->mBoardPos;
    // 0 means that no free piece was found yet. If all are held, the trigger stays as it is. Of
    // two equally near pieces, the first in the list wins.
    int32_t nearest = 0;
    for (PuzzleObject* piece : info.matchedPOs) {
        const int32_t away = std::abs(piece->mBoardPos.x - at.x) + std::abs(piece->mBoardPos.y - at.y);
        if (piece->IsCaptured() || away == 0 || (nearest && away >= nearest)) continue;
        nearest = away;
        info.triggerPO = piece;
    }
}

// Returns the largest match that contains the piece. FindRuns must have been called for it.
Shared<MatchInfo> Matching::Find(PuzzleObject* po, const Check& check) {
    // The lengths don't count the piece itself, so h and v add 1 for it. NORMAL goes through all
    // sizes, while each step kind tests its own sizes and returns null if they don't fit.
    const int32_t l = m_Runs[L], r = m_Runs[R], u = m_Runs[U], d = m_Runs[D];
    const int32_t h = l + r + 1, v = u + d + 1;
    const bool isAny = check.checkkind == CHECKPOKIND::NORMAL;
    if (isAny || check.checkkind == CHECKPOKIND::STEP1_SP_ONLY_1) {
        if (v >= 5 || h >= 5) {
            const Shape shape = v >= 5 ? Shape::FIFTH_V : Shape::FIFTH_H;
            // A crossing line joins only if it has at least three pieces itself. With v = 5 and h
            // = 2, the single piece at the side is left out.
            const Shared<MatchInfo> info = h < 3   ? Make(po, check, Kind::FIFTH, shape, {U, D})
                                           : v < 3 ? Make(po, check, Kind::FIFTH, shape, {L, R})
                                                   : Make(po, check, Kind::FIFTH, shape, {L, R, U, D});
            MoveTriggerToCenter(*info, check);
            return info;
        }
        if (v >= 3 && h >= 3) {
            // Corners are tested before T shapes: l = 2, u = 2, d = 1 counts as a corner. What
            // remains is the cross, for example one piece on each side. The trigger stays where
            // the lines meet.
            const Shape shape = l >= 2 && u >= 2             ? Shape::FIFTH_L_RD
                                : r >= 2 && u >= 2           ? Shape::FIFTH_L_LD
                                : l >= 2 && d >= 2           ? Shape::FIFTH_L_RU
                                : r >= 2 && d >= 2           ? Shape::FIFTH_L_LU
                                : l >= 2 && d >= 1 && u >= 1 ? Shape::FIFTH_T_R
                                : r >= 2 && d >= 1 && u >= 1 ? Shape::FIFTH_T_L
                                : u >= 2 && l >= 1 && r >= 1 ? Shape::FIFTH_T_D
                                : d >= 2 && l >= 1 && r >= 1 ? Shape::FIFTH_T_U
                                                             : Shape::FIFTH_CR;
            return Make(po, check, Kind::THREE_THREE, shape, {L, R, U, D});
        }
        if (!isAny) return nullptr;
    }
    if (isAny || check.checkkind == CHECKPOKIND::STEP2_SP_ONLY_2) {
        if (h >= 4) {
            // With the piece at an end of the four, as in l = 3 and r = 0, the shape is NONE. The
            // match is still valid, but Hints draws no outline for it.
            const Shape shape = l >= 2 && r >= 1 ? Shape::FORTH_H_R : r >= 2 && l >= 1 ? Shape::FORTH_H_L : Shape::NONE;
            const Shared<MatchInfo> info = Make(po, check, Kind::FORTH_H, shape, {L, R});
            MoveTriggerToCenter(*info, check);
            return info;
        }
        if (v >= 4) {
            const Shape shape = u >= 2 && d >= 1 ? Shape::FORTH_V_D : d >= 2 && u >= 1 ? Shape::FORTH_V_U : Shape::NONE;
            const Shared<MatchInfo> info = Make(po, check, Kind::FORTH_V, shape, {U, D});
            MoveTriggerToCenter(*info, check);
            return info;
        }
        static constexpr struct {
            Side Across, Along;
            Vector2Int Corner;
            Shape Is;
        } Squares[] = {{L, U, {-1, 1}, Shape::SQUARE_LU},
                       {R, U, {1, 1}, Shape::SQUARE_RU},
                       {L, D, {-1, -1}, Shape::SQUARE_LD},
                       {R, D, {1, -1}, Shape::SQUARE_RD}};
        // Needs a neighbour on two adjoining sides and a fitting piece diagonally between them,
        // which the runs don't contain. The first square that fits wins.
        for (const auto& square : Squares) {
            if (m_Runs[square.Across] < 1 || m_Runs[square.Along] < 1) continue;
            PuzzleObject* corner = mPG.Cells->GetPuzzleObject(po->mBoardPos + square.Corner, PO_LAYER::NORMAL);
            if (corner && !corner->mBoolWork0 && corner->GetKind() == po->GetKind() &&
                CanMatch(corner, check.initial, check.checkOnBoard))
                return Make(po, check, Kind::SQUARE, square.Is, {L, R, U, D}, corner);
        }
        if (!isAny) return nullptr;
    }
    if (h >= 3)
        return Make(po, check, Kind::THREE,
                    l >= 2   ? Shape::THREE_H_L
                    : r >= 2 ? Shape::THREE_H_R
                             : Shape::THREE_H_C,
                    {L, R});
    if (v >= 3)
        return Make(po, check, Kind::THREE,
                    u >= 2   ? Shape::THREE_V_D
                    : d >= 2 ? Shape::THREE_V_U
                             : Shape::THREE_V_C,
                    {U, D});
    return nullptr;
}

Shared<MatchInfo> Matching::CheckPOMatch(PuzzleObject* po, const Check& check) {
    if (!po || po->mBoolWork0 || !CanMatch(po, check.initial, check.checkOnBoard)) return nullptr;
    // The first two steps keep the request, because the later ones still need it. It must be
    // cleared before AddMatchInfoList, which may set it again for a piece that hasn't landed. A
    // piece that fails the test above keeps its request for a later search.
    if (check.checkkind == CHECKPOKIND::NORMAL || check.checkkind == CHECKPOKIND::STEP3_NORMAL_ONLY)
        po->mMatchCheckRequest = false;
    FindRuns(po, check);
    const Shared<MatchInfo> info = Find(po, check);
    if (info && check.addlist) AddMatchInfoList(info);
    return info;
}

// Searches for large matches first, so that smaller ones don't take their pieces.
void Matching::CheckAllPOMatch(bool force) {
    if (!force && !mPG.Placement->mBoardDirty) return;
    // Done once for the three steps together, so pieces taken by an earlier step are out of reach
    // for the later ones.
    ClearMarks();
    mIsLandingAwaited = false;
    // Must come before the list is cleared, as the infos are taken from it.
    for (const Shared<MatchInfo>& info : mMatchInfoList) ReturnMatchInfo(info);
    mMatchInfoList.Clear();
    mSPCandidatePOs.Clear();
    m_Requesting.Clear();
    // Collected before the search, because its last step clears the requests.
    for (PuzzleObject* piece : mPG.Cells->mPObjList)
        if (piece->mMatchCheckRequest) m_Requesting.Add(piece);
    const bool isQuiet = mPG.Turns->IsExistContinurousTurnPO() && mPG.Tick->mIsProcessedMoveCheckAfterCrushProcess;
    for (const CHECKPOKIND step :
         {CHECKPOKIND::STEP1_SP_ONLY_1, CHECKPOKIND::STEP2_SP_ONLY_2, CHECKPOKIND::STEP3_NORMAL_ONLY})
        for (PuzzleObject* piece : mPG.Cells->mPObjList) {
            // Leaves the piece out of the first step alone. It can still start a smaller match in
            // the next two.
            if (step == CHECKPOKIND::STEP1_SP_ONLY_1 && isQuiet && mPG.Selection->CheckBomb2Trigger(piece)) continue;
            if (!piece->mMatchCheckRequest) continue;
            CheckPOMatch(piece, {.allmatch = true, .addlist = true, .alreadymark = true, .checkkind = step});
        }
    // Pieces of a match that was postponed may be free for another match.
    if (mIsLandingAwaited)
        for (PuzzleObject* piece : m_Requesting) piece->mMatchCheckRequest = piece->mMatchID == 0;
    mPG.Placement->mBoardDirty = false;
}

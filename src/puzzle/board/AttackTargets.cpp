/*
 * Turns one piece into another kind in place, and collects the pieces along a row, a wave or a
 * column of the current phase. The two row functions share AlongRow and differ in the test that
 * they pass to it, while the column function has a loop of its own. All of them read the NORMAL
 * layer, and the finders change nothing. They add a piece for each matching cell, so one that
 * covers several cells of the line is listed several times.
 */
#include "puzzle/board/AttackTargets.h"

#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

PuzzleObject* AttackTargets::changePuzzleObject(PuzzleObject* target, PO_KIND kind) {
    const PuzzleGame& game = target->mPG;
    const Vector2Int at = target->mBoardPos;
    const PO_SIZE size = PuzzleUtil::SizeOf(kind);
    const Trigger by{game.Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), at,
                     PuzzleUtil::GetCrushUniqueNumber()};
    target->OnChangeKindRequest({.By = by, .Kind = kind, .mCrushReason = CRUSHREASON::MONSTER_ATTACK});
    // The cell in "at" stays the lowest left one, but the centre moves with the size. A piece of 2
    // by 2 cells at (5, 5) has its centre at (0.5, 0.5) instead of (0, 0).
    target->localPosition = game.Cells->GetDefaultCoords(size, Vector2(at));
    const Vector2Int cells = POSizeTbl[static_cast<int32_t>(size)];
    for (int32_t i = 0; i < cells.x; ++i)
        for (int32_t j = 0; j < cells.y; ++j) {
            const Vector2Int cell = at + Vector2Int(i, j);
            if (!game.Cells->IsInField(cell.x, cell.y)) continue;
            PuzzleObject* other = game.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
            // The old piece has to be fetched and destroyed before the next line overwrites the
            // cell, as the cell would no longer lead to it afterwards. The target itself is
            // spared, since it already lies in at least one of these cells.
            if (other && other != target) game.Placement->DestroyPuzzleObject(other);
            game.Cells->SetPuzzleObject(cell.x, cell.y, PO_LAYER::NORMAL, target);
        }
    return target;
}

namespace {

template <class Test>
PieceList AlongRow(const PuzzleGame& game, int32_t row, const List<int32_t>& offsets, Test test) {
    PieceList found = PieceList::Empty();
    const BoardCells::Area area = game.Cells->PhaseArea();
    for (int32_t x = area.Min.x; x < area.Max.x; ++x) {
        if (!game.Cells->CheckOnBoard({x, row})) continue;
        // Offsets are indexed by the column on the board, not by the distance from the phase's
        // edge, and columns past the end of the list count as 0. With row 4 and offsets {0, 1,
        // -1}, column 2 reads y = 3 and column 3 reads y = 4. The check above uses the row without
        // its offset.
        const int32_t y = row + (x < offsets.Count() ? offsets[x] : 0);
        PuzzleObject* piece = game.Cells->GetPuzzleObject(x, y, PO_LAYER::NORMAL);
        if (piece && test(*piece, x, y)) found.Add(piece);
    }
    return found;
}

} // namespace

PieceList AttackTargets::GetPuzzleObjectsByRow(const PuzzleGame& game, int32_t rowIndex, const List<int32_t>& rowTable,
                                               bool isContainCapturedPeace) {
    return AlongRow(game, rowIndex, rowTable, [&](const PuzzleObject&, int32_t x, int32_t y) {
        return game.InStageBoosters->CanBoosterChangeForm(x, y, true, true, isContainCapturedPeace);
    });
}

PieceList AttackTargets::GetPuzzleObjectKindsByRow(const PuzzleGame& game, int32_t rowIndex, const List<PO_KIND>& kinds,
                                                   const List<int32_t>& rowTable) {
    return AlongRow(game, rowIndex, rowTable,
                    [&](const PuzzleObject& piece, int32_t, int32_t) { return kinds.Contains(piece.GetKind()); });
}

PieceList AttackTargets::GetPuzzleObjectsByColumn(const PuzzleGame& game, int32_t columnIndex,
                                                  bool isContainCapturedPeace) {
    PieceList found = PieceList::Empty();
    const BoardCells::Area area = game.Cells->PhaseArea();
    for (int32_t y = area.Min.y; y < area.Max.y; ++y) {
        if (!game.Cells->CheckOnBoard({columnIndex, y})) continue;
        PuzzleObject* piece = game.Cells->GetPuzzleObject(columnIndex, y, PO_LAYER::NORMAL);
        // Unlike the row version, this asks no booster rule. Without the flag, it leaves out
        // pieces for which IsCapturedStop is true.
        if (piece && (isContainCapturedPeace || !piece->IsCapturedStop())) found.Add(piece);
    }
    return found;
}

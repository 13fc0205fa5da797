/*
 * Finds the pieces that a jammer may change. Whether a single cell qualifies is left to the rules
 * of the boosters, and this code extends the answer to areas of several cells and groups single
 * pieces by column.
 */
#include "puzzle/gimmicks/JammerChanges.h"

#include "puzzle/board/BoardCells.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

bool JammerChanges::CanJammerChangeForm(int32_t x, int32_t y, bool isSPOK) const {
    return mPG.InStageBoosters->CanBoosterChangeForm(x, y, isSPOK, false, false);
}

PieceList JammerChanges::GetCanChangeJammerPOs(PO_SIZE size, bool isSPOK, bool containSP) const {
    PieceList pieces = PieceList::Empty();
    const Vector2Int cells = POSizeTbl[static_cast<int32_t>(size)];
    for (const Vector2Int at : mPG.Cells->PhaseArea()) {
        bool canChange = true, hasSpecial = false;
        for (int32_t i = 0; i < cells.x * cells.y && canChange; ++i) {
            // For an area of 2 x 2, i from 0 to 3 gives the offsets (0,0), (0,1), (1,0) and (1,1).
            const Vector2Int cell = at + Vector2Int(i / cells.y, i % cells.y);
            canChange = mPG.InStageBoosters->CanBoosterChangeForm(cell.x, cell.y, isSPOK, true, false);
            // The piece is read just for cells that passed the check above, since others may have
            // none.
            hasSpecial = hasSpecial || (canChange && mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL)->IsSP());
        }
        // With containSP, an area needs at least one special piece. The piece at its lowest
        // coordinates stands for the whole area.
        if (canChange && (hasSpecial || !containSP)) pieces.Add(mPG.Cells->GetPuzzleObject(at, PO_LAYER::NORMAL));
    }
    return pieces;
}

List<JammerChanges::ChangeJammerColumnData> JammerChanges::GetCanChangeJammerColumnDatas() const {
    List<ChangeJammerColumnData> columns = List<ChangeJammerColumnData>::Empty();
    for (PuzzleObject* piece : GetCanChangeJammerPOs(PO_SIZE::X1Y1, true, false)) {
        const int32_t x = piece->mBoardPos.x;
        // Compares with the last entry alone, so the pieces must arrive column by column. Columns
        // 3, 3, 4 give two entries, but 3, 4, 3 would give three.
        if (columns.IsEmpty() || columns.Last().targetPOPosX != x) columns.Add({.targetPOPosX = x});
        ChangeJammerColumnData& column = columns.Last();
        ++(piece->IsSP() ? column.canChangeSPCount : column.canChangeNormalCount);
        column.canChangePOs.Add(piece);
    }
    return columns;
}

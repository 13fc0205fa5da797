#include "puzzle/boosters/Boosters.h"

#include "puzzle/board/BoardCells.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

bool Boosters::CanBoosterChangeForm(int32_t x, int32_t y, bool isSPOK, bool isMaterialOK, bool isCaptuedOk) const {
    const PuzzleObject* piece = mPG.Cells->GetPuzzleObject(x, y, PO_LAYER::NORMAL);
    if (!piece || !mPG.Cells->CheckOnBoard({x, y}) || !(piece->IsColor || (isSPOK && piece->IsSP())) ||
        (!isSPOK && piece->IsSP()) || (!isMaterialOK && piece->mMaterialID != 0) || piece->mCoverd ||
        (!isCaptuedOk && piece->IsCaptured()) || !piece->IsStay() || mPG.Actors->IsCoverdByBlindfoldUnits(piece))
        return false;
    for (const PO_LAYER layer : {PO_LAYER::SPECIAL, PO_LAYER::OVERLAY2, PO_LAYER::OVERLAY}) {
        const PuzzleObject* over = mPG.Cells->GetPuzzleObject(x, y, layer);
        if (over && (over->IsCoverPiece || over->IsJammer()) && !(layer == PO_LAYER::OVERLAY && isCaptuedOk))
            return false;
    }
    return true;
}

PieceList Boosters::GetCanBoosterChangeFormPOs() const {
    PieceList pieces = PieceList::Empty();
    for (const Vector2Int cell : mPG.Cells->PhaseArea())
        if (CanBoosterChangeForm(cell.x, cell.y, false, false, false))
            pieces.Add(mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL));
    return pieces;
}

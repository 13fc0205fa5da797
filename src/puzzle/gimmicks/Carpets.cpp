#include "puzzle/gimmicks/Carpets.h"

#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

bool Carpets::IsOnCarpet(int32_t x, int32_t y) const {
    const PuzzleObject* below = mPG.Cells->GetPuzzleObject(x, y, PO_LAYER::UNDERLAY);
    return below && below->GetKind() == PO_KIND::CARPET;
}

bool Carpets::IsOnCarpet(const MatchInfo& info) const {
    const auto isOnIt = [this](Vector2Int cell) { return IsOnCarpet(cell.x, cell.y); };
    if (info.IsComboMatch())
        return info.matchedPOs.Find([&](const PuzzleObject* piece) { return isOnIt(piece->mBoardPos); }) != nullptr;
    // A special piece brings it along from the cell that it was moved from.
    if (isOnIt(info.triggerPO->mBoardPos)) return true;
    return info.triggerPO->mMoveInfoList.Find(
               [&](const MoveInfo& move) { return isOnIt(move.startpos) || isOnIt(move.distpos); }) != nullptr;
}

void Carpets::SpawnCarpet(Vector2Int cell, float delay) {
    if (!mPG.Cells->IsPlacableBG(cell.x, cell.y, PO_SIZE::X1Y1) || IsOnCarpet(cell.x, cell.y)) return;
    if (mPG.Cells->GetPuzzleObject(cell, PO_LAYER::UNDERLAY)) return;
    mPG.Placement->CreatePuzzleObject(PO_KIND::CARPET, PO_FORM::NORMAL, cell, PO_LAYER::UNDERLAY, delay, false);
}

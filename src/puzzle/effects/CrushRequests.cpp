// Hits on the pieces around and above a crushed piece.
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

// The piece flies away from the source of the hit: from x = 3 to a cell at x = 4, 3 < 4 gives 1,
// the right side.
int32_t CrushEffects::SideOf(Vector2Int from, Vector2Int cell) {
    return from.x == cell.x ? PuzzleUtil::Random(0, 2) : from.x < cell.x;
}

void CrushEffects::CrushSide(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, PO_KIND crushkind,
                             float delaytime, float fallwaittime, bool carpet) {
    // Diagonal neighbours are left out. All four requests carry the same trigger, so the side to
    // which a piece flies depends on by.mTrgPos and not on pos.
    for (const Vector2Int step : {Vector2Int(-1, 0), Vector2Int(1, 0), Vector2Int(0, -1), Vector2Int(0, 1)})
        RequestCrushSide(by, pos + step, ignoresppo, delaytime, fallwaittime, crushkind, carpet);
}

void CrushEffects::RequestCrushSide(const Trigger& by, Vector2Int cell, PuzzleObject* ignoresppo, float delaytime,
                                    float fallwaittime, PO_KIND crushkind, bool carpet) {
    // The time after the hit is what remains of fallwaittime once the delay is over: 0.5 with a
    // delay of 0.2 leaves 0.3, and a delay of 0.7 leaves 0 instead of a negative time.
    CrushRequest request{.By = by,
                         .mCrushReason = CRUSHREASON::SIDECRUSH,
                         .mCrushPos = cell,
                         .mWaitTime = delaytime,
                         .mCrushAfterWaitTime = std::max(0.0f, fallwaittime - delaytime),
                         .CanAddtive = true,
                         .mSideCrushKind = crushkind};
    PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(cell.x, cell.y, true, false);
    // An ignored piece on top is neither hit nor protects what lies below it.
    if (over && over != ignoresppo) {
        over->OnCrushRequest(request);
        // The protection holds even if the covering piece turned the request down.
        if (over->IsCoverPiece || over->IsJammer()) return; // this piece protects the one below
    }
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
    if (!piece || piece == ignoresppo) return;
    // Set only now, so the request to the piece on top goes out without a side.
    request.mCrushOption = SideOf(by.mTrgPos, cell);
    // The request comes first in the condition because it must be made even without a carpet. A
    // carpet spawns only where a coloured or special piece accepted the hit.
    if (piece->OnCrushRequest(request) && carpet && (piece->IsColor || piece->IsSP()))
        mPG.Carpet->SpawnCarpet(cell, delaytime);
}

void CrushEffects::CrushOverlay(const Trigger& by, Vector2Int pos, PuzzleObject*, float delaytime, float fallwaittime,
                                int32_t crushdamage) {
    PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(pos.x, pos.y, false, false);
    if (!over) return;
    // Works on a copy, as the caller's trigger must keep its position. The hit piece sees its own
    // board position as the source, while mCrushPos still names the cell that was asked for.
    Trigger own = by;
    own.mTrgPos = over->mBoardPos;
    over->OnCrushRequest({.By = own,
                          .mCrushReason = CRUSHREASON::OVERLAY,
                          .mCrushPos = pos,
                          .mWaitTime = delaytime,
                          .mCrushAfterWaitTime = fallwaittime,
                          .CanAddtive = true,
                          .mCrushDamage = crushdamage});
}

void CrushEffects::CrushOverlaySpringWater(const Trigger& by, Vector2Int pos, PuzzleObject*, float delaytime,
                                           float fallwaittime) {
    // Looks only at the underlay layer, so pieces lying above the water don't stop this hit.
    PuzzleObject* water = mPG.Cells->GetPuzzleObject(pos, PO_LAYER::UNDERLAY);
    if (!water) return;
    Trigger own = by;
    own.mTrgPos = water->mBoardPos;
    water->OnCrushRequest({.By = own,
                           .mCrushReason = CRUSHREASON::SPRING_WATER,
                           .mCrushPos = pos,
                           .mWaitTime = delaytime,
                           .mCrushAfterWaitTime = fallwaittime,
                           .CanAddtive = true});
}

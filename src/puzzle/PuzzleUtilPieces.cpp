// The functions of PuzzleUtil that need the pieces of a running board.
#include "puzzle/PuzzleUtil.h"

#include "puzzle/PuzzleGame.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"

namespace PuzzleUtil {

PieceList GetPoListNotLocked(const PieceList& pieces) {
    PieceList free = pieces;
    free.RemoveIf([](const PuzzleObject* piece) {
        return piece->mCoverd || piece->IsCaptured() || piece->mPG.Gadgets->IsCoverdByBlindfoldUnits(piece);
    });
    return free;
}

} // namespace PuzzleUtil

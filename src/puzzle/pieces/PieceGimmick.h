#pragma once

#include "puzzle/pieces/PieceRequests.h"

// What pieces with a life of their own do: flags, pies, ores, berries and the like. All of it stands in the piece, so
// that a stage without a picture is played the same way.
namespace PieceGimmick {

// Whether a match of that colour beside it counts for a flag or a pie.
bool TakesSideCrush(const PuzzleObject& piece, Define::Puzzle::PO_KIND color);
// The hits that a new piece of its kind takes.
int32_t StartHp(Define::Puzzle::PO_KIND kind);
// False when the piece has nothing of its own to show again.
bool RestoreBackup(PuzzleObject& piece);

} // namespace PieceGimmick

#pragma once

#include "puzzle/pieces/PieceRequests.h"

class PuzzleGame;

// Finds and changes the pieces that the attacks of monsters hit.
namespace AttackTargets {

// Turns a piece into another kind. If that is larger, it replaces the pieces in the cells that it covers.
PuzzleObject* changePuzzleObject(PuzzleObject* target, Define::Puzzle::PO_KIND kind);

// Returns the pieces in a row of the current phase that boosters may change. For a wave, rowTable holds each column's
// offset from the row in cells.
PieceList GetPuzzleObjectsByRow(const PuzzleGame& game, int32_t rowIndex, const List<int32_t>& rowTable,
                                bool isContainCapturedPeace);
PieceList GetPuzzleObjectKindsByRow(const PuzzleGame& game, int32_t rowIndex,
                                    const List<Define::Puzzle::PO_KIND>& kinds, const List<int32_t>& rowTable);
PieceList GetPuzzleObjectsByColumn(const PuzzleGame& game, int32_t columnIndex, bool isContainCapturedPeace);

} // namespace AttackTargets

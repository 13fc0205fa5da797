#pragma once

#include "puzzle/pieces/PieceRequests.h"

class PuzzleGame;

// What the attacks of monsters hit and change.
namespace AttackTargets {

// Turns the piece into another one, which takes the place of those around it when it is larger.
PuzzleObject* changePuzzleObject(PuzzleObject* target, Define::Puzzle::PO_KIND kind);

// Along a row of the present phase, or along a wave: then the table tells by how many cells each column is off.
PieceList GetPuzzleObjectsByRow(const PuzzleGame& game, int32_t rowIndex, const List<int32_t>& rowTable,
                                bool isContainCapturedPeace);
PieceList GetPuzzleObjectKindsByRow(const PuzzleGame& game, int32_t rowIndex,
                                    const List<Define::Puzzle::PO_KIND>& kinds, const List<int32_t>& rowTable);
PieceList GetPuzzleObjectsByColumn(const PuzzleGame& game, int32_t columnIndex, bool isContainCapturedPeace);

} // namespace AttackTargets

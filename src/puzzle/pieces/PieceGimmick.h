#pragma once

#include "puzzle/pieces/PieceRequests.h"

class PuzzleGame;

// The rules for gimmicks such as flags, pies, machines and walkers. Their state is part of the piece, so that a stage
// plays the same without graphics.
namespace PieceGimmick {

// Initialises the gimmick's state, for a new piece or one that has just changed its kind.
void Start(PuzzleObject& piece);
// Returns the number of hits that a new piece of this kind takes, or after which a machine acts.
int32_t StartHp(Define::Puzzle::PO_KIND kind);

// True if a match of this colour beside the piece counts as a hit. Depends on the colours of flags and pies.
bool TakesSideCrush(const PuzzleObject& piece, Define::Puzzle::PO_KIND color);
// Removes a slice from a pie. A match beside the pie only removes a slice of its colour. Returns false if there is
// none.
bool TakeSlice(PuzzleObject& piece, Define::Puzzle::CRUSHREASON reason, Define::Puzzle::PO_KIND color);

// Shows and plays the effects of a hit that the piece has survived.
void ShowHit(PuzzleObject& piece);
void ShowHealing(PuzzleObject& piece); // closes a crack before it disappears
void ShowBlockBreak(PuzzleGame& game, Vector2Int cell);
// Seconds for which the last hit is shown. The same without a view.
inline constexpr float PieEndTime = 0.6f, MonsterEndTime = 0.8f;

// True for pieces that a monster has thrown onto the board, or that belong to it. They are removed when it is beaten.
bool IsOfMonster(Define::Puzzle::PO_KIND kind);
void CrushWithMonster(PuzzleObject& piece);

// Returns false if the gimmick has no display of its own to restore.
bool RestoreBackup(PuzzleObject& piece);

} // namespace PieceGimmick

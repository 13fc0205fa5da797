#pragma once

#include "puzzle/pieces/PieceRequests.h"

class PuzzleGame;

// What pieces with a life of their own do: flags, pies, machines, walkers and the like. All of it stands in the piece,
// so that a stage without a picture is played the same way.
namespace PieceGimmick {

// A new piece, or one that has just become another kind.
void Start(PuzzleObject& piece);
// The hits that a new piece of its kind takes; machines act after as many.
int32_t StartHp(Define::Puzzle::PO_KIND kind);

// Whether a match of that colour beside it counts for a flag or a pie.
bool TakesSideCrush(const PuzzleObject& piece, Define::Puzzle::PO_KIND color);
// A hit takes a slice off a pie, a match beside it only one of its colour. False when there is none.
bool TakeSlice(PuzzleObject& piece, Define::Puzzle::CRUSHREASON reason, Define::Puzzle::PO_KIND color);

// What is seen and heard of a hit that it has taken. Its view shows what is left of it.
void ShowHit(PuzzleObject& piece);
void ShowHealing(PuzzleObject& piece); // a crack closes before it goes
void ShowBlockBreak(PuzzleGame& game, Vector2Int cell);
// How long the last hit is seen, with or without a view.
inline constexpr float PieEndTime = 0.6f, MonsterEndTime = 0.8f;

// Pieces that a monster has thrown onto the board, or that live there for it, go when it is beaten.
bool IsOfMonster(Define::Puzzle::PO_KIND kind);
void CrushWithMonster(PuzzleObject& piece);

// False when the piece has nothing of its own to show again.
bool RestoreBackup(PuzzleObject& piece);

} // namespace PieceGimmick

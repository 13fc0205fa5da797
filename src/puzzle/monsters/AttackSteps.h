#pragma once

#include "core/define/Puzzle.h"
#include "puzzle/pieces/PieceRequests.h"

#include <functional>

class PuzzleGame;

// The common parts of the monsters' attacks: choosing pieces, and changing them.
namespace AttackSteps {

// Returns a random strength from the range of the stage's monster, but at most this.
int32_t Power(int32_t atMost = 1000);

// These return pieces in random order.
PieceList Specials(const PuzzleGame& game);  // special pieces that could fire
PieceList Colors(const PuzzleGame& game);    // coloured pieces that may be changed
PieceList Treasures(const PuzzleGame& game); // dolls and shells
bool IsBare(const PuzzleObject& piece);      // true if nothing holds or covers the piece
// True if a block of 2x2 cells here would overlap a block at one of the cells.
bool IsNearOne(const List<Vector2Int>& cells, const PuzzleObject& piece);

void Change(PuzzleObject& piece, Define::Puzzle::PO_KIND kind,
            Define::Puzzle::CRUSHREASON reason = Define::Puzzle::CRUSHREASON::MONSTER_ATTACK, float wait = 0);
bool Crush(PuzzleObject& piece, float wait, float after,
           Define::Puzzle::CRUSHREASON reason = Define::Puzzle::CRUSHREASON::MONSTER_ATTACK, int32_t option = -1);
void Hold(PuzzleObject& piece, float seconds); // the turn waits for this time
// How a cover is attached to the piece below it. Cover() returns null if something lies on the piece already.
enum Grip { Loose, Follows = 1, Holds = 2 }; // Follows: it moves with the piece. Holds: the piece can't move.
PuzzleObject* Cover(PuzzleObject& piece, Define::Puzzle::PO_KIND kind, int32_t grip);

void Later(PuzzleGame& game, float delay, std::function<void()> action);
// Does nothing if the piece has gone by then.
void Later(PuzzleObject& piece, float delay, std::function<void(PuzzleObject&)> action);

void Show(const PuzzleObject& piece, int32_t effect); // shows an effect at the piece's cell
void Show(PuzzleGame& game, int32_t effect, Vector2Int cell,
          Define::Puzzle::PO_SIZE size = Define::Puzzle::PO_SIZE::X1Y1);

} // namespace AttackSteps

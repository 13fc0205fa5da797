#pragma once

#include "core/define/Puzzle.h"
#include "puzzle/pieces/PieceRequests.h"

#include <functional>

class PuzzleGame;

// What the attacks of monsters have in common: whom they hit, and what they do to a piece.
namespace AttackSteps {

// How strong the stage's monster is this time, but no stronger than that.
int32_t Power(int32_t atMost = 1000);

// In another order each time.
PieceList Specials(const PuzzleGame& game);                               // that could fire
PieceList Colors(const PuzzleGame& game);                                 // that may be changed
PieceList Treasures(const PuzzleGame& game);                              // dolls and shells
bool IsBare(const PuzzleObject& piece);                                   // nothing holds it, and nothing lies on it
bool IsNearOne(const List<Vector2Int>& cells, const PuzzleObject& piece); // a block of four there would overlap one

void Change(PuzzleObject& piece, Define::Puzzle::PO_KIND kind,
            Define::Puzzle::CRUSHREASON reason = Define::Puzzle::CRUSHREASON::MONSTER_ATTACK, float wait = 0);
bool Crush(PuzzleObject& piece, float wait, float after,
           Define::Puzzle::CRUSHREASON reason = Define::Puzzle::CRUSHREASON::MONSTER_ATTACK, int32_t option = -1);
void Hold(PuzzleObject& piece, float seconds); // the turn doesn't go on meanwhile
// Something comes to lie on it; none where something does already.
enum Grip { Loose, Follows = 1, Holds = 2 }; // it goes where the piece goes; the piece can't be moved
PuzzleObject* Cover(PuzzleObject& piece, Define::Puzzle::PO_KIND kind, int32_t grip);

void Later(PuzzleGame& game, float delay, std::function<void()> action);
// Unless the piece has gone by then.
void Later(PuzzleObject& piece, float delay, std::function<void(PuzzleObject&)> action);

void Show(const PuzzleObject& piece, int32_t effect); // where it lies
void Show(PuzzleGame& game, int32_t effect, Vector2Int cell,
          Define::Puzzle::PO_SIZE size = Define::Puzzle::PO_SIZE::X1Y1);

} // namespace AttackSteps

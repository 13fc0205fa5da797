#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Vector3.h"

class PuzzleGame;

// Some events count pieces that the player crushes, and show the number over them.
namespace EventCounts {

void Begin(); // with a stage
void CountSpecial(PuzzleGame& game, Define::Puzzle::PO_KIND kind, Vector3 pos);
void CountColor(PuzzleGame& game, Define::Puzzle::PO_KIND kind, Vector3 pos);

} // namespace EventCounts

#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Vector3.h"

class PuzzleGame;

// Counts the crushed pieces for some events, and shows the number above them.
namespace EventCounts {

void Begin(); // for a new stage
void CountSpecial(PuzzleGame& game, Define::Puzzle::PO_KIND kind, Vector3 pos);
void CountColor(PuzzleGame& game, Define::Puzzle::PO_KIND kind, Vector3 pos);

} // namespace EventCounts

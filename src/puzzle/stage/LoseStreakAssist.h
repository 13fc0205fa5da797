#pragma once

#include "puzzle/pieces/PieceRequests.h"

class PuzzleGame;

// Who has lost a stage several times gets fewer pieces of a colour that no goal needs.
namespace LoseStreakAssist {

void Begin(); // decides whether the stage that is made now has it

// How likely each of the stage's colours is. isReset is false while the balance of what has come may stay.
List<float> ColorWeights(const PuzzleGame& game, const List<Define::Puzzle::PO_KIND>& colors, bool& isReset);
void FollowGoals(const PuzzleGame& game); // once one is reached, another colour may be needed less

} // namespace LoseStreakAssist

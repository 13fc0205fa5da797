#pragma once

#include "puzzle/pieces/PieceRequests.h"

class PuzzleGame;

// Helps players who have lost a stage several times: pieces of a colour that no goal needs become rarer.
namespace LoseStreakAssist {

void Begin(); // decides whether the new stage gets this help

// Returns the weights of the stage's colours. Sets isReset to false if the count of spawned pieces may be kept.
List<float> ColorWeights(const PuzzleGame& game, const List<Define::Puzzle::PO_KIND>& colors, bool& isReset);
void FollowGoals(const PuzzleGame& game); // chooses another colour when a goal has been reached

} // namespace LoseStreakAssist

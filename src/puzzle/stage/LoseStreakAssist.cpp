#include "puzzle/stage/LoseStreakAssist.h"

namespace LoseStreakAssist {

List<float> ColorWeights(const PuzzleGame&, const List<Define::Puzzle::PO_KIND>& colors, bool&) {
    constexpr float Normal = 100;
    return List<float>::OfSize(static_cast<size_t>(colors.Count()), Normal);
}

} // namespace LoseStreakAssist

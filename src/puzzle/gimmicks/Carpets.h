#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Carpet that spreads with the matches on it.
class Carpets : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool IsOnCarpet(int32_t x, int32_t y) const;
    bool IsOnCarpet(const MatchInfo& info) const;
    void SpawnCarpet(Vector2Int cell, float delay);
};

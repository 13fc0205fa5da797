#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

// Pots that scatter cookies when they are full.
class CookiePots : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset();
    void AddFull(PuzzleObject& pot); // it scatters at the end of the turn
    bool IsWaiting(const PuzzleObject& pot) const { return m_Full.Contains(const_cast<PuzzleObject*>(&pot)); }
    bool IsAnyWaiting() const { return !m_Full.IsEmpty(); }
    bool IsProcessing() const { return m_IsProcessing; } // until the board has changed; no loss is decided before
    void SelectAndScatterCookiePot();

private:
    PieceList m_Full;
    bool m_IsProcessing = false;
};

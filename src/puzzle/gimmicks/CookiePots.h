#pragma once

#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Pots that scatter cookies at the end of the turn in which they are full. Where these land, pieces take their colour.
class CookiePots : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset();
    void AddFull(PuzzleObject& pot);
    bool IsWaiting(const PuzzleObject& pot) const { return m_Full.Contains(const_cast<PuzzleObject*>(&pot)); }
    bool IsAnyWaiting() const { return !m_Full.IsEmpty(); }
    // Until the board has changed; no loss is decided before.
    bool IsProcessing() const { return IsAnyWaiting() || m_Throwing > 0; }
    void SelectAndScatterCookiePot();

private:
    PieceList Choose(const PieceList& taken) const;
    Steps<float> Throw(PuzzleObject& pot, PieceList targets);

    PieceList m_Full = PieceList::Empty();
    int32_t m_Throwing = 0;
};

#pragma once

#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Pots that scatter cookies at the end of the turn in which they were filled. Pieces that a cookie hits take its
// colour.
class CookiePots : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset();
    void AddFull(PuzzleObject& pot);
    bool IsWaiting(const PuzzleObject& pot) const { return m_Full.Contains(const_cast<PuzzleObject*>(&pot)); }
    bool IsAnyWaiting() const { return !m_Full.IsEmpty(); }
    // True until the cookies have changed the board. The stage can't be lost before that.
    bool IsProcessing() const { return IsAnyWaiting() || m_Throwing > 0; }
    void SelectAndScatterCookiePot();

private:
    PieceList Choose(const PieceList& taken) const;
    Steps<float> Throw(PuzzleObject& pot, PieceList targets);

    PieceList m_Full = PieceList::Empty();
    int32_t m_Throwing = 0;
};

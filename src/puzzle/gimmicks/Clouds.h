#pragma once

#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Clouds over parts of the board. Nobody can move what lies below them until all binoculars are found.
class Clouds : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void SetUp(); // for each phase
    bool IsDue() const;
    void Clear(); // they vanish
    bool IsPerforming() const { return m_IsVanishing; }

private:
    PieceList All() const; // of the phase
    Steps<float> Vanish();
    void Cover(bool isCovered);

    bool m_IsThere = false, m_IsVanishing = false;
};

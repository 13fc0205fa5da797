#pragma once

#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Clouds that cover parts of the board. The pieces below them can't be moved until all binoculars are found.
class Clouds : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void SetUp(); // for each phase
    bool IsDue() const;
    void Clear(); // lets the clouds vanish
    bool IsPerforming() const { return m_IsVanishing; }

private:
    PieceList All() const; // the clouds of the current phase
    Steps<float> Vanish();
    void Cover(bool isCovered);

    bool m_IsThere = false, m_IsVanishing = false;
};

#pragma once

#include "puzzle/pieces/PuzzleObject.h"

// Remembers a piece for later, when it may have left the board and been used again for another one.
class PieceMark {
public:
    PieceMark() = default;
    explicit PieceMark(PuzzleObject& piece) : m_Piece(&piece), m_Id(piece.mID) {}

    PuzzleObject* Get() const { return m_Piece && m_Piece->mID == m_Id && !m_Piece->mDestroyed ? m_Piece : nullptr; }

private:
    PuzzleObject* m_Piece = nullptr;
    int32_t m_Id = 0;
};

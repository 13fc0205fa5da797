#pragma once

#include "puzzle/pieces/PuzzleObject.h"

// A weak reference to a piece. Since pieces are pooled, it becomes null when the piece has left the board, even if the
// object is in use again.
class PieceMark {
public:
    PieceMark() = default;
    explicit PieceMark(PuzzleObject& piece) : m_Piece(&piece), m_Id(piece.mID) {}

    PuzzleObject* Get() const { return m_Piece && m_Piece->mID == m_Id && !m_Piece->mDestroyed ? m_Piece : nullptr; }

private:
    PuzzleObject* m_Piece = nullptr;
    int32_t m_Id = 0;
};

#pragma once

#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"

// Marks a piece as acting, for as long as this object exists. Unless the piece is leaving the board, the turn waits for
// it. Converts to false once the piece has gone.
//     const PieceAct act(*pig);
//     co_yield 0.5f;
//     if (!act) co_return; // it has gone meanwhile
class PieceAct {
public:
    explicit PieceAct(PuzzleObject& piece, bool holdsTurn = true) : m_Piece(piece), m_Id(piece.mID) {
        piece.mActionPiecePlaying = holdsTurn;
    }
    ~PieceAct() {
        if (*this) m_Piece.mActionPiecePlaying = false;
    }
    PieceAct(const PieceAct&) = delete;

    explicit operator bool() const { return m_Piece.mID == m_Id && !m_Piece.mDestroyed; }

    Vector3 Place() const { // the position of the piece's cell
        return m_Piece.mPG.Cells->GetDefaultCoords(m_Piece.Data().mSize, Vector2(m_Piece.mBoardPos));
    }
    void Settle() const { // moves the piece there, with its idle animation
        m_Piece.StopFlight();
        m_Piece.localPosition = Place();
        m_Piece.ChangeWaitAnime(true);
    }

private:
    PuzzleObject& m_Piece; // always valid, since pieces are pooled; may have become another piece
    int32_t m_Id;
};

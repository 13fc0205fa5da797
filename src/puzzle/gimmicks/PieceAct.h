#pragma once

#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"

// A piece that acts for a while; unless it is on its way off the board, the turn waits for it. The act ends with its
// course, or with the piece.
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

    Vector3 Place() const { // where it belongs
        return m_Piece.mPG.Cells->GetDefaultCoords(m_Piece.Data().mSize, Vector2(m_Piece.mBoardPos));
    }
    void Settle() const { // there, and as it waits
        m_Piece.StopFlight();
        m_Piece.localPosition = Place();
        m_Piece.ChangeWaitAnime(true);
    }

private:
    PuzzleObject& m_Piece; // it stays valid, but may have become another one
    int32_t m_Id;
};

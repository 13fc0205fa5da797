#pragma once

#include "BoardDrawing.h"
#include "BoardTiles.h"
#include "design/puzzle/BoardParameterData.h"

// The cells of one drawing, with what lies in and beside them.
class BoardPhase {
public:
    BoardPhase(const BoardDrawing& board, const BoardDrawing::Phase& drawing, const BoardTiles& tiles);

    // With the rim around the cells, where generators and exits stand.
    Vector2Int Size() const { return m_To - m_From + Vector2Int(3, 3); }
    // With its lower left corner at that cell of the board.
    void Write(BoardParameterData& board, Vector2Int corner, int32_t number, bool isOnlyOne) const;

private:
    using Dir = Define::Puzzle::GRAVITY_DIR;
    using Kind = Define::Puzzle::BG_KIND;
    struct Cell {
        Kind Background{}; // normal for those of the board
        bool IsGap = false;
        bool HasArrow = false;
        bool IsWarpExit = false;
        Dir Gravity = Dir::D;
        BoardParameterData::TileObject Tiles;
    };

    // Those around the drawing too.
    Cell& At(Vector2Int cell) { return m_Cells[(cell.x + 1) * (m_Size.y + 2) + cell.y + 1]; }
    const Cell& At(Vector2Int cell) const { return const_cast<BoardPhase&>(*this).At(cell); }
    bool IsOnBoard(Vector2Int cell) const;

    void ReadSign(Vector2Int cell, char sign, bool isFirstPanel);
    void ReadPieces(int panel);
    void PlaceWhole(int panel, char letter, const BoardTiles::Tile& tile);
    void AddWarp(int panel, char number);
    void AddEdge(Vector2Int cell, char sign); // a generator or an exit that was drawn
    void AddGenerator(Vector2Int cell);       // where nothing was drawn
    void Put(Vector2Int cell, const BoardTiles::Tile& tile);
    const BoardTiles::Tile& FindTile(const Text& name) const;

    const BoardDrawing& m_Board;
    const BoardDrawing::Phase& m_Drawing;
    const BoardTiles& m_Tiles;
    Vector2Int m_Size;       // of the drawing
    Vector2Int m_From, m_To; // the outermost cells of the board
    List<Cell> m_Cells;
    Set<Define::Puzzle::PO_KIND> m_Pieces;
};

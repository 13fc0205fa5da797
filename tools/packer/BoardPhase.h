#pragma once

#include "BoardDrawing.h"
#include "BoardTiles.h"
#include "design/puzzle/BoardParameterData.h"

// The cells of one drawing, with their tiles and with the generators and exits beside them.
class BoardPhase {
public:
    BoardPhase(const BoardDrawing& board, const BoardDrawing::Phase& drawing, const BoardTiles& tiles);

    // Returns the size in cells, including the rim for generators and exits.
    Vector2Int Size() const { return m_To - m_From + Vector2Int(3, 3); }
    // Adds the phase to the board, with its lower left corner at the given cell.
    void Write(BoardParameterData& board, Vector2Int corner, int32_t number, bool isOnlyOne) const;

private:
    using Dir = Define::Puzzle::GRAVITY_DIR;
    using Kind = Define::Puzzle::BG_KIND;
    struct Cell {
        Kind Background{}; // NORMAL for cells of the board
        bool IsGap = false;
        bool HasArrow = false;
        bool IsWarpExit = false;
        Dir Gravity = Dir::D;
        BoardParameterData::TileObject Tiles;
    };

    // Returns a cell of the drawing or of the rim around it.
    Cell& At(Vector2Int cell) { return m_Cells[(cell.x + 1) * (m_Size.y + 2) + cell.y + 1]; }
    const Cell& At(Vector2Int cell) const { return const_cast<BoardPhase&>(*this).At(cell); }
    bool IsOnBoard(Vector2Int cell) const;

    void ReadSign(Vector2Int cell, char sign, bool isFirstPanel);
    void ReadPieces(int panel);
    void PlaceWhole(int panel, char letter, const BoardTiles::Tile& tile);
    void AddWarp(int panel, char number);
    void AddEdge(Vector2Int cell, char sign); // adds a generator or exit that is drawn
    void AddGenerator(Vector2Int cell);       // adds the default generator above a cell
    void Put(Vector2Int cell, const BoardTiles::Tile& tile);
    const BoardTiles::Tile& FindTile(const Text& name) const;

    const BoardDrawing& m_Board;
    const BoardDrawing::Phase& m_Drawing;
    const BoardTiles& m_Tiles;
    Vector2Int m_Size;       // size of the drawing
    Vector2Int m_From, m_To; // the outermost cells of the board
    List<Cell> m_Cells;
    Set<Define::Puzzle::PO_KIND> m_Pieces;
};

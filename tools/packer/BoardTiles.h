#pragma once

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleObjectDatas.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"

// The tiles of BLTIN_PuzzleObjectExchangeData, by whose names boards are drawn.
class BoardTiles {
public:
    struct Tile {
        int16_t Index = 0; // its row
        Define::Puzzle::PO_PLACABLE_KIND Layer{};
        Define::Puzzle::PO_KIND Piece = Define::Puzzle::PO_KIND::NONE;
        Vector2Int Size{1, 1};          // in cells
        Define::Puzzle::BG_KIND Edge{}; // of a generator or an exit, which stand beside the cells
        bool IsWarpExit = false;
    };

    explicit BoardTiles(const Text& folder); // where both tables stand as they were written
    BoardTiles(const PuzzleObjectExchangeDatas& tiles, const PuzzleObjectDatas& pieces);

    const Tile* Find(const Text& name) const { return m_Tiles.Find(name); }

private:
    void Add(const PuzzleObjectExchangeDatas::PuzzleObjectExchangeData& row, Vector2Int size);

    Dict<Text, Tile> m_Tiles;
};

#pragma once

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleObjectDatas.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"

// The tiles of BLTIN_PuzzleObjectExchangeData, by name. Boards refer to them by these names.
class BoardTiles {
public:
    struct Tile {
        int16_t Index = 0; // the row in the table
        Define::Puzzle::PO_PLACABLE_KIND Layer{};
        Define::Puzzle::PO_KIND Piece = Define::Puzzle::PO_KIND::NONE;
        Vector2Int Size{1, 1};          // in cells
        Define::Puzzle::BG_KIND Edge{}; // for generators and exits, which stand beside the cells
        bool IsWarpExit = false;
    };

    explicit BoardTiles(const Text& folder); // the folder with the sources of both tables
    BoardTiles(const PuzzleObjectExchangeDatas& tiles, const PuzzleObjectDatas& pieces);

    const Tile* Find(const Text& name) const { return m_Tiles.Find(name); }

private:
    void Add(const PuzzleObjectExchangeDatas::PuzzleObjectExchangeData& row, Vector2Int size);

    Dict<Text, Tile> m_Tiles;
};

#pragma once

#include "BoardDrawing.h"
#include "BoardTiles.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleStageData.h"

// Reads a board that is drawn in a text file, with a letter for each cell:
//     // Two chained wings; the dolls leave at the bottom.
//      11100
//     ..WWW..| CCCCC
//     ...DD..| C   C
//     .:.DD.:| C   C
//     .......
//     _______
//
//     W = woodbox2
//     C = chain1 grass1
//     D = doll_a_x2y2
// A letter stands for one or more tiles of BLTIN_PuzzleObjectExchangeData that lie in the same cell. A large piece has
// its letter in all of its cells. Behind a | the same cells are drawn again, with further tiles. Predefined signs:
//     .        a piece of any colour; a blank is outside of the board
//     < > ^ v  the same, and pieces fall this way
//     :        no cell, but pieces fall through it
//     #        no cell, and no generator either
//     1 to 9   a generator of this group of the stage, or 0 for plain colours only; behind a | the two ends of a warp
//     _        an exit for pieces that the player must collect
// Each cell that no other cell or warp leads to gets a generator.
// Further phases follow after "then up", "then down", "then left" or "then right": where they lie, seen from the
// previous one.
class BoardFile {
public:
    explicit BoardFile(const Text& path); // reads the tables of the tiles from the same folder
    BoardFile(const List<Text>& lines, const BoardTiles& tiles, const Text& name);

    Bytes Make() const; // returns the board in the game's format

    int32_t PhaseCount() const { return m_Drawing.Phases().Count(); }
    PuzzleStageData::eBoardType Type() const;
    const Shared<BoardParameterData>& Board() const { return m_Board; }

private:
    BoardDrawing m_Drawing;
    Shared<BoardParameterData> m_Board;
};

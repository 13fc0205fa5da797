#pragma once

#include "BoardDrawing.h"
#include "BoardTiles.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleStageData.h"

// A board as people draw it, with a letter for each cell:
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
// Letters are tiles of BLTIN_PuzzleObjectExchangeData, several of them over each other; large pieces are drawn whole.
// Behind a | stand the same cells again, with what else lies there. These signs are known everywhere:
//     .        a piece of any colour; a blank is no cell
//     < > ^ v  the same, and pieces fall this way
//     :        no cell, but pieces fall through it
//     #        no cell, and no new pieces come out of it
//     1 to 9   new pieces of this group of the stage, and 0 plain colours only; behind a | the two ends of a warp
//     _        here what is to be collected leaves the board
// New pieces come wherever no cell leads to the next one, unless a warp does.
// Further phases follow after "then up", "then down", "then left" or "then right", as they lie to the one before.
class BoardFile {
public:
    explicit BoardFile(const Text& path); // the tables of the tiles stand in the same folder
    BoardFile(const List<Text>& lines, const BoardTiles& tiles, const Text& name);

    Bytes Make() const; // as the game reads it

    int32_t PhaseCount() const { return m_Drawing.Phases().Count(); }
    PuzzleStageData::eBoardType Type() const;
    const Shared<BoardParameterData>& Board() const { return m_Board; }

private:
    BoardDrawing m_Drawing;
    Shared<BoardParameterData> m_Board;
};

#pragma once

#include "engine/values/List.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

struct BoardParameterData;

// A board as people draw it, the highest row first. A dot is a cell with a piece of any colour and a blank none; below
// an empty line stands which tiles other letters are, by their names in BLTIN_PuzzleObjectExchangeData. Several of
// them lie over each other. New pieces come from above each cell that has no other one over it.
//     ..W..
//     . C .
//
//     W woodbox2
//     C chain1
class BoardFile {
public:
    // The names of the tiles stand in a file of the same folder.
    explicit BoardFile(const engine::Text& path);

    // As the game reads it.
    engine::Bytes Make() const;

private:
    engine::Shared<BoardParameterData> m_Board;
};

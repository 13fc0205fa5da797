#pragma once

#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "engine/objects/Ref.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Records.h"

struct BoardParameterData;

// The board as it was drawn: its cells, warps, generators and the pieces that lie on it from the start.
class BoardLayout : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;

    using PuzzleConcern::PuzzleConcern;

    Shared<BoardParameterData> mBoardParameterData;
    // Cells as position keys of the tile map: of the layout, of the present board, and of the frame around it.
    Set<int32_t> mOriginalNormalBgTiles, mNormalBgTiles, mEdgeBgTiles;
    Define::Puzzle::WarpInfo mWarpInfoArray[Define::Puzzle::PUZZLE_MAX_WARPIDX];
    int32_t RandomColorCorrect = 0;

    // Lays the whole board out: all phases, the drawn pieces, then the first fill. Tells whether there is a move.
    BoardCells::BoardPhaseData CreateBoard_Bg(int32_t stageNo);
    void CreateBoard_Step1();
    void ExchangeBoardInfoProcess(const PuzzleObjectExchangeDatas::PuzzleObjectExchangeData& exdata, int32_t x,
                                  int32_t y, Define::Puzzle::PO_LAYER layer);
    PO_KIND ChangePieceColor(PO_KIND kind) const;
    // The row of the drawing tool for what lies in a cell, or none.
    Shared<PuzzleObjectExchangeDatas::PuzzleObjectExchangeData> GetExchangeData(
        Vector2Int cell, Define::Puzzle::PO_PLACABLE_KIND placableKind) const;
};

#pragma once

#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "engine/objects/Ref.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Records.h"

namespace engine {
class TileMap;
}
struct BoardParameterData;

// The board as it was drawn: its cells, warps, generators and the pieces that lie on it from the start.
class BoardLayout : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using Exchange = PuzzleObjectExchangeDatas::PuzzleObjectExchangeData;

    using PuzzleConcern::PuzzleConcern;

    Shared<BoardParameterData> mBoardParameterData;
    Ref<TileMap> mBgTileMap; // none without a picture
    int32_t RandomColorCorrect = 0;

    void Reset(const Shared<BoardParameterData>& board); // an empty field of its size
    BoardCells::BoardPhaseData CreateBoard_Bg(int32_t stageNo);
    void CreateBoard_Step1(); // the pieces that it was drawn with

    const Define::Puzzle::WarpInfo* GetWarpInfo(int32_t index) const;
    bool HasWarps() const;
    // The row of the drawing tool for what lies in a cell, or none.
    Shared<Exchange> GetExchangeData(Vector2Int cell, Define::Puzzle::PO_PLACABLE_KIND placableKind) const;

    // What is seen below the pieces: the tile of a cell, the frame around them, and the marks of its generators.
    void SetBgTile(Vector2Int cell, bool isNormal);
    bool IsOriginalTile(Vector2Int cell) const;
    void DrawFrame();
    void ShowMarkers(Vector2Int cell, bool isShown);

private:
    struct Extent;

    void DrawBackground();
    std::unique_ptr<PuzzleBgObject> ReadCell(Vector2Int cell, bool& isSideways) const;
    void ReadWarp(Vector2Int cell, PuzzleBgObject& background) const;
    void Enter(std::unique_ptr<PuzzleBgObject> background);
    void ExchangeBoardInfoProcess(const Exchange& exdata, Vector2Int cell, Define::Puzzle::PO_LAYER layer);
    PO_KIND ChangePieceColor(PO_KIND kind) const;
    void SetTile(Vector2Int tile, const Shared<engine::Tile>& picture);

    Define::Puzzle::WarpInfo mWarpInfoArray[Define::Puzzle::PUZZLE_MAX_WARPIDX];
    // Cells as position keys of the tile map: of the layout, of the present board, and of the frame around it.
    Set<int32_t> mOriginalNormalBgTiles, mNormalBgTiles, mEdgeBgTiles;
};

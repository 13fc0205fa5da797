#pragma once

#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "engine/objects/Ref.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Records.h"

namespace engine {
class TileMap;
}
struct BoardParameterData;

// Builds the board as it was designed: its cells, warps, generators and first pieces.
class BoardLayout : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using Exchange = PuzzleObjectExchangeDatas::PuzzleObjectExchangeData;

    using PuzzleConcern::PuzzleConcern;

    Shared<BoardParameterData> mBoardParameterData;
    Ref<TileMap> mBgTileMap; // null while the stage runs without graphics
    int32_t RandomColorCorrect = 0;

    void Reset(const Shared<BoardParameterData>& board); // creates an empty field of the board's size
    BoardCells::BoardPhaseData CreateBoard_Bg(int32_t stageNo);
    void CreateBoard_Step1(); // creates the pieces of the design

    const Define::Puzzle::WarpInfo* GetWarpInfo(int32_t index) const;
    bool HasWarps() const;
    // Returns what a tile of the design stands for, or null.
    Shared<Exchange> GetExchangeData(Vector2Int cell, Define::Puzzle::PO_PLACABLE_KIND placableKind) const;

    // These draw the background: the tiles of the cells, the frame around them, and the markers of generators.
    // SetBgTile erases the frame at its cell, so call DrawFrame afterwards.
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
    // Cells, as position keys of the tile map: those of the design, those of the current board, and those of the frame.
    Set<int32_t> mOriginalNormalBgTiles, mNormalBgTiles, mEdgeBgTiles;
};

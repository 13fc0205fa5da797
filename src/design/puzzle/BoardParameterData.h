#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Color.h"
#include "engine/values/RectInt.h"

// The layout of a board: what lies in each cell, by the rows of the PuzzleObjectExchangeDatas. Cells count from the
// lower left corner; the parameters keep the positions of the tool that draws boards, which begin 5 cells earlier.
struct BoardParameterData {
    using PO_KIND = Define::Puzzle::PO_KIND;
    using BG_KIND = Define::Puzzle::BG_KIND;

    struct TileParameter {
        Vector2Int position;
        bool bannedSpawnFall = false; // only plain colours come from here
        int32_t paramId = -1;
        DESCRIBED(TileParameter);
    };

    // Rows of the exchange table for each layer, -1 for an empty one.
    struct TileObject {
        int32_t mPosKey = -1;
        int16_t mObjectTileExchangeIndex = -1;
        int16_t mOverlayExchangeIndex = -1;
        int16_t mGravityExchangeIndex = -1;
        int16_t mWarpExchangeIndex = -1;
        int16_t mUnderlayExchangeIndex = -1;
        int16_t mUnderlay2ExchangeIndex = -1;
        int16_t mOverlay2ExchangeIndex = -1;
        int16_t mSpecialExchangeIndex = -1;
        int16_t mBoardAreaExchangeIndex = -1;
        DESCRIBED(TileObject);
    };

    struct TileBgObject {
        int32_t mPosKey = -1;
        int16_t mBgTileExchangeIndex = -1;
        uint8_t mFlipFlag = 0;
        int32_t mStageNo = 0;
        DESCRIBED(TileBgObject);
    };

    struct BoardAreaTileParameter {
        Vector2Int position;
        int32_t paramId = -1; // the phase of the board to which the cell belongs
        bool isRect = false;
        DESCRIBED(BoardAreaTileParameter);
    };

    List<Shared<TileParameter>> mTileParameters = List<Shared<TileParameter>>::Empty();
    List<Shared<TileObject>> mTileObjects = List<Shared<TileObject>>::Empty();
    List<Shared<TileBgObject>> mTileBgObjects = List<Shared<TileBgObject>>::Empty();
    List<Shared<BoardAreaTileParameter>> mBoardAreaTileParameters = List<Shared<BoardAreaTileParameter>>::Empty();
    Set<PO_KIND> mAppearancePOKinds = Set<PO_KIND>::Empty();
    Set<BG_KIND> mAppearanceBGKinds = Set<BG_KIND>::Empty();
    bool mWarpExist = false;
    bool mGrvEffectExist = false;
    RectInt mFieldRect; // its size is that of the board

    Shared<TileParameter> GetTileParamter(Vector2Int pos) const;
    Shared<TileParameter> GetTileParamter(int32_t x, int32_t y) const { return GetTileParamter({x, y}); }
    // calcOffset for a position on the board.
    Shared<BoardAreaTileParameter> GetBoardAreaTileParamter(Vector2Int pos, bool calcOffset) const;
    Shared<BoardAreaTileParameter> GetBoardAreaTileParamter(int32_t x, int32_t y, bool calcOffset) const {
        return GetBoardAreaTileParamter({x, y}, calcOffset);
    }
    // Each phase has a colour of its own; white for a cell of none.
    Color GetBoardAreaTileColor(int32_t x, int32_t y, bool calcOffset) const;

    // What lies at a position on the board. With nullmake an empty cell gives an object that is no part of the layout.
    Shared<TileObject> GetTileObject(int32_t x, int32_t y, bool nullmake);
    Shared<TileBgObject> GetTileBgObject(int32_t x, int32_t y, bool nullmake);

    // For the tool that makes boards: each takes the place of what is there.
    void SetTileParamter(const Shared<TileParameter>& tp, Vector2Int pos);
    void ClearTileParamter(Vector2Int pos);
    void SetBoardAreaTileParamter(const Shared<BoardAreaTileParameter>& tp, Vector2Int pos);
    void ClearBoardAreaTileParamter(Vector2Int pos);
    void SetTileObject(const Shared<TileObject>& to);
    void SetTileBgObject(const Shared<TileBgObject>& to);

private:
    // By position key; made at the first question.
    Dict<int32_t, Shared<TileObject>> mTileObjectDict;
    Dict<int32_t, Shared<TileBgObject>> mTileBgObjectDict;
    DESCRIBED(BoardParameterData);
};

#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Color.h"
#include "engine/values/RectInt.h"

// The layout of a board. The contents of a cell are given by rows of PuzzleObjectExchangeDatas. Cells are counted from
// the lower left corner. The positions in TileParameter and BoardAreaTileParameter are those of the board editor, which
// are lower by 5.
struct BoardParameterData {
    using PO_KIND = Define::Puzzle::PO_KIND;
    using BG_KIND = Define::Puzzle::BG_KIND;

    struct TileParameter {
        Vector2Int position;
        bool bannedSpawnFall = false; // only plain colours are created here
        int32_t paramId = -1;         // not used
        DESCRIBED(TileParameter);
    };

    // The row of the exchange table for each layer, or -1 if the layer is empty.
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
        int16_t mBoardAreaExchangeIndex = -1; // not used
        DESCRIBED(TileObject);
    };

    struct TileBgObject {
        int32_t mPosKey = -1;
        int16_t mBgTileExchangeIndex = -1;
        uint8_t mFlipFlag = 0; // not used
        int32_t mStageNo = 0;  // not used
        DESCRIBED(TileBgObject);
    };

    struct BoardAreaTileParameter {
        Vector2Int position;
        int32_t paramId = -1; // the phase to which the cell belongs
        bool isRect = false;  // not used
        DESCRIBED(BoardAreaTileParameter);
    };

    List<Shared<TileParameter>> mTileParameters = List<Shared<TileParameter>>::Empty();
    List<Shared<TileObject>> mTileObjects = List<Shared<TileObject>>::Empty();
    List<Shared<TileBgObject>> mTileBgObjects = List<Shared<TileBgObject>>::Empty();
    List<Shared<BoardAreaTileParameter>> mBoardAreaTileParameters = List<Shared<BoardAreaTileParameter>>::Empty();
    Set<PO_KIND> mAppearancePOKinds = Set<PO_KIND>::Empty(); // not used
    Set<BG_KIND> mAppearanceBGKinds = Set<BG_KIND>::Empty(); // not used
    bool mWarpExist = false;                                 // not used
    bool mGrvEffectExist = false;                            // not used
    RectInt mFieldRect;                                      // its size is the size of the board

    Shared<TileParameter> GetTileParamter(Vector2Int pos) const;
    Shared<TileParameter> GetTileParamter(int32_t x, int32_t y) const { return GetTileParamter({x, y}); }
    // Set calcOffset if the position is on the board, and not in the editor.
    Shared<BoardAreaTileParameter> GetBoardAreaTileParamter(Vector2Int pos, bool calcOffset) const;
    Shared<BoardAreaTileParameter> GetBoardAreaTileParamter(int32_t x, int32_t y, bool calcOffset) const {
        return GetBoardAreaTileParamter({x, y}, calcOffset);
    }
    // Returns the colour of the cell's phase, or white if the cell belongs to none.
    Color GetBoardAreaTileColor(int32_t x, int32_t y, bool calcOffset) const;

    // These return the contents of a cell, or null if it is empty. With nullmake, they return a new object instead of
    // null, which isn't added to the layout.
    Shared<TileObject> GetTileObject(int32_t x, int32_t y, bool nullmake);
    Shared<TileBgObject> GetTileBgObject(int32_t x, int32_t y, bool nullmake);

    // For the board editor. Existing values are replaced.
    void SetTileParamter(const Shared<TileParameter>& tp, Vector2Int pos);
    void ClearTileParamter(Vector2Int pos);
    void SetBoardAreaTileParamter(const Shared<BoardAreaTileParameter>& tp, Vector2Int pos);
    void ClearBoardAreaTileParamter(Vector2Int pos);
    void SetTileObject(const Shared<TileObject>& to);
    void SetTileBgObject(const Shared<TileBgObject>& to);

private:
    // By position key. Created on first use.
    Dict<int32_t, Shared<TileObject>> mTileObjectDict;
    Dict<int32_t, Shared<TileBgObject>> mTileBgObjectDict;
    DESCRIBED(BoardParameterData);
};

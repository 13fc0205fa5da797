#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/RectInt.h"
#include "engine/values/Vector2.h"
#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/PuzzleBgObject.h"
#include "puzzle/pieces/PieceRequests.h"

struct PuzzleObjectExchangeData;

// Knows which piece lies where. A cell is (x, y), counted from the lower left. It has six layers with at most one piece
// on each. A piece that is larger than one cell is stored in each cell that it covers. Cells outside the field are
// empty.
class BoardCells : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_LAYER = Define::Puzzle::PO_LAYER;
    using PO_SIZE = Define::Puzzle::PO_SIZE;
    using GRAVITY_DIR = Define::Puzzle::GRAVITY_DIR;
    static constexpr int32_t Layers = static_cast<int32_t>(PO_LAYER::NUM);

    // A phase: a part of the board that is played by itself. Phases are played in the order of their numbers.
    struct BoardPhaseData {
        Vector2 minPos, maxPos; // both exclusive
        Vector2 bi_center;
        RectInt bi_plcableIdxArea;
        bool isPhaseStage = false; // true if the board has cells for this phase
    };
    // The background of all cells that a piece covers. [i, j] is the offset from its lowest left cell.
    struct BgGrid {
        Vector2Int Size;
        PuzzleBgObject* Cells[8 * 6] = {};
        PuzzleBgObject* At(int32_t i, int32_t j) const { return Cells[i * Size.y + j]; }
    };

    using PuzzleConcern::PuzzleConcern;
    void Reset(int32_t width, int32_t height); // creates an empty field

    int32_t FieldArraySizeX = 0, FieldArraySizeY = 0;
    PieceList mPObjList; // all pieces, sorted by the cell that they had when a piece was last created
    List<BoardPhaseData> mBoardPhaseData;
    int32_t mBoardPhaseIndex = 0;
    RectInt mPlacableIdxArea;
    List<PuzzleBgObject*> mSpawnPoints, mFallPoints;
    static constexpr float mObjectCellSizeW = 1, mObjectCellSizeH = 1, mGridAspect = 1;

    // The cells of the current phase. A loop over them goes column by column, from the lower left:
    //     for (const Vector2Int cell : game.Cells->PhaseArea()) ...
    struct Area {
        Vector2Int Min, Max; // Max is exclusive
        struct Iterator {
            Vector2Int At;
            const Area& Of;
            Vector2Int operator*() const { return At; }
            void operator++() {
                if (++At.y >= Of.Max.y) At = {At.x + 1, Of.Min.y};
            }
            bool operator!=(EndMark) const { return At.x < Of.Max.x && Of.Min.y < Of.Max.y; }
        };
        Iterator begin() const { return {Min, *this}; }
        EndMark end() const { return {}; }
    };
    Area PhaseArea() const;
    const BoardPhaseData& Phase() const;

    bool IsInField(int32_t x, int32_t y) const {
        return static_cast<uint32_t>(x) < static_cast<uint32_t>(FieldArraySizeX) &&
               static_cast<uint32_t>(y) < static_cast<uint32_t>(FieldArraySizeY);
    }
    bool CheckOnFieldArray(int32_t x, int32_t y) const { return IsInField(x, y); }
    bool IsInField(int32_t x, int32_t y, PO_SIZE size) const;
    bool IsInFieldPadding(int32_t x, int32_t y, PO_SIZE size, int32_t padding) const;
    bool IsInPlacableIdxArea(int32_t x, int32_t y, PO_SIZE size) const;
    bool CheckOnBoard(float x, float y, int32_t phaseIndex) const; // excludes the phase's border
    bool CheckOnBoard(Vector2Int cell) const;                      // for the current phase

    PuzzleBgObject* GetBgObject(int32_t x, int32_t y) const;
    void SetBgObject(int32_t x, int32_t y, std::unique_ptr<PuzzleBgObject> cell);
    BgGrid GetPuzzleBgObjects(int32_t x, int32_t y, PO_SIZE size) const;
    bool IsPlacableBG(int32_t x, int32_t y, PO_SIZE size) const;
    bool IsCanThroughBG(Vector2Int pos, PO_SIZE size) const;
    List<Vector2Int> GetPlacableAllBGPOSs() const;
    List<Vector2Int> GetUnPlacableAllBGPOSs() const;
    int32_t GetPuzzleBgObjectsNum() const;
    bool IsExistPlacableBgVertical(int32_t x, PO_SIZE size) const;
    bool IsExistPlacableBgHorizontal(int32_t y, PO_SIZE size) const;
    GRAVITY_DIR GetGravityDir(Vector2Int pos) const;
    // Returns the direction in which a piece that covers several cells falls.
    static GRAVITY_DIR GetGravityDirFromBgObjects(const BgGrid& grid);
    static bool IsIncludeThroughFromBgObjects(const BgGrid& grid);
    static bool CanCollectFallFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir);
    // Returns true if the whole leading edge of the piece enters warps, or its whole trailing edge has come out of
    // them, and fills the list with their indices.
    static bool CanWarpFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir, List<int32_t>& warpIndecies);
    static bool CanReverseWarpFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir, List<int32_t>& warpIndecies);

    PuzzleObject* GetPuzzleObject(int32_t x, int32_t y, PO_LAYER layer) const {
        return IsInField(x, y) ? m_Pieces[Index(x, y) * Layers + static_cast<int32_t>(layer)] : nullptr;
    }
    PuzzleObject* GetPuzzleObject(Vector2Int cell, PO_LAYER layer) const {
        return GetPuzzleObject(cell.x, cell.y, layer);
    }
    // Changes the cell alone. Use BoardPlacement to place and remove pieces.
    void SetPuzzleObject(int32_t x, int32_t y, PO_LAYER layer, PuzzleObject* piece);
    // Returns the piece that is just moving away from a cell, or null.
    PuzzleObject* GetMovingPObj(Vector2Int cell) const;
    void SetMovingPObj(Vector2Int cell, PuzzleObject* piece);

    PuzzleObject* GetUpperPuzzleObject(int32_t x, int32_t y) const;
    bool IsExistUpperLayerObject(int32_t x, int32_t y) const;
    PuzzleObject* GetUpperOverlayPuzzleObject(int32_t x, int32_t y, bool above_normal, bool includeSpecial) const;
    PuzzleObject* GetCurrentOvelayPuzzleObject(int32_t x, int32_t y) const;
    PuzzleObject* GetCurrentUnderlayPuzzleObject(int32_t x, int32_t y, PO_LAYER currentLayer) const;
    PuzzleObject* GetPuzzleObjectInSize(int32_t x, int32_t y, PO_LAYER layer, PO_SIZE size,
                                        const PuzzleObject* excludePO) const;

    // These list each piece of the current phase once, column by column.
    PieceList GetPuzzleObjects(PO_KIND kind, PO_LAYER layer) const;
    PieceList GetPuzzleObjects(const List<PO_KIND>& kinds, PO_LAYER layer) const;
    PieceList GetPuzzleObjectsColor(PO_LAYER layer) const;
    PieceList GetPuzzleObjectsCol(int32_t colX, PO_LAYER layer) const; // only pieces that boosters may change
    // These also list the pieces of the current phase, but a large one once for each cell that it covers.
    PieceList GetPuzzleObject(PO_LAYER layer) const;
    PieceList GetPuzzleObjects(const List<PO_KIND>& kinds, bool IsContainCoveredObject) const;
    PieceList GetPuzzleObjectsTouchable() const;
    bool IsPuzzleObjectFromKind(const List<PO_KIND>& kinds, PO_LAYER layer) const;
    PO_KIND GetPuzzleObjectKindWithMostColor() const;

    bool IsClickableOverlay(int32_t x, int32_t y, PO_SIZE size) const;
    bool IsThroughOverlay(int32_t x, int32_t y, PO_SIZE size, bool ignoreBgObject) const;

    // These convert between cells and the coordinate space of the pieces.
    Vector3 GetDefaultCoords(Vector2Int cell) const;
    Vector3 GetDefaultCoords(PO_SIZE size, Vector2 pos) const;
    Vector2Int GetPOPosFromDefaultCoords(Vector3 lpos) const;

private:
    int32_t Index(int32_t x, int32_t y) const { return x * FieldArraySizeY + y; }

    std::vector<PuzzleObject*> m_Pieces, m_Moving;
    std::vector<std::unique_ptr<PuzzleBgObject>> m_Background;
};

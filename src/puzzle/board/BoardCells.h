#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/RectInt.h"
#include "engine/values/Vector2.h"
#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/PuzzleBgObject.h"
#include "puzzle/pieces/PieceRequests.h"

struct PuzzleObjectExchangeData;

// What lies where. A cell is (x, y), counted from the lowest left one; it has six layers with one piece at most on
// each. A piece that is larger than one cell lies in each cell that it covers. Outside the field there is nothing.
class BoardCells : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_LAYER = Define::Puzzle::PO_LAYER;
    using PO_SIZE = Define::Puzzle::PO_SIZE;
    using GRAVITY_DIR = Define::Puzzle::GRAVITY_DIR;
    static constexpr int32_t Layers = static_cast<int32_t>(PO_LAYER::NUM);

    // A part of the board that is played by itself; the stage goes from the last one to the first.
    struct BoardPhaseData {
        Vector2 minPos, maxPos; // cells on these lines are outside
        Vector2 bi_center;
        RectInt bi_plcableIdxArea;
        bool isPhaseStage = false; // it has cells of its own
    };
    // The background cells of a footprint, [i, j] from its lowest left cell.
    struct BgGrid {
        Vector2Int Size;
        PuzzleBgObject* Cells[8 * 6] = {};
        PuzzleBgObject* At(int32_t i, int32_t j) const { return Cells[i * Size.y + j]; }
    };

    using PuzzleConcern::PuzzleConcern;
    void Reset(int32_t width, int32_t height); // an empty field

    int32_t FieldArraySizeX = 0, FieldArraySizeY = 0;
    PieceList mPObjList; // all pieces, by their cell at the last creation
    List<BoardPhaseData> mBoardPhaseData;
    int32_t mBoardPhaseIndex = 0;
    RectInt mPlacableIdxArea;
    List<PuzzleBgObject*> mSpawnPoints, mFallPoints;
    static constexpr float mObjectCellSizeW = 1, mObjectCellSizeH = 1, mGridAspect = 1;

    // The cells that a scan of the present phase visits, x outer and y inner, from the lowest:
    //     for (const Vector2Int cell : game.Cells->PhaseArea()) ...
    struct Area {
        Vector2Int Min, Max; // Max is outside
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
    bool CheckOnBoard(float x, float y, int32_t phaseIndex) const; // strictly inside the phase
    bool CheckOnBoard(Vector2Int cell) const;                      // of the present phase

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
    // Of a piece that covers several cells.
    static GRAVITY_DIR GetGravityDirFromBgObjects(const BgGrid& grid);
    static bool IsIncludeThroughFromBgObjects(const BgGrid& grid);
    static bool CanCollectFallFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir);
    // Tells too which warps the leading edge, or against the fall the trailing one, would take.
    static bool CanWarpFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir, List<int32_t>& warpIndecies);
    static bool CanReverseWarpFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir, List<int32_t>& warpIndecies);

    PuzzleObject* GetPuzzleObject(int32_t x, int32_t y, PO_LAYER layer) const {
        return IsInField(x, y) ? m_Pieces[Index(x, y) * Layers + static_cast<int32_t>(layer)] : nullptr;
    }
    PuzzleObject* GetPuzzleObject(Vector2Int cell, PO_LAYER layer) const {
        return GetPuzzleObject(cell.x, cell.y, layer);
    }
    // Placing and removing pieces is the business of BoardPlacement.
    void SetPuzzleObject(int32_t x, int32_t y, PO_LAYER layer, PuzzleObject* piece);
    // The piece that last began to move away from a cell, until it has arrived.
    PuzzleObject* GetMovingPObj(Vector2Int cell) const;
    void SetMovingPObj(Vector2Int cell, PuzzleObject* piece);

    PuzzleObject* GetUpperPuzzleObject(int32_t x, int32_t y) const;
    bool IsExistUpperLayerObject(int32_t x, int32_t y) const;
    PuzzleObject* GetUpperOverlayPuzzleObject(int32_t x, int32_t y, bool above_normal, bool includeSpecial) const;
    PuzzleObject* GetCurrentOvelayPuzzleObject(int32_t x, int32_t y) const;
    PuzzleObject* GetCurrentUnderlayPuzzleObject(int32_t x, int32_t y, PO_LAYER currentLayer) const;
    PuzzleObject* GetPuzzleObjectInSize(int32_t x, int32_t y, PO_LAYER layer, PO_SIZE size,
                                        const PuzzleObject* excludePO) const;

    // In the order of a scan, each piece once.
    PieceList GetPuzzleObjects(PO_KIND kind, PO_LAYER layer) const;
    PieceList GetPuzzleObjects(const List<PO_KIND>& kinds, PO_LAYER layer) const;
    PieceList GetPuzzleObjectsColor(PO_LAYER layer) const;
    PieceList GetPuzzleObjectsCol(int32_t colX, PO_LAYER layer) const;
    // Once for each cell.
    PieceList GetPuzzleObject(PO_LAYER layer) const;
    PieceList GetPuzzleObjects(const List<PO_KIND>& kinds, bool IsContainCoveredObject) const;
    PieceList GetPuzzleObjectsTouchable() const;
    bool IsPuzzleObjectFromKind(const List<PO_KIND>& kinds, PO_LAYER layer) const;
    PO_KIND GetPuzzleObjectKindWithMostColor() const;

    bool IsClickableOverlay(int32_t x, int32_t y, PO_SIZE size) const;
    bool IsThroughOverlay(int32_t x, int32_t y, PO_SIZE size, bool ignoreBgObject) const;

    // In the space of the pieces.
    Vector3 GetDefaultCoords(Vector2Int cell) const;
    Vector3 GetDefaultCoords(PO_SIZE size, Vector2 pos) const;
    Vector2Int GetPOPosFromDefaultCoords(Vector3 lpos) const;

private:
    int32_t Index(int32_t x, int32_t y) const { return x * FieldArraySizeY + y; }

    std::vector<PuzzleObject*> m_Pieces, m_Moving;
    std::vector<std::unique_ptr<PuzzleBgObject>> m_Background;
};

/*
 * Stores the board in flat arrays and answers questions about its cells, layers and background.
 * Reset sizes the arrays, so it has to run before anything is placed. Pieces are raw pointers that
 * are not deleted here, while the background cells are owned. Questions about a whole footprint go
 * through All or a BgGrid, and the lists of pieces walk over PhaseArea, which follows
 * mBoardPhaseIndex. Reads outside the field give null and writes there are dropped, so loops may
 * run past the edge.
 */
#include "puzzle/board/BoardCells.h"

#include "puzzle/PuzzleUtil.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"

#include <array>

using namespace Define::Puzzle;

namespace {

constexpr PO_LAYER FromTop[] = {PO_LAYER::SPECIAL, PO_LAYER::OVERLAY2, PO_LAYER::OVERLAY,
                                PO_LAYER::NORMAL,  PO_LAYER::UNDERLAY, PO_LAYER::UNDERLAY2};
// The layers above a piece, and the one directly below it. Pieces there can block the actions of the piece.
constexpr PO_LAYER Covering[] = {PO_LAYER::SPECIAL, PO_LAYER::OVERLAY2, PO_LAYER::OVERLAY, PO_LAYER::UNDERLAY};

constexpr Vector2Int SizeOf(PO_SIZE size) { return POSizeTbl[static_cast<int32_t>(size)]; }

// True if the test is true for all cells that a piece of this size covers.
template <class Test>
bool All(int32_t x, int32_t y, PO_SIZE size, Test test) {
    // The given cell is the lowest left one, and the piece extends to the right and upwards from
    // it. The loop stops at the first cell that fails, which GetPuzzleObjectInSize uses to end its
    // search early.
    const Vector2Int cells = SizeOf(size);
    for (int32_t i = 0; i < cells.x; ++i)
        for (int32_t j = 0; j < cells.y; ++j)
            if (!test(x + i, y + j)) return false;
    return true;
}

// True if the test is true for all cells at one edge of the grid: the leading edge of a fall, or the trailing one.
template <class Test>
bool AllOfEdge(const BoardCells::BgGrid& grid, GRAVITY_DIR dir, bool leading, Test test) {
    const auto [w, h] = grid.Size;
    // The far end is the top row or the right column. For D, the leading edge is row 0 and the
    // trailing edge is row h - 1; for U it is the other way round. L and R choose between the
    // columns 0 and w - 1 in the same manner.
    const bool isFarEnd = (dir == GRAVITY_DIR::U || dir == GRAVITY_DIR::R) == leading;
    switch (dir) {
        case GRAVITY_DIR::D:
        case GRAVITY_DIR::U:
            for (int32_t i = 0; i < w; ++i)
                if (!test(grid.At(i, isFarEnd ? h - 1 : 0))) return false;
            return true;
        case GRAVITY_DIR::L:
        case GRAVITY_DIR::R:
            for (int32_t j = 0; j < h; ++j)
                if (!test(grid.At(isFarEnd ? w - 1 : 0, j))) return false;
            return true;
        default: return false;
    }
}

bool WarpsOfEdge(const BoardCells::BgGrid& grid, GRAVITY_DIR dir, bool leading, List<int32_t>& warps) {
    warps.Clear();
    const auto isWarp = [&](const PuzzleBgObject* cell) {
        return cell && (leading ? cell->IsWarpIn() : cell->IsWarpOut());
    };
    // The whole edge is checked before anything is added, so the list stays empty if one cell
    // fails. The second pass returns true for each cell in order to visit them all. Two cells with
    // the same index add it twice.
    if (!AllOfEdge(grid, dir, leading, isWarp)) return false;
    AllOfEdge(grid, dir, leading, [&](const PuzzleBgObject* cell) {
        warps.Add(cell->mWarpIndex);
        return true;
    });
    return true;
}

// A large piece is met once in each cell that it covers, so the lists that promise no repeats add
// through here.
void AddOnce(PieceList& list, PuzzleObject* piece) {
    if (!list.Contains(piece)) list.Add(piece);
}

} // namespace

void BoardCells::Reset(int32_t width, int32_t height) {
    FieldArraySizeX = width;
    FieldArraySizeY = height;
    const size_t cells = static_cast<size_t>(width) * height;
    m_Pieces.assign(cells * Layers, nullptr);
    m_Moving.assign(cells, nullptr);
    // Clearing first destroys the old cells. A resize alone would keep those that fit into the new
    // size.
    m_Background.clear();
    m_Background.resize(cells);
    mPObjList.Clear();
    mSpawnPoints.Clear();
    mFallPoints.Clear();
    mBoardPhaseData.Clear();
    mBoardPhaseIndex = 0;
}

const BoardCells::BoardPhaseData& BoardCells::Phase() const {
    // The static object gives the function something to refer to while no phase exists or the
    // index is out of range.
    static const BoardPhaseData None;
    return mBoardPhaseIndex >= 0 && mBoardPhaseIndex < mBoardPhaseData.Count() ? mBoardPhaseData[mBoardPhaseIndex]
                                                                               : None;
}

BoardCells::Area BoardCells::PhaseArea() const {
    const BoardPhaseData& phase = Phase();
    const auto cell = [](Vector2 at) { return Vector2Int(static_cast<int32_t>(at.x), static_cast<int32_t>(at.y)); };
    // The area includes the lower border that CheckOnBoard leaves out. With minPos.x = 0 and
    // maxPos.x = 10, a loop visits the columns 0 to 9, but CheckOnBoard accepts 1 to 9. Loops that
    // must skip the border therefore call it as well.
    return {cell(phase.minPos), cell(phase.maxPos)};
}

bool BoardCells::IsInField(int32_t x, int32_t y, PO_SIZE size) const {
    return All(x, y, size, [this](int32_t i, int32_t j) { return IsInField(i, j); });
}

bool BoardCells::IsInFieldPadding(int32_t x, int32_t y, PO_SIZE size, int32_t padding) const {
    return All(x, y, size, [&](int32_t i, int32_t j) {
        // In a field 10 cells wide, a padding of 1 leaves the columns 1 to 8.
        return i >= padding && j >= padding && i < FieldArraySizeX - padding && j < FieldArraySizeY - padding;
    });
}

bool BoardCells::IsInPlacableIdxArea(int32_t x, int32_t y, PO_SIZE size) const {
    const Vector2Int a = mPlacableIdxArea.Min(), b = mPlacableIdxArea.Max();
    return All(x, y, size, [&](int32_t i, int32_t j) {
        // The corners are sorted on each axis, so they may come in either order, and both ends
        // count as inside. Corners at x = 7 and x = 2 accept the columns 2 to 7.
        return i >= std::min(a.x, b.x) && i <= std::max(a.x, b.x) && j >= std::min(a.y, b.y) && j <= std::max(a.y, b.y);
    });
}

bool BoardCells::CheckOnBoard(float x, float y, int32_t phaseIndex) const {
    if (phaseIndex < 0 || phaseIndex >= mBoardPhaseData.Count()) return false;
    const BoardPhaseData& phase = mBoardPhaseData[phaseIndex];
    return x > phase.minPos.x && y > phase.minPos.y && x < phase.maxPos.x && y < phase.maxPos.y;
}

bool BoardCells::CheckOnBoard(Vector2Int cell) const {
    return CheckOnBoard(static_cast<float>(cell.x), static_cast<float>(cell.y), mBoardPhaseIndex);
}

PuzzleBgObject* BoardCells::GetBgObject(int32_t x, int32_t y) const {
    return IsInField(x, y) ? m_Background[Index(x, y)].get() : nullptr;
}

void BoardCells::SetBgObject(int32_t x, int32_t y, std::unique_ptr<PuzzleBgObject> cell) {
    // Replacing a cell destroys the old one, so pointers from GetBgObject become invalid. If the
    // position is outside the field, the cell that was passed in is destroyed when the function
    // returns.
    if (IsInField(x, y)) m_Background[Index(x, y)] = std::move(cell);
}

BoardCells::BgGrid BoardCells::GetPuzzleBgObjects(int32_t x, int32_t y, PO_SIZE size) const {
    BgGrid grid{SizeOf(size)};
    // Cells are stored column by column, as BgGrid::At expects. Positions outside the field become
    // null, so code that reads a grid has to check each entry.
    for (int32_t i = 0; i < grid.Size.x; ++i)
        for (int32_t j = 0; j < grid.Size.y; ++j) grid.Cells[i * grid.Size.y + j] = GetBgObject(x + i, y + j);
    return grid;
}

bool BoardCells::IsPlacableBG(int32_t x, int32_t y, PO_SIZE size) const {
    return All(x, y, size, [this](int32_t i, int32_t j) {
        const PuzzleBgObject* cell = GetBgObject(i, j);
        // A cell without background is not placable, so a piece that reaches over the edge of the
        // field fails too.
        return cell && cell->mIsPlacable;
    });
}

bool BoardCells::IsCanThroughBG(Vector2Int pos, PO_SIZE size) const {
    return All(pos.x, pos.y, size, [this](int32_t i, int32_t j) {
        const PuzzleBgObject* cell = GetBgObject(i, j);
        // Cells that a piece may pass but not rest on count here, in contrast to IsPlacableBG.
        return cell && (cell->mIsPlacable || cell->mIsThrough);
    });
}

List<Vector2Int> BoardCells::GetPlacableAllBGPOSs() const {
    List<Vector2Int> cells = List<Vector2Int>::Empty();
    for (const Vector2Int cell : PhaseArea())
        if (IsPlacableBG(cell.x, cell.y, PO_SIZE::X1Y1)) cells.Add(cell);
    return cells;
}

List<Vector2Int> BoardCells::GetUnPlacableAllBGPOSs() const {
    List<Vector2Int> cells = List<Vector2Int>::Empty();
    // Takes the cells of the phase that GetPlacableAllBGPOSs leaves out, including those without
    // any background.
    for (const Vector2Int cell : PhaseArea())
        if (!IsPlacableBG(cell.x, cell.y, PO_SIZE::X1Y1)) cells.Add(cell);
    return cells;
}

int32_t BoardCells::GetPuzzleBgObjectsNum() const {
    int32_t count = 0;
    for (const Vector2Int cell : PhaseArea())
        count += CheckOnBoard(cell) && IsPlacableBG(cell.x, cell.y, PO_SIZE::X1Y1);
    return count;
}

bool BoardCells::IsExistPlacableBgVertical(int32_t x, PO_SIZE size) const {
    // Searches the whole field, not just the current phase. Here y is the lowest cell of the
    // piece, and positions where it would stick out at the top fail by themselves.
    for (int32_t y = 0; y < FieldArraySizeY; ++y)
        if (IsPlacableBG(x, y, size)) return true;
    return false;
}

bool BoardCells::IsExistPlacableBgHorizontal(int32_t y, PO_SIZE size) const {
    for (int32_t x = 0; x < FieldArraySizeX; ++x)
        if (IsPlacableBG(x, y, size)) return true;
    return false;
}

GRAVITY_DIR BoardCells::GetGravityDir(Vector2Int pos) const {
    const PuzzleBgObject* cell = GetBgObject(pos.x, pos.y);
    // Cells without background pull down.
    return cell ? cell->mGravityDir : GRAVITY_DIR::D;
}

GRAVITY_DIR BoardCells::GetGravityDirFromBgObjects(const BgGrid& grid) {
    int32_t counts[static_cast<int32_t>(GRAVITY_DIR::NUM)] = {};
    for (int32_t i = 0; i < grid.Size.x * grid.Size.y; ++i)
        if (grid.Cells[i]) ++counts[static_cast<int32_t>(grid.Cells[i]->mGravityDir)];
    // Relies on L, R and U having the values 1, 2 and 3.
    const int32_t l = counts[1], r = counts[2], u = counts[3];
    // One sideways cell outweighs any number of cells that point up or down. Three cells with D
    // and one with L give L, while one L and one R are a tie and give R.
    if (l || r) return l > r ? GRAVITY_DIR::L : GRAVITY_DIR::R;
    return u ? GRAVITY_DIR::U : GRAVITY_DIR::D;
}

bool BoardCells::IsIncludeThroughFromBgObjects(const BgGrid& grid) {
    for (int32_t i = 0; i < grid.Size.x * grid.Size.y; ++i)
        if (grid.Cells[i] && grid.Cells[i]->mIsThrough) return true;
    return false;
}

bool BoardCells::CanCollectFallFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir) {
    // Looks at the leading edge alone. One cell there that is missing or not collectable is enough
    // to refuse.
    return AllOfEdge(grid, dir, true, [](const PuzzleBgObject* cell) { return cell && cell->IsCollectable(); });
}

bool BoardCells::CanWarpFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir, List<int32_t>& warpIndecies) {
    return WarpsOfEdge(grid, dir, true, warpIndecies);
}

bool BoardCells::CanReverseWarpFromBgObjects(const BgGrid& grid, GRAVITY_DIR dir, List<int32_t>& warpIndecies) {
    return WarpsOfEdge(grid, dir, false, warpIndecies);
}

void BoardCells::SetPuzzleObject(int32_t x, int32_t y, PO_LAYER layer, PuzzleObject* piece) {
    // The layers of a cell lie next to each other. With a field height of 10, cell (2, 3) has
    // index 23, and its six entries start at 138. A large piece needs one call for each cell that
    // it covers.
    if (IsInField(x, y)) m_Pieces[Index(x, y) * Layers + static_cast<int32_t>(layer)] = piece;
}

PuzzleObject* BoardCells::GetMovingPObj(Vector2Int cell) const {
    return IsInField(cell.x, cell.y) ? m_Moving[Index(cell.x, cell.y)] : nullptr;
}

void BoardCells::SetMovingPObj(Vector2Int cell, PuzzleObject* piece) {
    // There is one entry per cell, without layers, so a second moving piece replaces the first.
    // Pass null to clear it.
    if (IsInField(cell.x, cell.y)) m_Moving[Index(cell.x, cell.y)] = piece;
}

PuzzleObject* BoardCells::GetUpperPuzzleObject(int32_t x, int32_t y) const {
    for (const PO_LAYER layer : FromTop)
        if (PuzzleObject* piece = GetPuzzleObject(x, y, layer)) return piece;
    return nullptr;
}

bool BoardCells::IsExistUpperLayerObject(int32_t x, int32_t y) const {
    // Looks above NORMAL and includes SPECIAL, so a piece on the NORMAL layer itself does not
    // count.
    return GetUpperOverlayPuzzleObject(x, y, true, true);
}

PuzzleObject* BoardCells::GetUpperOverlayPuzzleObject(int32_t x, int32_t y, bool above_normal,
                                                      bool includeSpecial) const {
    for (const PO_LAYER layer : FromTop) {
        if (layer == PO_LAYER::NORMAL) {
            // With above_normal, the search ends here. Otherwise it skips the normal piece and
            // goes on to the underlays, so a piece on the NORMAL layer is never returned.
            if (above_normal) return nullptr;
            continue;
        }
        if (layer == PO_LAYER::SPECIAL && !includeSpecial) continue;
        if (PuzzleObject* piece = GetPuzzleObject(x, y, layer)) return piece;
    }
    return nullptr;
}

PuzzleObject* BoardCells::GetCurrentOvelayPuzzleObject(int32_t x, int32_t y) const {
    // Searches upwards, so it returns the cover closest to the normal piece, whereas
    // GetUpperOverlayPuzzleObject returns the topmost one.
    for (const PO_LAYER layer : {PO_LAYER::OVERLAY, PO_LAYER::OVERLAY2, PO_LAYER::SPECIAL})
        if (PuzzleObject* piece = GetPuzzleObject(x, y, layer)) return piece;
    return nullptr;
}

PuzzleObject* BoardCells::GetCurrentUnderlayPuzzleObject(int32_t x, int32_t y, PO_LAYER currentLayer) const {
    // Counts down through the layer numbers, so these have to rise from the bottom to the top. The
    // current layer itself is not searched, and layer 0 has nothing below it and gives null.
    for (int32_t layer = static_cast<int32_t>(currentLayer) - 1; layer >= 0; --layer)
        if (PuzzleObject* piece = GetPuzzleObject(x, y, static_cast<PO_LAYER>(layer))) return piece;
    return nullptr;
}

PuzzleObject* BoardCells::GetPuzzleObjectInSize(int32_t x, int32_t y, PO_LAYER layer, PO_SIZE size,
                                                const PuzzleObject* excludePO) const {
    PuzzleObject* found = nullptr;
    // All serves as a search here: the test returns false once a piece is found, which ends both
    // loops. Its result is not needed. Passing the piece that wants to move as excludePO keeps it
    // from blocking itself.
    All(x, y, size, [&](int32_t i, int32_t j) {
        PuzzleObject* piece = GetPuzzleObject(i, j, layer);
        if (piece && piece != excludePO) found = piece;
        return !found;
    });
    return found;
}

PieceList BoardCells::GetPuzzleObjects(PO_KIND kind, PO_LAYER layer) const {
    return GetPuzzleObjects(List<PO_KIND>{kind}, layer);
}

PieceList BoardCells::GetPuzzleObjects(const List<PO_KIND>& kinds, PO_LAYER layer) const {
    PieceList pieces = PieceList::Empty();
    for (const Vector2Int cell : PhaseArea())
        if (PuzzleObject* piece = GetPuzzleObject(cell, layer); piece && kinds.Contains(piece->GetKind()))
            AddOnce(pieces, piece);
    return pieces;
}

PieceList BoardCells::GetPuzzleObjectsColor(PO_LAYER layer) const {
    PieceList pieces = PieceList::Empty();
    for (const Vector2Int cell : PhaseArea())
        if (PuzzleObject* piece = GetPuzzleObject(cell, layer); piece && piece->IsColor) AddOnce(pieces, piece);
    return pieces;
}

PieceList BoardCells::GetPuzzleObjectsCol(int32_t colX, PO_LAYER layer) const {
    PieceList pieces = PieceList::Empty();
    const Area area = PhaseArea();
    for (int32_t y = area.Min.y; y < area.Max.y; ++y) {
        PuzzleObject* piece = GetPuzzleObject(colX, y, layer);
        // The booster rule is asked for each cell, so a large piece is listed as soon as one of
        // its cells in this column passes.
        if (piece && mPG.InStageBoosters->CanBoosterChangeForm(colX, y, true, true, false)) AddOnce(pieces, piece);
    }
    return pieces;
}

PieceList BoardCells::GetPuzzleObject(PO_LAYER layer) const {
    PieceList pieces = PieceList::Empty();
    for (const Vector2Int cell : PhaseArea())
        if (PuzzleObject* piece = GetPuzzleObject(cell, layer)) pieces.Add(piece);
    return pieces;
}

PieceList BoardCells::GetPuzzleObjects(const List<PO_KIND>& kinds, bool IsContainCoveredObject) const {
    PieceList pieces = PieceList::Empty();
    for (const Vector2Int cell : PhaseArea()) {
        PuzzleObject* piece = GetPuzzleObject(cell, PO_LAYER::NORMAL);
        // An empty list of kinds means any kind here. In the overload that takes a layer, it
        // matches nothing.
        if (!piece || !CheckOnBoard(cell) || (!kinds.IsEmpty() && !kinds.Contains(piece->GetKind()))) continue;
        // Covers are checked cell by cell, so a large piece that is partly covered is still listed
        // for its free cells.
        if (IsContainCoveredObject || !IsExistUpperLayerObject(cell.x, cell.y)) pieces.Add(piece);
    }
    return pieces;
}

PieceList BoardCells::GetPuzzleObjectsTouchable() const {
    PieceList pieces = PieceList::Empty();
    for (const Vector2Int cell : PhaseArea()) {
        PuzzleObject* piece = GetPuzzleObject(cell, PO_LAYER::NORMAL);
        // The data of the kind and the piece itself must both allow swapping. Apart from that, the
        // piece must be a colour or a special one, not captured, and not blocked by another layer
        // or a blindfold.
        if (piece && CheckOnBoard(cell) && piece->Data().isSwappable && piece->mIsSwappable && !piece->IsCaptured() &&
            (piece->IsColor || piece->IsSP()) && IsClickableOverlay(cell.x, cell.y, PO_SIZE::X1Y1) &&
            !mPG.Gadgets->IsCoverdByBlindfoldUnits(piece))
            pieces.Add(piece);
    }
    return pieces;
}

bool BoardCells::IsPuzzleObjectFromKind(const List<PO_KIND>& kinds, PO_LAYER layer) const {
    for (const Vector2Int cell : PhaseArea())
        if (const PuzzleObject* piece = GetPuzzleObject(cell, layer); piece && kinds.Contains(piece->GetKind()))
            return true;
    return false;
}

PO_KIND BoardCells::GetPuzzleObjectKindWithMostColor() const {
    // If several colours are equally frequent, the one found first is returned.
    std::array<int32_t, 6> counts{}, met{};
    int32_t order = 0;
    for (const Vector2Int cell : PhaseArea()) {
        const PuzzleObject* piece = GetPuzzleObject(cell, PO_LAYER::NORMAL);
        if (!piece || !piece->IsColor) continue;
        // The kind is used directly as an index, so pieces with IsColor need kinds from 0 to 5. A
        // large piece counts once for each of its cells.
        const auto kind = static_cast<size_t>(piece->GetKind());
        // The old count is 0 only at the first piece of a colour, so met records the order in
        // which the colours appear.
        if (!counts[kind]++) met[kind] = order++;
    }
    // If kinds 2 and 4 both occur three times and 4 was met first, kind 2 leads until the tie is
    // checked, and then 4 replaces it. Without any coloured piece, the result is the kind with
    // value 0.
    size_t best = 0;
    for (size_t kind = 1; kind < counts.size(); ++kind)
        if (counts[kind] > counts[best] || (counts[kind] == counts[best] && counts[kind] && met[kind] < met[best]))
            best = kind;
    return static_cast<PO_KIND>(best);
}

bool BoardCells::IsClickableOverlay(int32_t x, int32_t y, PO_SIZE size) const {
    return All(x, y, size, [this](int32_t i, int32_t j) {
        // Empty layers do not block. The layer directly below counts as well, but UNDERLAY2 does
        // not.
        for (const PO_LAYER layer : Covering)
            if (PuzzleObject* piece = GetPuzzleObject(i, j, layer); piece && !piece->Data().isOverlayClickable)
                return false;
        return true;
    });
}

bool BoardCells::IsThroughOverlay(int32_t x, int32_t y, PO_SIZE size, bool ignoreBgObject) const {
    // Unless the background is ignored, each covered cell must be placable too. A cell that can
    // merely be passed through is not enough.
    if (!ignoreBgObject && !IsPlacableBG(x, y, size)) return false;
    return All(x, y, size, [this](int32_t i, int32_t j) {
        for (const PO_LAYER layer : Covering)
            if (PuzzleObject* piece = GetPuzzleObject(i, j, layer); piece && !piece->Data().isOverlayThrough)
                return false;
        return true;
    });
}

// The centre of the board is cell (5, 5).
Vector3 BoardCells::GetDefaultCoords(PO_SIZE size, Vector2 pos) const {
    const Vector2Int cells = SizeOf(size);
    // The first term moves from the centre of the lowest left cell to the centre of the piece. One
    // cell at (7, 4) gives (2, -1), and a piece of 2 by 2 cells at (5, 5) gives (0.5, 0.5). As pos
    // is a float, points between cells work too.
    const float x = (static_cast<float>(cells.x) - 1) / 2 + (pos.x - 5) * mObjectCellSizeW;
    const float y = (static_cast<float>(cells.y) - 1) / 2 * mGridAspect + (pos.y - 5) * mObjectCellSizeH;
    return {x, y, PuzzleUtil::CalPuzzleObjectZ(x, y)};
}

Vector3 BoardCells::GetDefaultCoords(Vector2Int cell) const { return GetDefaultCoords(PO_SIZE::X1Y1, Vector2(cell)); }

Vector2Int BoardCells::GetPOPosFromDefaultCoords(Vector3 lpos) const {
    // Adding half a cell before the cast rounds to the nearest cell: x = 1.7 gives 7.2 and so
    // column 7. This reverses the conversion for one cell. The centre of a larger piece is shifted
    // by its size and can lead to a neighbouring cell.
    return {static_cast<int32_t>(lpos.x / mObjectCellSizeW + 5 + mObjectCellSizeW * 0.5f),
            static_cast<int32_t>(lpos.y / mObjectCellSizeH + 5 + mObjectCellSizeH * 0.5f)};
}

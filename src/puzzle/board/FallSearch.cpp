/*
 * Works out where pieces fall on a board whose cells each have their own direction of gravity, and
 * answers related questions about fall points and blocking pieces. The search for a move tries the
 * cell straight ahead first, then the two cells beside it, and leaves a side cell alone if walking
 * against gravity shows that another piece is due there. Walks along a path are capped by the
 * number of cells, so that gravity running in a ring can't hang the game. The scratch lists are
 * reused by each search, and a search may also mark a piece as having gone round, so asking twice
 * can give different answers.
 */
#include "puzzle/board/FallSearch.h"

#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/define/Motion.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

namespace {

bool IsSideways(GRAVITY_DIR dir) { return dir == GRAVITY_DIR::L || dir == GRAVITY_DIR::R; }

Vector2Int SizeOf(PO_SIZE size) { return POSizeTbl[static_cast<int32_t>(size)]; }

} // namespace

int32_t FallSearch::CellLimit() const { return mPG.Cells->FieldArraySizeX * mPG.Cells->FieldArraySizeY; }

// Callers pass ignoreBgObject as true for cells where the piece passes or drops out, and as false
// where it would stay. excludePO is the moving piece itself: one of width 2 that moves from x = 4
// to x = 3 still covers x = 4 and would otherwise block its own way.
bool FallSearch::IsBlocked(Vector2Int pos, PO_SIZE size, const PuzzleObject* excludePO, bool ignoreBgObject) const {
    const BoardCells& cells = *mPG.Cells;
    return !cells.IsInField(pos.x, pos.y, size) ||
           !mPG.Placement->IsPlacable(pos.x, pos.y, PO_LAYER::NORMAL, size, excludePO, ignoreBgObject) ||
           !cells.IsThroughOverlay(pos.x, pos.y, size, ignoreBgObject);
}

bool FallSearch::IsThrough(Vector2Int cell) const {
    const PuzzleBgObject* background = mPG.Cells->GetBgObject(cell.x, cell.y);
    return background && background->mIsThrough;
}

// Returns the next cell in the direction of gravity, or the exit of a warp.
FallSearch::Ahead FallSearch::Next(Vector2Int pos, const Grid& grid, PO_SIZE size) const {
    const GRAVITY_DIR dir = BoardCells::GetGravityDirFromBgObjects(grid);
    const Vector2Int step = StepOf(dir);
    // CanWarpFromBgObjects fills m_Warps, so it has to run before the list is read. If the warp
    // has no exit cell, the piece takes the plain step below.
    if (BoardCells::CanWarpFromBgObjects(grid, dir, m_Warps) && !m_Warps.IsEmpty()) {
        const WarpInfo* warp = mPG.Layout->GetWarpInfo(m_Warps[0]);
        if (warp && warp->warpOutBgObj) {
            Vector2Int out = warp->warpOutBgObj->mBoardPos;
            // A position is the lower left cell of a piece, so one that leaves to the left or
            // downwards is shifted to put its rear edge on the exit. With width 2, direction L and
            // the exit at x = 5, it is placed at x = 4 and covers 4 and 5.
            if (dir == GRAVITY_DIR::L) out.x += step.x * (SizeOf(size).x - 1);
            if (dir == GRAVITY_DIR::D) out.y += step.y * (SizeOf(size).y - 1);
            return {out, true, m_Warps[0]};
        }
    }
    return {pos + step};
}

// Returns false for a piece that is moving, since it will make room by itself.
bool FallSearch::IsStopObject(Vector2Int cell) const {
    if (!mPG.Cells->GetBgObject(cell.x, cell.y)) return true;
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
    return !piece || !piece->CanMove() || piece->IsStop();
}

// Follows a run of cells that pieces only pass, up to the first cell behind it. Returns true if the piece can stay
// there.
bool FallSearch::PassThrough(Vector2Int pos, PO_SIZE size, PuzzleObject* excludePO, Moves& moves) const {
    const BoardCells& cells = *mPG.Cells;
    // Each round either ends at a cell that isn't a passing cell, or adds one more move. On
    // failure the moves added so far stay in the list, and the caller has to clear them.
    for (int32_t steps = CellLimit(); steps > 0 && cells.IsCanThroughBG(pos, size); --steps) {
        const Grid grid = cells.GetPuzzleBgObjects(pos.x, pos.y, size);
        if (!BoardCells::IsIncludeThroughFromBgObjects(grid))
            return cells.IsPlacableBG(pos.x, pos.y, size) && !IsBlocked(pos, size, excludePO, false);
        const GRAVITY_DIR dir = BoardCells::GetGravityDirFromBgObjects(grid);
        const Vector2Int next = pos + StepOf(dir);
        moves.Add({pos, next, dir, false, -1, false, false});
        pos = next;
        if (IsBlocked(pos, size, excludePO, true)) return false;
    }
    return false;
}

// An empty ret is the only sign that the piece can't fall. Several entries mean a path through
// passing cells, which is offered only as a whole, up to a cell where the piece can stay.
void FallSearch::SearchMoveTargetOne(Vector2Int pos, PuzzleObject* excludePO, bool iscollectable, PO_SIZE size,
                                     Moves& ret, bool startingmove) {
    const BoardCells& cells = *mPG.Cells;
    ret.Clear();
    if (!cells.IsThroughOverlay(pos.x, pos.y, size, false)) return;
    const Grid grid = cells.GetPuzzleBgObjects(pos.x, pos.y, size);
    const GRAVITY_DIR dir = BoardCells::GetGravityDirFromBgObjects(grid);
    const Ahead ahead = Next(pos, grid, size);
    const MoveInfo straight{pos, ahead.Cell, dir, ahead.IsWarp, ahead.WarpIndex, false, false};

    const Grid target = cells.GetPuzzleBgObjects(ahead.Cell.x, ahead.Cell.y, size);
    if (iscollectable && BoardCells::CanCollectFallFromBgObjects(target, dir)) {
        // A collectable that can't drop out yet waits here with an empty ret, and doesn't slide
        // aside.
        if (IsBlocked(ahead.Cell, size, excludePO, true) || (excludePO && excludePO->IsCapturedCollectable())) return;
        ret.Add(straight).collectable = true;
        return;
    }
    if (BoardCells::IsIncludeThroughFromBgObjects(target)) {
        ret.Add(straight);
        // PassThrough appends to the straight move. If the run is blocked anywhere, the whole path
        // is dropped and the side cells are tried instead.
        if (!IsBlocked(ahead.Cell, size, excludePO, true) && PassThrough(ahead.Cell, size, excludePO, ret)) return;
        ret.Clear();
    } else if (!IsBlocked(ahead.Cell, size, excludePO, false)) {
        ret.Add(straight);
        return;
    }

    // Only pieces of one cell slide, and only around something that stays. If the piece ahead is
    // moving, waiting for it keeps the column together.
    if (size != PO_SIZE::X1Y1 || startingmove || !IsStopObject(ahead.Cell)) return;
    const Vector2Int aside = IsSideways(dir) ? Vector2Int(0, 1) : Vector2Int(1, 0);
    // The side with the lower coordinate is preferred. A piece at (3, 5) that falls down tries (2,
    // 4) before (4, 4).
    for (const Vector2Int side : {ahead.Cell - aside, ahead.Cell + aside}) {
        if (IsBlocked(side, size, excludePO, false)) continue;
        const bool isTakenFromAbove =
            cells.IsThroughOverlay(side.x, side.y, PO_SIZE::X1Y1, false) && IsPieceComing(side, false, excludePO);
        // The side cell is kept for the piece due from upstream, unless the cell right above it is
        // dry. In that case the expected piece would have to come around a dead end, and this one
        // may go first.
        if (isTakenFromAbove && !IsUpstreamDry(side)) continue;
        // MayGoRound has to be the last condition, as it uses up the piece's turn. Asked earlier,
        // it would spend the turn on a slide that is then refused.
        if ((cells.GetGravityDir(side) != dir || IsWayBack(pos, side)) && !MayGoRound(excludePO)) continue;
        ret.Add({pos, side, dir, ahead.IsWarp, ahead.WarpIndex, false, false});
        return;
    }
}

// Called only for pieces larger than one cell, for which the search returns before it looks at
// side cells. So it never gets back into IsPieceComing, which would clear m_Sides in the middle of
// a walk.
bool FallSearch::CanFall(PuzzleObject* piece) {
    SearchMoveTargetOne(piece->mBoardPos, piece, piece->Data().isCollectable, piece->Data().mSize, m_Nested, false);
    return !m_Nested.IsEmpty();
}

// Returns the cell from which pieces fall into this one. Skips cells that pieces only pass.
Vector2Int FallSearch::Upstream(Vector2Int cell, const PuzzleBgObject& background) const {
    Vector2Int up = cell - StepOf(background.mGravityDir);
    if (background.IsWarpOut()) {
        const WarpInfo* warp = mPG.Layout->GetWarpInfo(background.mWarpIndex);
        if (warp && warp->warpInBgObj) up = warp->warpInBgObj->mBoardPos;
    }
    for (int32_t steps = CellLimit(); steps > 0 && IsThrough(up); --steps)
        up = up - StepOf(mPG.Cells->GetGravityDir(up));
    return up;
}

// Nothing means that the walk may go on further upstream, while DeadEnd means that no piece gets
// past this cell.
FallSearch::Source FallSearch::SourceAt(Vector2Int cell, bool spawnenable, bool useddiagnol,
                                        const PuzzleObject* excludePO) {
    const PuzzleBgObject* background = mPG.Cells->GetBgObject(cell.x, cell.y);
    if (!background) return Source::DeadEnd;
    if (background->mKind == BG_KIND::SPAWNPOINT) return spawnenable ? Source::Piece : Source::DeadEnd;
    if (background->mKind != BG_KIND::NORMAL || !mPG.Cells->IsThroughOverlay(cell.x, cell.y, PO_SIZE::X1Y1, false))
        return Source::DeadEnd;
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
    // The piece being moved counts as absent, or it would reserve the side cell against itself.
    if (!piece || piece == excludePO) return Source::Nothing;
    if (!piece->CanMove()) return Source::DeadEnd;
    if (piece->Data().mSize == PO_SIZE::X1Y1) return Source::Piece;
    // A large piece can't slide, so it counts only if it can fall by itself, and never as a source
    // reached from the side.
    return !useddiagnol && CanFall(piece) ? Source::Piece : Source::DeadEnd;
}

// True if the path from the cell to leads back to the cell from.
bool FallSearch::IsWayBack(Vector2Int from, Vector2Int to) const {
    // The limit also ends walks caught in a ring that doesn't contain from. A start with to equal
    // to from is true at once.
    int32_t steps = CellLimit();
    for (Vector2Int at = to; at != from; --steps) {
        const PuzzleBgObject* background = mPG.Cells->GetBgObject(at.x, at.y);
        if (steps == 0 || !background || (background->mKind != BG_KIND::NORMAL && !background->mIsThrough))
            return false;
        at = Next(at, mPG.Cells->GetPuzzleBgObjects(at.x, at.y, PO_SIZE::X1Y1), PO_SIZE::X1Y1).Cell;
    }
    return true;
}

// On winding boards, pieces may slide back to where they came from, or over to a path that runs the other way, to fill
// cells that nothing else can fill. Each piece may do this only once until more pieces have left the board, or some
// would move in circles forever.
bool FallSearch::MayGoRound(PuzzleObject* piece) const {
    // With a last ID of 90 and 70 pieces in the list, gone is 20. The first call stores 20 in the
    // piece and returns true, and further calls return false until the difference changes.
    const int32_t gone = mPG.Placement->LastID() - mPG.Cells->mPObjList.Count();
    return piece && std::exchange(piece->mWentRound, gone) != gone;
}

// True if a piece will fall into this cell from upstream. At a dead end, also looks at the cells beside it.
bool FallSearch::IsPieceComing(Vector2Int cell, bool useddiagnol, const PuzzleObject* excludePO) {
    // Only the outermost call clears the list. The nested calls for side cells share it, so each
    // side cell is entered once and the recursion ends.
    if (!useddiagnol) m_Sides.Clear();
    Vector2Int at = cell;
    for (int32_t steps = CellLimit(); steps > 0; --steps) {
        const PuzzleBgObject* background = mPG.Cells->GetBgObject(at.x, at.y);
        if (!background) return false;
        const Vector2Int up = Upstream(at, *background);
        // The path has come back to its start, so this ring brings no new piece.
        if (up == cell) return false;
        switch (SourceAt(up, true, useddiagnol, excludePO)) {
            case Source::Piece: return true;
            // This continues the loop over the path, not the switch. A dead end leaves the switch
            // and goes on to the side cells below.
            case Source::Nothing: at = up; continue;
            case Source::DeadEnd: break;
        }
        if (background->mGravityDir != GRAVITY_DIR::D || up == cell + Vector2Int(1, 0)) return false;
        // The neighbours of the dead end could slide down into the cell at. A spawn point there
        // doesn't count, since spawnenable is false, but one further up the neighbour's own path
        // does.
        for (const Vector2Int side : {up - Vector2Int(1, 0), up + Vector2Int(1, 0)}) {
            if (side == cell || m_Sides.Contains(side)) continue;
            m_Sides.Add(side);
            const Source source = SourceAt(side, false, true, excludePO);
            if (source == Source::Piece) return true;
            if (source == Source::Nothing && IsPieceComing(side, true, excludePO)) return true;
        }
        return false;
    }
    return false;
}

// Returns the neighbour from which pieces fall into this cell.
const PuzzleBgObject* FallSearch::Feeding(Vector2Int cell) const {
    const GRAVITY_DIR own = mPG.Cells->GetGravityDir(cell);
    // Relies on opposite directions adding up to 3 in GRAVITY_DIR. For own = 0 the order is 3, 1,
    // 2, so the cell straight upstream is preferred to those at the sides.
    const int32_t opposite = 3 - static_cast<int32_t>(own);
    for (int32_t i = 0; i < 4; ++i) {
        const auto dir = static_cast<GRAVITY_DIR>((opposite + i) % 4);
        if (dir == own) continue;
        const Vector2Int at = cell + StepOf(dir);
        const PuzzleBgObject* neighbour = mPG.Cells->GetBgObject(at.x, at.y);
        if (neighbour && neighbour->mKind == BG_KIND::NORMAL && at + StepOf(neighbour->mGravityDir) == cell)
            return neighbour;
    }
    return nullptr;
}

// Looks only at the nearest cell upstream that isn't a passing cell, whereas IsPieceComing follows
// the whole path. An empty cell there isn't dry, because pieces may still come through it.
bool FallSearch::IsUpstreamDry(Vector2Int cell) {
    const PuzzleBgObject* background = mPG.Cells->GetBgObject(cell.x, cell.y);
    if (!background) return false;
    // If no neighbour's gravity leads here, the cell above in board coordinates stands in for it.
    const auto above = [this](Vector2Int at) {
        const PuzzleBgObject* feeding = Feeding(at);
        return feeding ? feeding : mPG.Cells->GetBgObject(at.x, at.y + 1);
    };
    const WarpInfo* warp = background->IsWarpOut() ? mPG.Layout->GetWarpInfo(background->mWarpIndex) : nullptr;
    const PuzzleBgObject* up = warp && warp->warpInBgObj ? warp->warpInBgObj : above(cell);
    for (int32_t steps = CellLimit(); steps > 0 && up && up->mIsThrough; --steps) up = above(up->mBoardPos);
    if (!up) return true;
    const Vector2Int at = up->mBoardPos;
    if (at == cell || up->mKind == BG_KIND::SPAWNPOINT) return false;
    if (up->mKind != BG_KIND::NORMAL || !mPG.Cells->IsThroughOverlay(at.x, at.y, PO_SIZE::X1Y1, false)) return true;
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(at, PO_LAYER::NORMAL);
    if (!piece) return false;
    if (!piece->CanMove()) return true;
    return SizeOf(piece->Data().mSize).x > 1 && !CanFall(piece);
}

PuzzleObject* FallSearch::GetFallBlockPO(Vector2Int pos, PO_SIZE size, PuzzleObject* excludePO, int32_t checkcnt) {
    const BoardCells& cells = *mPG.Cells;
    // A piece registered as moving at pos is reported before anything further ahead.
    PuzzleObject* leaving = cells.GetMovingPObj(pos);
    if (leaving && leaving != excludePO) return leaving;
    if (!cells.IsThroughOverlay(pos.x, pos.y, size, false)) return nullptr;
    Vector2Int at = Next(pos, cells.GetPuzzleBgObjects(pos.x, pos.y, size), size).Cell;
    for (int32_t steps = CellLimit(); steps > 0 && !IsBlocked(at, size, excludePO, true); --steps) {
        const Grid grid = cells.GetPuzzleBgObjects(at.x, at.y, size);
        if (!cells.IsCanThroughBG(at, size)) return nullptr;
        // Passing cells don't use up checkcnt. With checkcnt = 1, one free cell may lie before the
        // blocker, and a second free cell ends the search with null.
        if (!BoardCells::IsIncludeThroughFromBgObjects(grid) && --checkcnt < 0) return nullptr;
        at = at + StepOf(BoardCells::GetGravityDirFromBgObjects(grid));
    }
    // Can be null here too, when the way is barred by the edge of the field or an overlay and not
    // by a piece.
    return cells.GetPuzzleObjectInSize(at.x, at.y, PO_LAYER::NORMAL, size, excludePO);
}

// Counts the cells between the start and the fall point, without passing cells. A cell directly
// before the fall point gives 0, and the one before that gives 1. A ring, a gap or another kind of
// cell gives -1.
int32_t FallSearch::GetDistToFallPoint(int32_t px, int32_t py) {
    const Vector2Int start{px, py};
    Vector2Int at = start;
    for (int32_t count = 0; count <= CellLimit(); ++count) {
        if (!mPG.Cells->GetBgObject(at.x, at.y)) return -1;
        at = Next(at, mPG.Cells->GetPuzzleBgObjects(at.x, at.y, PO_SIZE::X1Y1), PO_SIZE::X1Y1).Cell;
        for (int32_t steps = CellLimit(); steps > 0 && IsThrough(at); --steps)
            at = at + StepOf(mPG.Cells->GetGravityDir(at));
        const PuzzleBgObject* next = mPG.Cells->GetBgObject(at.x, at.y);
        if (at == start || !next) return -1;
        if (next->mKind == BG_KIND::FALLPOINT) return count;
        if (next->mKind != BG_KIND::NORMAL) return -1;
    }
    return -1;
}

bool FallSearch::checkFallPoint(Vector2Int boardPos) const {
    const PuzzleBgObject* below = mPG.Cells->GetBgObject(boardPos.x, boardPos.y - 1);
    return below && below->IsCollectable();
}

// Handles each row by itself, with duplicate points dropped. For width 2 and points at x = 2, 3
// and 5, only x = 2 qualifies, since 3 would need 4 and 5 would need 6.
List<Vector2Int> FallSearch::GetFallPoints(const List<Vector2Int>& fallPoints, PO_SIZE size) const {
    List<Vector2Int> places = List<Vector2Int>::Empty();
    List<int32_t> rows = List<int32_t>::Empty();
    for (const Vector2Int point : fallPoints)
        if (!rows.Contains(point.y)) rows.Add(point.y);
    const int32_t width = SizeOf(size).x;
    for (const int32_t y : rows) {
        List<int32_t> columns = List<int32_t>::Empty();
        for (const Vector2Int point : fallPoints)
            if (point.y == y && !columns.Contains(point.x)) columns.Add(point.x);
        columns.Sort();
        for (const int32_t x : columns) {
            bool isFree = true;
            for (int32_t i = 0; i < width; ++i) isFree = isFree && columns.Contains(x + i) && !HasUnplaceableBG(x + i);
            if (isFree) places.Add({x, y});
        }
    }
    return places;
}

// Goes upwards and leaves out the outermost rows of the area. Cells without room for pieces below
// the first placeable one or above the last don't count: no, yes, yes, no gives false, but yes,
// no, yes gives true.
bool FallSearch::HasUnplaceableBG(int32_t x) const {
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    bool wasPlacable = false, isGap = false;
    for (int32_t y = area.Min.y + 1; y < area.Max.y - 1; ++y) {
        const bool isPlacable = mPG.Cells->IsPlacableBG(x, y, PO_SIZE::X1Y1);
        if (isPlacable && isGap) return true;
        isGap = wasPlacable && !isPlacable;
        wasPlacable = wasPlacable || isPlacable;
    }
    return false;
}

/*
 * Builds the board of a stage from its parameter data and draws its background. The tiles hold
 * indices into shared exchange tables, whose rows tell by name or kind what a cell contains. Reset
 * has to come first, since it stores the data and sizes the cells. CreateBoard_Bg then reads the
 * cells of one phase, enters them into BoardCells and works out the centre and the placable area.
 * CreateBoard_Step1 makes the pieces and changes flags of these cells, so it needs them to exist.
 * The sets of background tiles are separate from the cells and serve the drawing.
 */
#include "puzzle/board/BoardLayout.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleBoardUtil.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/draw/TileMap.h"
#include "engine/files/Log.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardMarkers.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/GravityLines.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/define/Tables.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using PuzzleBoardUtil::MakePosKey;
using PuzzleBoardUtil::PosToTileMapPos;

namespace {

// The sets of background tiles use keys of tile map positions, not of board cells, so a cell has
// to be converted here before it is looked up.
int32_t KeyOf(Vector2Int cell) { return MakePosKey(PosToTileMapPos(cell).x, PosToTileMapPos(cell).y); }

// May return null, and the callers then treat the board as having no rows.
Shared<PuzzleObjectExchangeDatas> Rows() {
    return ResManager::Instance()->GetAddressableCacheAsset<PuzzleObjectExchangeDatas>(
        AddressableKeyEnum::BLTIN_PuzzleObjectExchangeData);
}

// An index outside the list, such as -1, means that there is no row and gives null.
template <class Row>
Shared<Row> RowOf(const List<Shared<Row>>& rows, int32_t index) {
    return index >= 0 && index < rows.Count() ? rows[index] : nullptr;
}

// Accepts "piece_back" and "piece_back_stage01" to "piece_back_stage05". The prefix has 17
// characters, so the last digit is at index 17, and the check of the size rules out longer names.
bool IsNormalBackground(const Text& name) {
    const std::string_view tile = name.View();
    return tile == "piece_back" ||
           (tile.size() == 18 && tile.starts_with("piece_back_stage0") && tile[17] >= '1' && tile[17] <= '5');
}

// Letters other than l, r and u, including d, mean down.
GRAVITY_DIR DirOf(char letter) {
    return letter == 'l'   ? GRAVITY_DIR::L
           : letter == 'r' ? GRAVITY_DIR::R
           : letter == 'u' ? GRAVITY_DIR::U
                           : GRAVITY_DIR::D;
}

} // namespace

// The board must not be null. The data and the size of the cells have to be set before
// DrawBackground, which loops over them. The colour shift stays 0 until CreateBoard_Step1 picks
// one.
void BoardLayout::Reset(const Shared<BoardParameterData>& board) {
    mBoardParameterData = board;
    mPG.Cells->Reset(board->mFieldRect.width, board->mFieldRect.height);
    for (WarpInfo& warp : mWarpInfoArray) warp = {};
    RandomColorCorrect = 0;
    mPG.Gravity->Reset();
    DrawBackground();
}

const WarpInfo* BoardLayout::GetWarpInfo(int32_t index) const {
    return index >= 0 && index < PUZZLE_MAX_WARPIDX ? &mWarpInfoArray[index] : nullptr;
}

// One end is enough, so a warp whose other end hasn't been entered counts too.
bool BoardLayout::HasWarps() const {
    return std::any_of(std::begin(mWarpInfoArray), std::end(mWarpInfoArray),
                       [](const WarpInfo& warp) { return warp.warpInBgObj || warp.warpOutBgObj; });
}

// Each layer of a tile has its own index into the same list of rows. Returns null if the board,
// the table, the tile or the row doesn't exist, so callers need just one check.
Shared<BoardLayout::Exchange> BoardLayout::GetExchangeData(Vector2Int cell, PO_PLACABLE_KIND placableKind) const {
    const Shared<PuzzleObjectExchangeDatas> rows = Rows();
    const auto tile = mBoardParameterData ? mBoardParameterData->GetTileObject(cell.x, cell.y, false) : nullptr;
    if (!rows || !tile) return nullptr;
    switch (placableKind) {
        case PO_PLACABLE_KIND::NORMAL: return RowOf(rows->mDatas, tile->mObjectTileExchangeIndex);
        case PO_PLACABLE_KIND::OVERLAY: return RowOf(rows->mDatas, tile->mOverlayExchangeIndex);
        case PO_PLACABLE_KIND::WARP: return RowOf(rows->mDatas, tile->mWarpExchangeIndex);
        case PO_PLACABLE_KIND::GRAVITY: return RowOf(rows->mDatas, tile->mGravityExchangeIndex);
        case PO_PLACABLE_KIND::UNDERLAY: return RowOf(rows->mDatas, tile->mUnderlayExchangeIndex);
        case PO_PLACABLE_KIND::UNDERLAY2: return RowOf(rows->mDatas, tile->mUnderlay2ExchangeIndex);
        case PO_PLACABLE_KIND::OVERLAY2: return RowOf(rows->mDatas, tile->mOverlay2ExchangeIndex);
        case PO_PLACABLE_KIND::SPECIAL: return RowOf(rows->mDatas, tile->mSpecialExchangeIndex);
        default: return nullptr;
    }
}

// Reads the warp tile of a cell: "piece_wi3" is the entrance of warp 3, "piece_wo3" its exit.
void BoardLayout::ReadWarp(Vector2Int cell, PuzzleBgObject& background) const {
    const auto row = GetExchangeData(cell, PO_PLACABLE_KIND::WARP);
    if (!row) return;
    const std::string_view name = row->TileName.View();
    const bool isIn = name.find("piece_wi") != name.npos;
    if (!isIn && name.find("piece_wo") == name.npos) return;
    // Takes the digits at the end of the name, so "piece_wi12" gives 12. A name without digits, or
    // with more than three, means warp 0; the limit also keeps std::stoi from overflowing.
    const std::string digits(name.substr(name.find_last_not_of("0123456789") + 1));
    const int32_t index = digits.empty() || digits.size() > 3 ? 0 : std::stoi(digits);
    // The cell then stays without a warp. The number must not be stored, because Enter uses it as
    // an index into mWarpInfoArray without checking it.
    if (index >= PUZZLE_MAX_WARPIDX) {
        Log::Error("The board has a warp with the number " + std::to_string(index) + ", which is left out");
        return;
    }
    background.mWarpKind = isIn ? WARP_KIND::IN : WARP_KIND::OUT;
    background.mWarpIndex = index;
}

// Returns null for cells outside the board.
std::unique_ptr<PuzzleBgObject> BoardLayout::ReadCell(Vector2Int cell, bool& isSideways) const {
    // The gravity tile decides first, since it can make the cell a generator or a fall point.
    // Otherwise the background tile tells whether pieces can lie here. isSideways is shared by the
    // cells of a phase: it is set here but not cleared.
    auto background = std::make_unique<PuzzleBgObject>();
    background->mBoardPos = cell;
    background->mIsGravityEffect = false;
    const auto parameter = mBoardParameterData->GetTileParamter(PosToTileMapPos(cell));
    const auto row = GetExchangeData(cell, PO_PLACABLE_KIND::GRAVITY);
    if (row) {
        const std::string_view name = row->TileName.View();
        const int32_t group = PuzzleUtil::GetSpawnPointGroupId(row->TileName);
        // In a name with a group id, the direction letter is the fourth character from the end;
        // without one, it is the last character. An empty name means down.
        const char letter = group ? name[name.size() - 4] : name.empty() ? 'd' : name.back();
        if (name.starts_with("gravity_cursor_")) {
            background->mGravityDir = DirOf(letter);
            background->mIsGravityEffect = true;
            // Despite the name, a cursor that points up counts as well, since only down is left
            // out.
            isSideways = isSideways || letter != 'd';
        } else if (name.starts_with("generater_piece_")) {
            background->mKind = BG_KIND::SPAWNPOINT;
            background->mGravityDir = DirOf(letter);
            background->mGeneratorGroupId = group;
            background->mIsBannedSpawnFall = name.find("nofall") != name.npos;
        } else if (name.starts_with("fall_piece_")) {
            background->mKind = BG_KIND::FALLPOINT;
            background->mGravityDir = DirOf(letter);
        }
    }
    ReadWarp(cell, *background);
    // Generators and fall points keep their kind, even if a normal background is drawn behind
    // them.
    if (background->mKind == BG_KIND::NONE) {
        const Shared<PuzzleObjectExchangeDatas> rows = Rows();
        const auto tile = mBoardParameterData->GetTileBgObject(cell.x, cell.y, false);
        const auto normal = rows && tile ? RowOf(rows->mBgDatas, tile->mBgTileExchangeIndex) : nullptr;
        background->mIsPlacable = normal && IsNormalBackground(normal->TileName);
        if (background->mIsPlacable) background->mKind = BG_KIND::NORMAL;
    }
    // Needs the final value of mIsPlacable, so it has to come after the background was read. It
    // marks cells that have a gravity cursor but no normal ground.
    background->mIsThrough = background->mIsGravityEffect && !background->mIsPlacable;
    // The ban can come from the generator's name or from the tile's parameter; either is enough.
    background->mIsBannedSpawnFall = background->mIsBannedSpawnFall || (parameter && parameter->bannedSpawnFall);
    // A gravity tile or a parameter keeps a cell even if its kind is NONE. A warp tile alone
    // doesn't.
    return background->mKind != BG_KIND::NONE || row || parameter ? std::move(background) : nullptr;
}

// Hands the cell over to BoardCells, which owns it from then on. The spawn points, the fall points
// and the warps hold plain pointers to it.
void BoardLayout::Enter(std::unique_ptr<PuzzleBgObject> background) {
    BoardCells& cells = *mPG.Cells;
    const Vector2Int at = background->mBoardPos;
    if (PuzzleBgObject* old = cells.GetBgObject(at.x, at.y)) { // a later phase replaces the cell
        // These pointers have to go before SetBgObject replaces the old cell, or they would point
        // to an object that no longer exists.
        cells.mSpawnPoints.Remove(old);
        cells.mFallPoints.Remove(old);
        for (WarpInfo& warp : mWarpInfoArray) {
            if (warp.warpInBgObj == old) warp.warpInBgObj = nullptr;
            if (warp.warpOutBgObj == old) warp.warpOutBgObj = nullptr;
        }
    }
    if (background->mKind == BG_KIND::SPAWNPOINT) cells.mSpawnPoints.Add(background.get());
    if (background->mKind == BG_KIND::FALLPOINT) cells.mFallPoints.Add(background.get());
    // Taken for cells without a warp too, so mWarpIndex has to be a valid index in either case.
    WarpInfo& warp = mWarpInfoArray[background->mWarpIndex];
    if (background->IsWarpIn()) warp.warpInBgObj = background.get();
    if (background->IsWarpOut()) warp.warpOutBgObj = background.get();
    // Comes last, since the move leaves background empty while the lines above still need it. The
    // position was copied for the same reason.
    cells.SetBgObject(at.x, at.y, std::move(background));
}

// The smallest and the largest coordinate of some cells, and whether the board is closed at these ends.
struct BoardLayout::Extent {
    // The values start reversed, so that the first coordinate sets both. Min > Max therefore means
    // that nothing was added.
    int32_t Min = INT32_MAX, Max = INT32_MIN;
    bool IsMinClosed = false, IsMaxClosed = false;

    // A cell beyond the old end decides alone whether that end is closed, while one at the same
    // coordinate can close it but not open it. If Min is 3 and closed, another open cell at 3
    // changes nothing, but an open one at 2 makes the end open. The flags are set before Min and
    // Max, because they compare with the old values.
    void Add(int32_t at, bool closesMin, bool closesMax) {
        if (at <= Min) IsMinClosed = closesMin || (at == Min && IsMinClosed);
        if (at >= Max) IsMaxClosed = closesMax || (at == Max && IsMaxClosed);
        Min = std::min(Min, at);
        Max = std::max(Max, at);
    }
    // Leaves the closed flags as they are, so they may belong to an older end afterwards.
    // CreateBoard_Bg uses Center only if the bounds weren't widened this way.
    void Widen(int32_t at) {
        Min = std::min(Min, at);
        Max = std::max(Max, at);
    }
    // Returns the centre, including the frame at open ends.
    float Center() const {
        // An open end counts one more cell for the frame, but not below 0. Cells 2 to 8 with both
        // ends open give (1 + 9) / 2 = 5; with a closed lower end they give (2 + 9) / 2 = 5.5.
        // Must not be called while the extent is empty.
        const int32_t from = IsMinClosed ? Min : std::max(Min - 1, 0), to = IsMaxClosed ? Max : Max + 1;
        return static_cast<float>(from + to) / 2;
    }
};

// Works in two passes: the first finds the rectangle of the phase from the area tiles, the second
// reads the cells in it. If no area tile has this number, the whole board is read and isPhaseStage
// stays false.
BoardCells::BoardPhaseData BoardLayout::CreateBoard_Bg(int32_t stageNo) {
    const BoardCells& cells = *mPG.Cells;
    Extent areaX, areaY;
    const auto isOfPhase = [&](int32_t x, int32_t y) {
        const auto area = mBoardParameterData->GetBoardAreaTileParamter(x, y, true);
        return area && area->paramId == stageNo;
    };
    for (int32_t x = 0; x < cells.FieldArraySizeX; ++x)
        for (int32_t y = 0; y < cells.FieldArraySizeY; ++y)
            if (isOfPhase(x, y)) {
                areaX.Widen(x);
                areaY.Widen(y);
            }
    BoardCells::BoardPhaseData phase;
    phase.isPhaseStage = areaX.Min <= areaX.Max;
    Vector2Int from, to{cells.FieldArraySizeX - 1, cells.FieldArraySizeY - 1};
    // Without a phase, this is the size of the board and so one past the last cell: 9 columns give
    // 9, though the loop ends at 8. With a phase, it is the last cell itself, so columns 3 to 6
    // give 6.
    phase.maxPos = {static_cast<float>(cells.FieldArraySizeX), static_cast<float>(cells.FieldArraySizeY)};
    if (phase.isPhaseStage) {
        from = {areaX.Min, areaY.Min};
        to = {areaX.Max, areaY.Max};
        phase.minPos = Vector2(from);
        phase.maxPos = Vector2(to);
    }

    bool isSideways = false, isAreaSeen = false, isTopWarp = false;
    Extent boundsX, boundsY, placableX, placableY;
    for (int32_t x = from.x; x <= to.x; ++x)
        for (int32_t y = from.y; y <= to.y; ++y) {
            std::unique_ptr<PuzzleBgObject> cell = ReadCell({x, y}, isSideways);
            if (!cell) {
                // An empty cell inside the phase's area still belongs to its bounds. It also
                // changes how the centre is found below.
                if (!isOfPhase(x, y)) continue;
                boundsX.Widen(x);
                boundsY.Widen(y);
                isAreaSeen = true;
                continue;
            }
            // At generators and fall points, the board has no frame.
            const GRAVITY_DIR dir = cell->mGravityDir;
            const bool isSpawn = cell->mKind == BG_KIND::SPAWNPOINT, isFall = cell->mKind == BG_KIND::FALLPOINT;
            // The first direction is for generators and the second for fall points. A generator
            // that sends pieces to the right and a fall point that faces left both close the left
            // end.
            const auto closes = [&](GRAVITY_DIR in, GRAVITY_DIR out) {
                return (isSpawn && dir == in) || (isFall && dir == out);
            };
            boundsX.Add(x, closes(GRAVITY_DIR::R, GRAVITY_DIR::L), closes(GRAVITY_DIR::L, GRAVITY_DIR::R));
            // Tells whether the topmost row so far has a warp exit. It must run before
            // boundsY.Add, which raises Max and would hide that a new row has begun.
            if (y >= boundsY.Max) isTopWarp = cell->IsWarpOut() || (y == boundsY.Max && isTopWarp);
            boundsY.Add(y, closes(GRAVITY_DIR::U, GRAVITY_DIR::D), closes(GRAVITY_DIR::D, GRAVITY_DIR::U));
            if (cell->mIsPlacable) {
                placableX.Widen(x);
                placableY.Widen(y);
            }
            // Moves the cell away, so it has to be the last use of it.
            Enter(std::move(cell));
        }
    // Waits until the cells of the phase have been entered, and is skipped if their cursors all
    // point down.
    if (isSideways) mPG.Gravity->CreateGravityLine();
    // A warp exit in the top row makes that end count as open again, even if a generator there had
    // closed it.
    if (isTopWarp) boundsY.IsMaxClosed = false;
    // With empty cells in the area, the centre is the plain middle of the bounds, without room for
    // a frame. If no cell was found at all, the centre keeps its default.
    if (isAreaSeen)
        phase.bi_center = {static_cast<float>(boundsX.Min + boundsX.Max) / 2,
                           static_cast<float>(boundsY.Min + boundsY.Max) / 2};
    else if (boundsX.Min <= boundsX.Max) phase.bi_center = {boundsX.Center(), boundsY.Center()};
    // The size is the distance between the first and the last cell, not their number: columns 2 to
    // 7 give a width of 5.
    if (placableX.Min <= placableX.Max)
        phase.bi_plcableIdxArea = {placableX.Min, placableY.Min, placableX.Max - placableX.Min,
                                   placableY.Max - placableY.Min};
    return phase;
}

void BoardLayout::CreateBoard_Step1() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    // Picked once before the first piece is made, so that the whole board is shifted by the same
    // number.
    if (stage && stage->IsRandomColorChange) RandomColorCorrect = PuzzleUtil::Random(0, std::max(stage->Colornum, 1));
    static constexpr struct {
        PO_PLACABLE_KIND Tile;
        PO_LAYER Layer;
    } Layers[] = {{PO_PLACABLE_KIND::NORMAL, PO_LAYER::NORMAL},       {PO_PLACABLE_KIND::OVERLAY, PO_LAYER::OVERLAY},
                  {PO_PLACABLE_KIND::OVERLAY2, PO_LAYER::OVERLAY2},   {PO_PLACABLE_KIND::UNDERLAY, PO_LAYER::UNDERLAY},
                  {PO_PLACABLE_KIND::UNDERLAY2, PO_LAYER::UNDERLAY2}, {PO_PLACABLE_KIND::SPECIAL, PO_LAYER::SPECIAL}};
    // A row is used only if its own placable kind fits the layer whose index led to it; other rows
    // are skipped. The pieces are counted once after the loop, when they have all been made.
    for (int32_t x = 0; x < mPG.Cells->FieldArraySizeX; ++x)
        for (int32_t y = 0; y < mPG.Cells->FieldArraySizeY; ++y)
            for (const auto& layer : Layers)
                if (const auto row = GetExchangeData({x, y}, layer.Tile); row && row->PlacableKind == layer.Tile)
                    ExchangeBoardInfoProcess(*row, {x, y}, layer.Layer);
    mPG.Counts->CheckPONum();
}

// Turns one row into a piece, a flag of the cell or nothing. The cell may have no background
// object, so the flags are changed only if there is one.
void BoardLayout::ExchangeBoardInfoProcess(const Exchange& row, Vector2Int cell, PO_LAYER layer) {
    using Kind = Exchange::EXCHANGE_KIND;
    PuzzleBgObject* background = mPG.Cells->GetBgObject(cell.x, cell.y);
    const auto make = [&](PO_KIND kind, bool hasMaterial = false) {
        return mPG.Placement->CreatePuzzleObject(kind, row.Form, cell, layer, 0, hasMaterial);
    };
    switch (row.ExchangeKind) {
        // Only these rows go through the stage's change of colours. The kinds with a random colour
        // get theirs from the spawn ratios instead.
        case Kind::NORMAL: {
            const PuzzleObject* piece = make(ChangePieceColor(row.Kind));
            if (background && (piece->GetKind() == PO_KIND::DANDELION || piece->IsBubbleMaker))
                background->mCanMakePO = false;
            return;
        }
        case Kind::KEEPOUT:
            // Places no piece. In the normal layer it stops the initial fill of the cell; in the
            // other layers it clears mCanMakePO.
            if (background) (layer == PO_LAYER::NORMAL ? background->mIsInitialFill : background->mCanMakePO) = false;
            return;
        case Kind::RANDOM_COLOR_STONE1: make(ColorStone(mPG.Ratios->GetRandomPOKind(), 1)); return;
        case Kind::RANDOM_COLOR_STONE2: make(ColorStone(mPG.Ratios->GetRandomPOKind(), 2)); return;
        case Kind::RANDOM_COLOR_STONE3: make(ColorStone(mPG.Ratios->GetRandomPOKind(), 3)); return;
        case Kind::RANDOM_COLOR_STONE4: make(ColorStone(mPG.Ratios->GetRandomPOKind(), 4)); return;
        case Kind::RANDOM_COLOR_JAMCOOKIE: make(ColorJamCookie(mPG.Ratios->GetRandomPOKind(), 1)); return;
        // The lantern and the music box are made like other pieces and then put into their special
        // starting state.
        case Kind::LANTERN_EXTINGUISH: make(row.Kind)->mHp = 1; return;
        case Kind::MUSICBOX_CLOSE: make(row.Kind)->mFunctionEnable = false; return;
        case Kind::TUTORIAL_BLINDFOLD: mPG.Gadgets->PlaceLessonBlindfold(cell); return;
        case Kind::SNOW_BALL:
        case Kind::BUBBLE: return;
        default: break;
    }
    const auto number = static_cast<int32_t>(row.ExchangeKind);
    // Rows with these numbers, both ends included, place nothing. The test has to come before the
    // general case below, which would make a piece of them.
    if (number >= 547 && number <= 554) return;
    // Depends on the order of the enum: kinds from this one upwards are made with material,
    // including new ones added after it.
    make(row.Kind, number >= static_cast<int32_t>(Kind::ISLAND_MATERIAL_0500));
}

// Returns the kind after the stage's random change of colours. All colours are shifted by the same number, so that the
// pattern stays the same.
PO_KIND BoardLayout::ChangePieceColor(PO_KIND kind) const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage || !stage->IsRandomColorChange) return kind;
    // Within each range the colours must have the same order, since a colour is handled as its
    // distance from the first kind.
    for (const auto [first, last] : {std::pair{PO_KIND::COLOR_W, PO_KIND::COLOR_GRAY},
                                     {PO_KIND::HORN_W, PO_KIND::HORN_GRAY},
                                     {PO_KIND::FLAG_W, PO_KIND::FLAG_P}}) {
        if (kind < first || kind > last) continue;
        const int32_t base = static_cast<int32_t>(first), color = static_cast<int32_t>(kind) - base;
        const List<PO_KIND>& colors = stage->ColorSpecifiedList;
        // With a list, the shift moves through its entries: for the colours 0, 2 and 3 and a shift
        // of 2, colour 2 at index 1 becomes entry (1 + 2) % 3 = 0, so colour 0. Without a list, 5
        // colours and the same shift turn 4 into 6 % 5 = 1.
        const int32_t index = stage->IsColorSpecified ? colors.IndexOf(static_cast<PO_KIND>(color)) : 0;
        // A colour that isn't in the list keeps its kind. An empty list ends here too, before the
        // division by its count.
        if (index < 0) return kind;
        const int32_t turned = stage->IsColorSpecified
                                   ? static_cast<int32_t>(colors[(index + RandomColorCorrect) % colors.Count()])
                                   : (color + RandomColorCorrect) % std::max(stage->Colornum, 1);
        const auto changed = static_cast<PO_KIND>(base + turned);
        return changed > last ? kind : changed; // grey flags don't exist
    }
    return kind;
}

// Takes a position in the tile map, not a board cell. A null picture removes the tile. Without a
// tile map nothing is drawn, though the sets of tiles are still kept up to date.
void BoardLayout::SetTile(Vector2Int tile, const Shared<Tile>& picture) {
    if (mBgTileMap) mBgTileMap->SetTile({tile.x, tile.y, 0}, picture);
}

// Fills two sets from the data: the original tiles, which stay as loaded, and the current ones,
// which SetBgTile may change later. The frame comes last, because it depends on the complete set.
void BoardLayout::DrawBackground() {
    mOriginalNormalBgTiles.Clear();
    mNormalBgTiles.Clear();
    mEdgeBgTiles.Clear();
    if (mBgTileMap) mBgTileMap->Clear();
    const Shared<PuzzleObjectExchangeDatas> rows = Rows();
    if (!rows) return;
    for (int32_t x = 0; x < mPG.Cells->FieldArraySizeX; ++x)
        for (int32_t y = 0; y < mPG.Cells->FieldArraySizeY; ++y) {
            const auto tile = mBoardParameterData->GetTileBgObject(x, y, false);
            const auto row = tile ? RowOf(rows->mBgDatas, tile->mBgTileExchangeIndex) : nullptr;
            if (!row || !IsNormalBackground(row->TileName)) continue;
            mOriginalNormalBgTiles.Add(KeyOf({x, y}));
            SetBgTile({x, y}, true);
        }
    DrawFrame();
}

// Still true for a tile that SetBgTile has removed since the board was loaded.
bool BoardLayout::IsOriginalTile(Vector2Int cell) const { return mOriginalNormalBgTiles.Contains(KeyOf(cell)); }

// Changes one tile but not the frame around it, so DrawFrame has to be called after the last
// change.
void BoardLayout::SetBgTile(Vector2Int cell, bool isNormal) {
    const int32_t key = KeyOf(cell);
    if (isNormal) mNormalBgTiles.Add(key);
    else mNormalBgTiles.Remove(key);
    // The picture of the frame is replaced here. If the key stayed in the set, the next DrawFrame
    // would wipe the new tile as part of the old frame.
    mEdgeBgTiles.Remove(key);
    const Shared<PuzzleObjectExchangeDatas> rows = mBgTileMap ? Rows() : nullptr;
    SetTile(PosToTileMapPos(cell), isNormal && rows ? rows->mBgNormalTile : nullptr);
}

// Draws the frame in all cells that surround the board.
void BoardLayout::DrawFrame() {
    // Removes the old frame first, since cells that belonged to it may no longer touch the board.
    for (const int32_t key : mEdgeBgTiles) SetTile(PuzzleBoardUtil::ExtractionPosFromPosKey(key), nullptr);
    mEdgeBgTiles.Clear();
    const Shared<PuzzleObjectExchangeDatas> rows = mBgTileMap ? Rows() : nullptr;
    if (!rows) return;
    for (const int32_t key : mNormalBgTiles) {
        const Vector2Int tile = PuzzleBoardUtil::ExtractionPosFromPosKey(key);
        for (int32_t dx = -1; dx <= 1; ++dx)
            for (int32_t dy = -1; dy <= 1; ++dy) {
                const Vector2Int beside = tile + Vector2Int(dx, dy);
                const int32_t edge = MakePosKey(beside.x, beside.y);
                // Neighbours on the diagonal count too, so the frame has corners: a single tile
                // gets eight frame tiles. Add returns true only for a new key, so a cell that
                // borders several tiles is drawn once.
                if (!mNormalBgTiles.Contains(edge) && mEdgeBgTiles.Add(edge)) SetTile(beside, rows->mBgEdgeTile);
            }
    }
}

void BoardLayout::ShowMarkers(Vector2Int cell, bool isShown) { mPG.Markers->Show(cell, isShown); }

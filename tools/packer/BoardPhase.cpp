/*
 * Turns one text drawing of a puzzle board into tile indexes per cell and writes them into the
 * board's parameters. The constructor does all the reading, in passes that build on each other:
 * signs give background and gravity, then come pieces and warps, arrow tiles, drawn edges and last
 * the default generators. The passes share m_Cells, and tiles get into it through Put, which
 * allows one tile per layer and cell. Write then copies the box from m_From to m_To, with a rim of
 * one cell around it.
 */
#include "BoardPhase.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleBoardUtil.h"

#include <algorithm>

using namespace Define::Puzzle;
using PuzzleBoardUtil::MakePosKey;

namespace {

using TileObject = BoardParameterData::TileObject;

// The predefined letters. The arrows are in the order of GRAVITY_DIR.
constexpr std::string_view Arrows = "v<>^", ArrowLetters = "dlru", EdgeSigns = "0123456789_",
                           CellSigns = " .#:", WarpSigns = "123456789";
// The y axis points up, so the step for "v" is {0, -1}. The order has to match Arrows and
// ArrowLetters, because one direction number serves as the index into all three.
constexpr Vector2Int Steps[] = {{0, -1}, {-1, 0}, {1, 0}, {0, 1}};

Vector2Int StepOf(GRAVITY_DIR dir) { return Steps[static_cast<int32_t>(dir)]; }

bool Has(std::string_view signs, char sign) { return signs.find(sign) != signs.npos; }

Text Towards(const char* tile, GRAVITY_DIR dir) { return std::string(tile) + ArrowLetters[static_cast<size_t>(dir)]; }

// Returns a reference, so that Put can check the slot and fill it. BOARDAREA leaves the switch and
// gets the last return.
int16_t& IndexOn(TileObject& cell, PO_PLACABLE_KIND layer) {
    switch (layer) {
        case PO_PLACABLE_KIND::NORMAL: return cell.mObjectTileExchangeIndex;
        case PO_PLACABLE_KIND::OVERLAY: return cell.mOverlayExchangeIndex;
        case PO_PLACABLE_KIND::WARP: return cell.mWarpExchangeIndex;
        case PO_PLACABLE_KIND::GRAVITY: return cell.mGravityExchangeIndex;
        case PO_PLACABLE_KIND::UNDERLAY: return cell.mUnderlayExchangeIndex;
        case PO_PLACABLE_KIND::UNDERLAY2: return cell.mUnderlay2ExchangeIndex;
        case PO_PLACABLE_KIND::OVERLAY2: return cell.mOverlay2ExchangeIndex;
        case PO_PLACABLE_KIND::SPECIAL: return cell.mSpecialExchangeIndex;
        case PO_PLACABLE_KIND::BOARDAREA: break;
    }
    return cell.mBoardAreaExchangeIndex;
}

} // namespace

// The order of the passes matters. The gravity from all panels must be known before AddWarp and
// AddEdge follow it, and warps must be placed before AddGenerator, which skips their exits.
BoardPhase::BoardPhase(const BoardDrawing& board, const BoardDrawing::Phase& drawing, const BoardTiles& tiles)
    : m_Board(board),
      m_Drawing(drawing),
      m_Tiles(tiles),
      m_Size(drawing.Width(), drawing.Height()),
      m_From(m_Size),
      m_To(-1, -1),
      m_Cells(List<Cell>::OfSize(static_cast<size_t>((m_Size.x + 2) * (m_Size.y + 2)))) {
    const auto forEach = [&](auto&& visit) {
        for (int32_t x = 0; x < m_Size.x; ++x)
            for (int32_t y = 0; y < m_Size.y; ++y) visit(Vector2Int(x, y));
    };
    for (int panel = 0; panel < drawing.Panels.Count(); ++panel)
        forEach([&](Vector2Int cell) { ReadSign(cell, drawing.At(panel, cell), panel == 0); });
    // Finds the smallest box around the board cells and gaps. m_From starts at the size and m_To
    // at -1, so the first cell found replaces both, and an m_To.x still below zero means that
    // there was none.
    forEach([&](Vector2Int cell) {
        if (!IsOnBoard(cell) && !At(cell).IsGap) return;
        m_From = {std::min(m_From.x, cell.x), std::min(m_From.y, cell.y)};
        m_To = {std::max(m_To.x, cell.x), std::max(m_To.y, cell.y)};
    });
    if (m_To.x < 0) board.Refuse("a drawing has no cells");
    for (int panel = 0; panel < drawing.Panels.Count(); ++panel) ReadPieces(panel);
    forEach([&](Vector2Int cell) {
        const Cell& each = At(cell);
        // A gap gets an arrow tile even if no arrow is drawn on it; its gravity is then the
        // default, down.
        if (each.IsGap || each.HasArrow) Put(cell, FindTile(Towards("gravity_cursor_", each.Gravity)));
    });
    forEach([&](Vector2Int cell) { AddEdge(cell, drawing.At(0, cell)); });
    forEach([&](Vector2Int cell) { AddGenerator(cell); });
}

bool BoardPhase::IsOnBoard(Vector2Int cell) const {
    return cell.x >= 0 && cell.y >= 0 && cell.x < m_Size.x && cell.y < m_Size.y &&
           At(cell).Background == BG_KIND::NORMAL;
}

// A letter that the board names itself is no arrow, even if it is "v". Arrows count on every
// panel, and a later one replaces the gravity from an earlier one, but only the first panel
// decides which cells belong to the board.
void BoardPhase::ReadSign(Vector2Int at, char sign, bool isFirstPanel) {
    Cell& cell = At(at);
    const List<Text>* names = m_Board.NamesOf(sign);
    const size_t arrow = names ? Arrows.npos : Arrows.find(sign);
    if (arrow != Arrows.npos) {
        cell.Gravity = static_cast<Dir>(arrow);
        cell.HasArrow = true;
    }
    if (!isFirstPanel) return;
    cell.IsGap = sign == ':';
    // A letter for a generator or exit makes no board cell; Put gives that cell its background
    // later. Only the letter's first tile is asked.
    const bool isPiece = names && FindTile(names->First()).Edge == BG_KIND::NONE;
    if (sign == '.' || arrow != Arrows.npos || isPiece) cell.Background = BG_KIND::NORMAL;
}

// Handles each letter once per panel, because PlaceWhole and AddWarp look through the whole panel
// themselves. A digit from 1 to 9 is a generator on the first panel, which is left to AddEdge, and
// a warp on later ones.
void BoardPhase::ReadPieces(int panel) {
    Set<char> read;
    for (int32_t x = 0; x < m_Size.x; ++x)
        for (int32_t y = 0; y < m_Size.y; ++y) {
            const char letter = m_Drawing.At(panel, {x, y});
            if (!read.Add(letter)) continue;
            if (const List<Text>* names = m_Board.NamesOf(letter)) {
                for (const Text& name : *names) PlaceWhole(panel, letter, FindTile(name));
                continue;
            }
            if (panel > 0 && Has(WarpSigns, letter)) AddWarp(panel, letter);
            else if (!Has(Arrows, letter) && !Has(CellSigns, letter) && !(panel == 0 && Has(EdgeSigns, letter)))
                m_Board.Refuse(std::string("what is ") + letter + "?");
        }
}

// Places a piece that may cover several cells. All of them have its letter, and the piece belongs to the lower left
// one.
void BoardPhase::PlaceWhole(int panel, char letter, const BoardTiles::Tile& tile) {
    // The rows are read from the bottom, so the first free cell of a block is its lower left one.
    // For a 2 x 2 tile found at (3, 1), the inner loops take (3, 1), (3, 2), (4, 1) and (4, 2),
    // and the scan then passes over them.
    Set<Vector2Int> taken;
    for (int32_t y = 0; y < m_Size.y; ++y)
        for (int32_t x = 0; x < m_Size.x; ++x) {
            if (m_Drawing.At(panel, {x, y}) != letter || taken.Contains({x, y})) continue;
            Put({x, y}, tile);
            for (int32_t i = x; i < x + tile.Size.x; ++i)
                for (int32_t j = y; j < y + tile.Size.y; ++j)
                    if (m_Drawing.At(panel, {i, j}) != letter || !taken.Add({i, j}))
                        m_Board.Refuse(std::string("each ") + letter + " takes " + std::to_string(tile.Size.x) + " x " +
                                       std::to_string(tile.Size.y) + " cells");
        }
}

// Adds the two ends of a warp. The exit is the end after which the board ends.
void BoardPhase::AddWarp(int panel, char number) {
    List<Vector2Int> ends;
    // Starts at the top row, so ends[0] is the upper end, or the left one if both lie in the same
    // row.
    for (int32_t y = m_Size.y - 1; y >= 0; --y)
        for (int32_t x = 0; x < m_Size.x; ++x)
            if (m_Drawing.At(panel, {x, y}) == number) ends.Add({x, y});
    if (ends.Count() != 2) m_Board.Refuse(std::string("the warp ") + number + " needs two ends");
    const auto leadsOut = [&](Vector2Int cell) { return !IsOnBoard(cell + StepOf(At(cell).Gravity)); };
    // The end whose gravity leads off the board gets piece_wi, the other one piece_wo. If both or
    // neither lead off, ends[0] gets piece_wi. The bool serves as the index 0 or 1.
    const bool isTurned = !leadsOut(ends[0]) && leadsOut(ends[1]);
    Put(ends[isTurned], FindTile(std::string("piece_wi") + number));
    Put(ends[!isTurned], FindTile(std::string("piece_wo") + number));
}

// Tries each direction until one fits: an exit needs a neighbour whose gravity leads into it, a
// generator one whose gravity leads away from it. A "3" at (2, 5) above a cell with gravity down
// becomes generater_piece_d_03.
void BoardPhase::AddEdge(Vector2Int at, char sign) {
    if (!Has(EdgeSigns, sign) || m_Board.NamesOf(sign)) return;
    for (int32_t i = 0; i < static_cast<int32_t>(GRAVITY_DIR::NUM); ++i) {
        const auto dir = static_cast<Dir>(i);
        const Vector2Int cell = sign == '_' ? at - StepOf(dir) : at + StepOf(dir);
        if (!IsOnBoard(cell) || At(cell).Gravity != dir) continue;
        if (sign == '_') Put(at, FindTile(Towards("fall_piece_", dir)));
        else if (sign == '0') Put(at, FindTile(Towards("generater_piece_nofall_", dir)));
        else Put(at, FindTile(Towards("generater_piece_", dir) + "_0" + std::string(1, sign)));
        return;
    }
    m_Board.Refuse(std::string("no cell leads from or to a ") + sign);
}

// New pieces come from the cell against the gravity: for (2, 4) with gravity down that is (2, 5),
// which may lie on the rim. Any sign other than a blank there on the first panel prevents the
// default generator.
void BoardPhase::AddGenerator(Vector2Int cell) {
    if (!IsOnBoard(cell) || At(cell).IsWarpExit) return;
    const Vector2Int from = cell - StepOf(At(cell).Gravity);
    if (m_Drawing.At(0, from) != ' ') return;
    // This happens, for example, if (1, 0) flows left and (3, 0) flows right, as both would get
    // their pieces from (2, 0).
    if (At(from).Tiles.mGravityExchangeIndex >= 0)
        m_Board.Refuse("new pieces for two cells would come out of the one between them: part them by two");
    Put(from, FindTile(Towards("generater_piece_", At(cell).Gravity)));
}

const BoardTiles::Tile& BoardPhase::FindTile(const Text& name) const {
    const BoardTiles::Tile* tile = m_Tiles.Find(name);
    // Relies on Refuse not returning, because tile is null here and is dereferenced next.
    if (!tile) m_Board.Refuse("there is no tile " + name.Str());
    return *tile;
}

void BoardPhase::Put(Vector2Int at, const BoardTiles::Tile& tile) {
    Cell& cell = At(at);
    int16_t& index = IndexOn(cell.Tiles, tile.Layer);
    // A negative index means that the layer is still free in this cell.
    if (index >= 0) m_Board.Refuse("two tiles of one layer lie in the same cell");
    index = tile.Index;
    cell.IsWarpExit = cell.IsWarpExit || tile.IsWarpExit;
    if (tile.Edge != BG_KIND::NONE) cell.Background = tile.Edge;
    if (tile.Piece != PO_KIND::NONE) m_Pieces.Add(tile.Piece);
}

void BoardPhase::Write(BoardParameterData& board, Vector2Int corner, int32_t number, bool isOnlyOne) const {
    for (const PO_KIND piece : m_Pieces) board.mAppearancePOKinds.Add(piece);
    for (int32_t x = 0; x < Size().x; ++x)
        for (int32_t y = 0; y < Size().y; ++y) {
            const Vector2Int at = corner + Vector2Int(x, y);
            // Here x and y count from the rim, so 0 is one cell before m_From. Board cells from
            // (0, 0) to (8, 8) give a size of 11 x 11, and columns -1 to 9 are read.
            const Cell& cell = At(m_From + Vector2Int(x - 1, y - 1));
            const auto tiles = New<TileObject>(cell.Tiles);
            // Compares before the position key is set, because the key could make an empty cell
            // look filled.
            if (!EqualFields(*tiles, TileObject())) board.mTileObjects.Add(tiles);
            tiles->mPosKey = MakePosKey(at.x, at.y);
            if (cell.Background == BG_KIND::NORMAL) {
                const auto background = board.mTileBgObjects.Add(New<BoardParameterData::TileBgObject>());
                background->mPosKey = tiles->mPosKey;
                background->mBgTileExchangeIndex = 0; // "piece_back"
                background->mStageNo = number;
            }
            if (cell.Background != BG_KIND::NONE) board.mAppearanceBGKinds.Add(cell.Background);
            board.mWarpExist = board.mWarpExist || cell.Tiles.mWarpExchangeIndex >= 0;
            board.mGrvEffectExist = board.mGrvEffectExist || cell.HasArrow;
            // With several phases, every cell of the rectangle gets an area entry with the phase's
            // number, even a blank one.
            if (isOnlyOne) continue;
            const auto area = board.mBoardAreaTileParameters.Add(New<BoardParameterData::BoardAreaTileParameter>());
            area->position = PuzzleBoardUtil::PosToTileMapPos(at);
            area->paramId = number;
        }
}

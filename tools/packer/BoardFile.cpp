/*
 * Places the phases of a drawn board on one common field and turns the result into the game's
 * stage format. Each phase is laid beside the one before it, which may lead to negative positions,
 * so all of them are shifted together before they are written to the board. The kind of board
 * follows from the directions between the phases.
 */
#include "BoardFile.h"

#include "BoardPhase.h"
#include "design/puzzle/StageFile.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"

#include <algorithm>

namespace {

using BoardType = PuzzleStageData::eBoardType;

constexpr int32_t LargestBoard = 60; // the size of the maps in which gimmicks store cells

// The y axis points up, as in the drawings' cells. Left and right share one type, while up and
// down have their own.
constexpr struct Way {
    std::string_view Word;
    Vector2Int Step;
    BoardType Type;
} Ways[] = {
    {"up", {0, 1}, BoardType::VERTICAL_UP},
    {"down", {0, -1}, BoardType::VERTICAL_DOWN},
    {"left", {-1, 0}, BoardType::HORIZONTAL},
    {"right", {1, 0}, BoardType::HORIZONTAL},
};

// Must not be asked for the first phase, which needs no direction. A later phase without a "then"
// line has an empty word, matches nothing and is refused.
const Way& WayTo(const BoardDrawing& board, const BoardDrawing::Phase& phase) {
    for (const Way& way : Ways)
        if (phase.Towards == way.Word) return way;
    board.Refuse("a further phase lies up, down, left or right of the one before");
}

// Returns the start of an interval of length "own" that lies behind the given one (step > 0), before it (< 0), or
// centred on it (0).
int32_t Beside(int32_t start, int32_t length, int32_t own, int32_t step) {
    // For a phase of length 10 at 0 and a new one of length 6, the results are 10, -6 and,
    // centred, 2.
    return step > 0 ? start + length : step < 0 ? start - own : start + (length - own) / 2;
}

} // namespace

BoardFile::BoardFile(const Text& path) : BoardFile(Files::ReadLines(path), BoardTiles(Files::FolderOf(path)), path) {}

BoardFile::BoardFile(const List<Text>& lines, const BoardTiles& tiles, const Text& name)
    : m_Drawing(lines, name.Str()), m_Board(New<BoardParameterData>()) {
    List<BoardPhase> phases;
    List<RectInt> areas;
    Vector2Int corner;
    for (const BoardDrawing::Phase& drawing : m_Drawing.Phases()) {
        const Vector2Int size = phases.Add(BoardPhase(m_Drawing, drawing, tiles)).Size();
        RectInt area{0, 0, size.x, size.y};
        if (!areas.IsEmpty()) {
            const RectInt before = areas.Last();
            const Vector2Int step = WayTo(m_Drawing, drawing).Step;
            area.x = Beside(before.x, before.width, size.x, step.x);
            area.y = Beside(before.y, before.height, size.y, step.y);
        }
        areas.Add(area);
        // A phase 6 wide to the left of one 10 wide starts at -6, so the corner is -6. Subtracting
        // it below moves the two to 0 and 6, and the field becomes 16 wide.
        corner = {std::min(corner.x, area.x), std::min(corner.y, area.y)};
    }
    RectInt& field = m_Board->mFieldRect;
    for (int i = 0; i < phases.Count(); ++i) {
        const Vector2Int at = Vector2Int(areas[i].x, areas[i].y) - corner;
        phases[i].Write(*m_Board, at, i, phases.Count() == 1);
        field.width = std::max(field.width, at.x + areas[i].width);
        field.height = std::max(field.height, at.y + areas[i].height);
    }
    // The limit applies to all phases together: two phases of 32 cells side by side are refused.
    if (std::max(field.width, field.height) > LargestBoard) m_Drawing.Refuse("a board has at most 60 x 60 cells");
}

BoardType BoardFile::Type() const {
    BoardType type{};
    // Starts at 1, since the first phase has no direction; a single phase thus keeps the zero
    // value of the type. Left and then right is still HORIZONTAL, but up and then right is
    // MULTIPLE.
    for (int i = 1; i < PhaseCount(); ++i) {
        const BoardType each = WayTo(m_Drawing, m_Drawing.Phases()[i]).Type;
        if (i > 1 && each != type) return BoardType::MULTIPLE;
        type = each;
    }
    return type;
}

Bytes BoardFile::Make() const { return MakeStageFile(MessagePack::Write(*m_Board)); }

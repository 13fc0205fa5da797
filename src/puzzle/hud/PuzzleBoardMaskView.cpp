/*
 * Open computes the dark rectangles once and sets the goal of the fade to 1; Close only sets it to
 * 0. OnUpdate moves the power towards the goal and deactivates the object when the fade-out is
 * done, and Draw paints the stored rectangles with that power.
 */
#include "puzzle/hud/PuzzleBoardMaskView.h"

#include "engine/draw/DrawList.h"
#include "engine/frame/Time.h"
#include "puzzle/board/BoardCells.h"

COMPONENT(PuzzleBoardMaskView, BASE(Renderer));

namespace {

constexpr float Far = 100; // in cells; outside of any window

} // namespace

void PuzzleBoardMaskView::Open(const PuzzleGame& game) {
    const BoardCells& cells = *game.Cells;
    m_Dark.clear();
    Rect board;
    bool isFirst = true;
    const auto areaOf = [&](Vector2Int cell) {
        // The coordinates are a cell's centre: a cell at (2, 3) covers 1.5 to 2.5 and 2.5 to 3.5.
        return Rect(Vector2(cells.GetDefaultCoords(cell)) - Vector2(0.5f, 0.5f), Vector2::One);
    };
    // Grows the board's bounding box. The first area replaces the empty box, which would otherwise
    // pull the origin into the result.
    const auto include = [&](const Rect& area) {
        const Vector2 min = isFirst
                                ? area.Min()
                                : Vector2(std::min(board.Min().x, area.Min().x), std::min(board.Min().y, area.Min().y));
        const Vector2 max = isFirst
                                ? area.Max()
                                : Vector2(std::max(board.Max().x, area.Max().x), std::max(board.Max().y, area.Max().y));
        board = Rect(min, max - min);
        isFirst = false;
    };
    for (const Vector2Int cell : cells.GetPlacableAllBGPOSs())
        if (cells.CheckOnBoard(cell)) include(areaOf(cell));
    // Cells outside the box are left out because the four strips below cover them. The shade is
    // translucent, so covering a place twice would make it darker.
    for (const Vector2Int cell : cells.GetUnPlacableAllBGPOSs())
        if (const Rect area = areaOf(cell); board.Contains(area.Center())) m_Dark.push_back(area);
    const Vector2 min = board.Min(), max = board.Max();
    // Two strips span the full width, and the other two only the board's height, so that they
    // don't overlap in the corners. If min.y is -4.5, the first is 95.5 high and ends at -4.5.
    m_Dark.push_back(Rect({-Far, -Far}, {Far * 2, min.y + Far}));
    m_Dark.push_back(Rect({-Far, max.y}, {Far * 2, Far - max.y}));
    m_Dark.push_back(Rect({-Far, min.y}, {min.x + Far, max.y - min.y}));
    m_Dark.push_back(Rect({max.x, min.y}, {Far - max.x, max.y - min.y}));
    m_Goal = 1;
    GetSceneObject()->SetActive(true);
}

void PuzzleBoardMaskView::Close() { m_Goal = 0; }

void PuzzleBoardMaskView::OnUpdate() {
    constexpr float Speed = 6; // per second
    const float step = Speed * Time::RealDelta();
    // Stops exactly at the goal. A full fade takes a sixth of a second in real time.
    m_Power = m_Goal > m_Power ? std::min(m_Power + step, m_Goal) : std::max(m_Power - step, m_Goal);
    if (m_Power <= 0 && m_Goal <= 0) GetSceneObject()->SetActive(false);
}

Bounds PuzzleBoardMaskView::GetBounds() const { return Bounds::Between({-Far, -Far, 0}, {Far, Far, 0}); }

void PuzzleBoardMaskView::Draw(engine::DrawList& list) {
    constexpr float Darkness = 0.6f;
    const Color shade(0.1f, 0.06f, 0.12f, Darkness * m_Power);
    for (const Rect& area : m_Dark) list.AddRect({}, area, Rect(), shade);
}

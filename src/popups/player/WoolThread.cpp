/*
 * Draws a textured curve from the photograph to the selected player's row. OnUpdate chooses the
 * row, asks FindEnd where its pin is and moves m_End there; Draw then builds the quads from the
 * photograph to m_End. The end is found anew in each update, so it follows the list while it
 * scrolls. FindEnd depends on m_Row, which OnUpdate therefore sets first.
 */
#include "popups/player/WoolThread.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/Ease.h"
#include "popups/player/FriendListUnitController.h"

#include <algorithm>

COMPONENT(WoolThread, BASE(Graphic), FIELD(Photo), FIELD(Players), FIELD(Piece));

namespace {

constexpr float WhipSeconds = 0.25f;
constexpr float Width = 16, Step = 9.5f; // four steps cover the whole texture
constexpr int StepsOfPiece = 4;

} // namespace

// Returns null while the list has no cells, and the thread is then not drawn. A row without a cell
// borrows the x position of the first cell's pin and takes its y from an edge: if GetDataIndex is
// 5, row 2 ends at the top and row 12 at the bottom.
Nullable<Vector2> WoolThread::FindEnd() const {
    const RectTransform& view = *Players->GetTransform()->AsRect();
    const Ref<SceneObject> cell = Players->FindCell(m_Row);
    const List<Ref<SceneObject>> cells = Players->Cells();
    if (cells.IsEmpty()) return nullptr;
    // All pins have the same x position.
    const Vector3 pin = (cell ? cell : cells[0])->GetTransform()->Find("Pin")->Position();
    const Rect area = view.GetRect();
    Vector3 end = view.ToLocal(pin);
    if (!cell) end.y = m_Row < Players->GetDataIndex() ? area.Max().y : area.Min().y;
    // The pin of a row that is partly scrolled out can lie beyond the edge.
    end.y = std::clamp(end.y, area.Min().y, area.Max().y);
    return Vector2(GetTransform()->ToLocal(view.ToWorld(end)));
}

// Returns false in tall windows, where the photograph is above the list: the thread would cover the rows' own thread.
bool WoolThread::IsBeside() const {
    constexpr float Near = 60;
    // With the list's left edge at -200, the photograph has to be left of -260 to count as beside
    // it.
    return Players->GetTransform()->ToLocal(Photo->Position()).x <
           Players->GetTransform()->AsRect()->GetRect().x - Near;
}

void WoolThread::OnUpdate() {
    const int32_t chosen = Players->GetData([](const auto& each) { return each.IsSelect; });
    // Without a selection the index is negative and becomes row 0, which is also the row used in
    // tall windows.
    const int32_t row = IsBeside() ? std::max(chosen, 0) : 0;
    // A jump starts only if the thread was already visible. On its first appearance m_Way is still
    // 1, so the end is at the row at once.
    if (row != std::exchange(m_Row, row) && m_IsShown) {
        // Starts from where the end is now, even in the middle of another jump, so the thread
        // doesn't skip.
        m_From = m_End;
        m_Way = 0;
    }
    const Nullable<Vector2> end = FindEnd();
    m_IsShown = end.HasValue();
    if (!m_IsShown) return;
    // At 60 frames a second each frame adds about 0.067, so a jump takes 15 frames.
    m_Way = std::min(m_Way + Time::Delta() / WhipSeconds, 1.0f);
    // OutBack goes past 1 before it settles, so the end swings a little beyond the row and back.
    m_End = m_From + (end.Value() - m_From) * Eased(Ease::OutBack, m_Way);
    if (m_Way == 1) m_End = end.Value();
}

void WoolThread::Draw(DrawList& list) {
    if (!m_IsShown || !Piece) return;
    const Vector2 start = Vector2(GetTransform()->ToLocal(Photo->Position())), way = m_End - start;
    // The thread hangs down from the pin, and reaches the row from below.
    const Vector2 hangs = start + Vector2(way.x * 0.14f, way.y * 0.83f),
                  rises = start + Vector2(way.x * 0.5f, way.y - 60);
    // A cubic Bézier curve through start and m_End, pulled toward the two points between. At t =
    // 0.5 the four weights are 1/8, 3/8, 3/8 and 1/8.
    const auto pointAt = [&](float t) {
        const float s = 1 - t;
        return start * (s * s * s) + hangs * (3 * s * s * t) + rises * (3 * s * t * t) + m_End * (t * t * t);
    };
    const Rect whole = Piece->TexturePart();
    // Leaves out a margin on both sides of the texture. A width of 210 gives margins of 10 and
    // four parts of 47.5.
    const float edge = whole.Size().x / 21, part = (whole.Size().x - 2 * edge) / StepsOfPiece;
    List<Vertex> corners;
    Vector2 last = start;
    float along = 0;
    int step = 0;
    const auto add = [&](Vector2 next) {
        const Vector2 ahead = next - last;
        // At a right angle to the step and half the thread's width long: a step of (3, 4) gives
        // (-6.4, 4.8), whose length is 8. The lower limit prevents a division by zero if two
        // points coincide.
        const Vector2 aside = Vector2(-ahead.y, ahead.x) * (Width / 2 / std::max(ahead.Length(), 0.01f));
        // The parts repeat after four steps, so step 5 shows the second part again.
        const float left = whole.Min().x + edge + part * static_cast<float>(step++ % StepsOfPiece);
        const float bottom = whole.Min().y, top = whole.Max().y;
        corners.AddAll({{last - aside, {left, bottom}},
                        {next - aside, {left + part, bottom}},
                        {next + aside, {left + part, top}},
                        {last + aside, {left, top}}});
        last = next;
    };
    constexpr int Samples = 200;
    Vector2 before = start;
    // Equal steps of t aren't equally long on the curve, so the length is measured over fine
    // samples and a quad is added once it reaches Step. Samples 4 apart give quads of 12. The last
    // sample is added whatever its length, so that the thread reaches its end.
    for (int i = 1; i <= Samples; ++i) {
        const Vector2 point = pointAt(static_cast<float>(i) / Samples);
        along += (point - before).Length();
        before = point;
        if (along < Step && i < Samples) continue;
        along = 0;
        add(point);
    }
    const Brush wool{Piece->GetTexture().Get(), GetMaterial().Get()};
    list.AddQuads(wool, corners.Data(), static_cast<size_t>(corners.Count() / 4), GetColor());
}

/*
 * Shows a long list with a small pool of cells. UpdateItemDataList measures the rows into m_Plan,
 * sizes the content and marks the cells as stale; Refresh then finds the rows near the viewport
 * and gives them cells. OnUpdate repeats Refresh to follow the scrolling, and redraws rows that
 * report a change. The plan has y along the scrolling direction, so Turn swaps x and y on the way
 * in and out for horizontal lists.
 */
#include "ui/lists/ViewBaseController.h"

#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/ScrollView.h"

DESCRIBE(ViewBaseController, FIELD(CellTemplate), FIELD(Column), FIELD(Spacing), FIELD(Padding), FIELD(Reserve));

Ref<ScrollView> ViewBaseController::View() const { return GetComponent<ScrollView>(); }

Vector2 ViewBaseController::CellSizeAtIndex(int32_t) const { return CellTemplate->GetRect()->Size(); }

void ViewBaseController::UpdateItemDataList() {
    const ListPlan::Form form{.Columns = Column,
                              .Spacing = Turn(Spacing),
                              .Before = Turn({float(Padding.Left), float(Padding.Top)}),
                              .After = Turn({float(Padding.Right), float(Padding.Bottom)})};
    m_Plan.Measure(form, RowCount(), [this](int32_t row) { return Turn(CellSizeAtIndex(row)); });
    const Ref<ScrollView> view = View();
    const Ref<RectTransform> content = view->Content();
    const Vector2 size = Turn(m_Plan.Size()), present = content->Size();
    // Only the scrolled length always follows the plan; the width of a vertical list does so only
    // with several columns.
    content->SetSize(m_IsHorizontal ? Vector2(size.x, present.y) : Vector2(Column > 1 ? size.x : present.x, size.y));

    HoldIfItFits();
    // Without a row, each visible cell is drawn again, and m_IsStale gets Refresh past its early
    // return even if the range is the same.
    for (Cell& cell : m_Cells) cell.Row = -1;
    m_IsStale = true;
    Refresh();
}

// Stops scrolling if all rows fit into the view. With a scroll bar, the view stays enabled, since the bar shows that.
void ViewBaseController::HoldIfItFits() {
    m_Fits = HiddenLength() <= 0;
    const Ref<ScrollView> view = View();
    const Ref<ScrollBar> bar = m_IsHorizontal ? view->HorizontalBar() : view->VerticalBar();
    if (!bar) view->SetEnabled(!m_Fits);
    if (m_Fits) ResetScrollPosition(m_IsHorizontal ? 0 : 1);
}

void ViewBaseController::OnUpdate() {
    // After ForgetRows the plan has length 0, which would count as fitting and throw the list back
    // to its start before the new rows arrive.
    const bool hasRows = m_Plan.Size().y > 0;
    if (hasRows && m_Fits != (HiddenLength() <= 0)) HoldIfItFits(); // the window's size has changed
    Refresh();
    // Rows without a cell aren't asked, so their mark stays until they have one.
    for (const Cell& cell : m_Cells)
        if (cell.Row >= 0 && TakesChange(cell.Row)) Draw(cell.Object, cell.Row);
}

void ViewBaseController::Refresh() {
    const Ref<ScrollView> view = View();
    const Ref<RectTransform> content = view->Content(), viewport = view->Viewport();
    const Rect area = content->GetRect(), window = viewport->GetRect();
    // The upper left corner of the viewport, relative to that of the content.
    const Vector3 corner = content->ToLocal(viewport->ToWorld({window.Min().x, window.Max().y, 0}));
    const float start = m_IsHorizontal ? corner.x - area.Min().x : area.Max().y - corner.y;
    const ListPlan::Range shown =
        m_Plan.FindBetween(start - Reserve, start + Turn({window.width, window.height}).y + Reserve);

    // If the range has changed, m_IsStale is left set, and the next call makes one more pass that
    // finds the rows already assigned.
    if (shown == std::exchange(m_Shown, shown) && !std::exchange(m_IsStale, false)) return;

    while (m_Cells.Count() < shown.End - shown.First) {
        const Ref<SceneObject> made = Instantiate(CellTemplate, content);
        // Anchors and pivot in the upper left corner make positions count from there, with y
        // negative downwards.
        for (const auto set : {&RectTransform::SetAnchorMin, &RectTransform::SetAnchorMax, &RectTransform::SetPivot})
            (made->GetRect().Get()->*set)({0, 1});
        m_Cells.Add({made});
    }
    // These pointers lead into m_Cells, so no cell may be added from here on.
    List<Cell*> free;
    for (Cell& cell : m_Cells)
        if (cell.Row < shown.First || cell.Row >= shown.End) free.Add(&cell);
    for (int32_t row = shown.First; row < shown.End; ++row) {
        // Rows that stay visible keep their cells undisturbed. When the range moves from 3..8 to
        // 4..9, End excluded, only the cell of row 3 is reused, for row 8.
        if (m_Cells.Find([&](const Cell& cell) { return cell.Row == row; })) continue;
        // There is a free cell, as the pool has at least one for each row of the range.
        Cell& cell = *free.First();
        free.RemoveAt(0);
        cell.Row = row;
        const Vector2 place = Turn(m_Plan.PlaceOf(row));
        cell.Object->GetRect()->SetSizeDelta(Turn(m_Plan.SizeOf(row)));
        cell.Object->GetRect()->SetAnchoredPosition({place.x, -place.y});
        cell.Object->SetActive(true);
        Draw(cell.Object, row);
    }
    for (Cell* cell : free) {
        cell->Row = -1;
        cell->Object->SetActive(false);
    }
    AfterVisibleRectCalcCalBack();
}

Ref<SceneObject> ViewBaseController::FindCell(int32_t row) const {
    const Cell* cell = m_Cells.Find([&](const Cell& each) { return each.Row == row; });
    // Unused cells have row -1, so a search for -1 must not return one of them.
    return cell && row >= 0 ? cell->Object : nullptr;
}

List<Ref<SceneObject>> ViewBaseController::Cells() const {
    List<Ref<SceneObject>> cells;
    for (int32_t row = m_Shown.First; row < m_Shown.End; ++row)
        if (const Ref<SceneObject> cell = FindCell(row)) cells.Add(cell);
    return cells;
}

void ViewBaseController::ClearCell() {
    for (const Cell& cell : m_Cells) Destroy(cell.Object);
    m_Cells = {};
    // The plan stays, so the next Refresh makes new cells for the same range.
    m_IsStale = true;
}

void ViewBaseController::ForgetRows() {
    ClearCell();
    m_Plan = {};
}

// Negative if there is room to spare.
float ViewBaseController::HiddenLength() const { return m_Plan.Size().y - Turn(View()->Viewport()->Size()).y; }

float ViewBaseController::ScrollPosition() const {
    return m_IsHorizontal ? View()->Position().x : View()->Position().y;
}

void ViewBaseController::ResetScrollPosition(float pos) {
    if (m_IsHorizontal) View()->SetHorizontalPosition(pos);
    else View()->SetVerticalPosition(pos);
    // The cells match the new position at once, not only after the next OnUpdate.
    Refresh();
}

float ViewBaseController::PositionAt(int32_t index) const {
    const float hidden = HiddenLength();
    float share = index < 0 && !m_IsHorizontal ? 1.0f : 0.0f;
    if (index > 0 && hidden > 0) {
        // With a row at 310, a spacing of 10 and a hidden length of 400, the share is 300 / 400 =
        // 0.75, which is position 0.25 in a vertical list. An index past the last row means the
        // end.
        const float start = index < RowCount() ? m_Plan.PlaceOf(index).y - Turn(Spacing).y : hidden;
        share = std::clamp(start / hidden, 0.0f, 1.0f);
    }
    return m_IsHorizontal ? share : 1 - share;
}

void ViewBaseController::SetScrollPosition(int32_t index) {
    if (HiddenLength() > 0) ResetScrollPosition(PositionAt(index));
}

/*
 * Arranges children in a grid of equal cells and reports how much room that needs. The horizontal
 * pass collects the children, reports the width and gives them the cell size. By the vertical pass
 * the group's width is settled, so CellCount can tell how many columns fit, which gives the
 * height. Only then does PlaceChildren set the positions, on both axes at once.
 */
#include "engine/ui/GridLayoutGroup.h"

#include "engine/ui/Layout.h"
#include "engine/values/Numbers.h"

#include <climits>

namespace engine {

COMPONENT(GridLayoutGroup, BASE(LayoutGroup), FIELD_AS(m_CellSize, "CellSize"), FIELD_AS(m_Spacing, "Spacing"),
          FIELD_AS(m_StartCorner, "StartCorner"), FIELD_AS(m_StartAxis, "StartAxis"),
          FIELD_AS(m_Constraint, "Constraint"), FIELD_AS(m_ConstraintCount, "ConstraintCount"));

namespace {

// Divides and rounds up, for a positive divisor: 7 children in lines of 3 give (7 + 2) / 3 = 3
// lines.
int DivideUp(int count, int by) { return (count + by - 1) / by; }

} // namespace

void GridLayoutGroup::SetConstraint(GridConstraint constraint, int32_t count) {
    Set(m_Constraint, constraint);
    // A flexible grid doesn't use the number, so the old one is kept. Otherwise the default
    // argument of 0 becomes 1.
    if (constraint != GridConstraint::Flexible) Set(m_ConstraintCount, std::max(count, 1));
}

Vector2Int GridLayoutGroup::CellCount() const {
    // Keeps the divisor positive even if the field was filled without the setter.
    const int count = Children().Count(), fixed = std::max(m_ConstraintCount, 1);
    if (m_Constraint == GridConstraint::FixedColumnCount) return {fixed, std::max(1, DivideUp(count, fixed))};
    if (m_Constraint == GridConstraint::FixedRowCount) return {std::max(1, DivideUp(count, fixed)), fixed};
    const auto fitting = [&](Axis axis) {
        const float step = Layout::Along(axis, m_CellSize + m_Spacing);
        // Cells without any extent fit without limit, and a division by this step would be
        // meaningless.
        if (step <= 0) return INT_MAX;
        // Allows for rounding errors, so that a row that fits exactly isn't wrapped.
        const float room = OwnSize(axis) - PaddingSum(axis) + Layout::Along(axis, m_Spacing) + 0.001f;
        // One spacing was added to the room because the last cell has none behind it. Cells of 100
        // with a spacing of 10 in a width of 320 give 330 / 110 = 3. A group that is too narrow
        // still gets one cell.
        return std::max(1, FloorToInt(room / step));
    };
    return {fitting(Axis::Horizontal), fitting(Axis::Vertical)};
}

void GridLayoutGroup::MeasureChildren(Axis axis) {
    // Must run first, since it fills the list that Children returns.
    LayoutGroup::MeasureChildren(axis);
    const int count = Children().Count();
    const auto room = [&](int cells) {
        // There is one gap fewer than cells: three cells of 100 with a spacing of 10 need 330 - 10
        // = 320, plus the padding.
        return PaddingSum(axis) + Layout::Along(axis, m_CellSize + m_Spacing) * static_cast<float>(cells) -
               Layout::Along(axis, m_Spacing);
    };
    int least = 1, preferred = 1;
    if (m_Constraint != GridConstraint::Flexible) {
        const Vector2Int cells = CellCount();
        least = preferred = axis == Axis::Horizontal ? cells.x : cells.y;
    } else if (axis == Axis::Horizontal) {
        // Prefers a shape close to a square: 10 children ask for 4 columns. A single column
        // remains the minimum.
        preferred = CeilToInt(std::sqrt(count));
    } else {
        // The width is final in this pass, so the number of rows follows from the columns that
        // fit, and leaves no choice between minimum and preferred height.
        least = preferred = DivideUp(count, CellCount().x);
    }
    SetTotal(axis, {room(least), room(preferred), 0});
}

void GridLayoutGroup::PlaceChildren(Axis axis) {
    // The number of columns depends on the width, so the first pass only sets the sizes.
    if (axis == Axis::Horizontal) {
        for (const Ref<RectTransform>& child : Children()) {
            child->SetAnchorMin({0, 1});
            child->SetAnchorMax({0, 1});
            child->SetSizeDelta(m_CellSize);
        }
        return;
    }
    const int count = Children().Count();
    // Without children, the divisor in the next lines would be zero.
    if (count == 0) return;
    const Vector2Int cells = CellCount();
    const bool byRows = m_StartAxis == Axis::Horizontal;
    // The limit to the number of children matters if perLine is INT_MAX, because DivideUp adds the
    // divisor to the count.
    const int perLine = byRows ? cells.x : cells.y, lines = DivideUp(count, std::min(perLine, count));
    // Counts only the cells in use, so that the alignment centres what is visible: two children in
    // a row with room for five use two columns.
    const int columns = byRows ? std::min(cells.x, count) : std::min(cells.x, lines);
    const int rows = byRows ? std::min(cells.y, lines) : std::min(cells.y, count);
    const Vector2 used =
        (m_CellSize + m_Spacing) * Vector2(static_cast<float>(columns), static_cast<float>(rows)) - m_Spacing;
    const Vector2 start(StartOffset(Axis::Horizontal, used.x), StartOffset(Axis::Vertical, used.y));

    for (int i = 0; i < count; ++i) {
        // In rows of three, child 3 gets column 0 and row 1. If the grid starts at the right, the
        // column becomes 3 - 1 - 0 = 2.
        int column = byRows ? i % perLine : i / perLine, row = byRows ? i / perLine : i % perLine;
        if (m_StartCorner == GridCorner::UpperRight || m_StartCorner == GridCorner::LowerRight)
            column = columns - 1 - column;
        if (m_StartCorner == GridCorner::LowerLeft || m_StartCorner == GridCorner::LowerRight) row = rows - 1 - row;
        const Vector2 place =
            start + (m_CellSize + m_Spacing) * Vector2(static_cast<float>(column), static_cast<float>(row));
        // The place counts rightwards and downwards from the upper left corner, as PlaceSized
        // expects.
        PlaceSized(*Children()[i], Axis::Horizontal, place.x, m_CellSize.x);
        PlaceSized(*Children()[i], Axis::Vertical, place.y, m_CellSize.y);
    }
}

} // namespace engine

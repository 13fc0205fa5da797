/*
 * Lets the base grid place its cells, then works out the row and column of each child from its
 * index and adds an offset to its position.
 */
#include "ui/layouts/GridShiftLayoutGroup.h"

#include "engine/objects/RectTransform.h"

#include <cmath>

COMPONENT(GridShiftLayoutGroup, BASE(GridLayoutGroup), FIELD(Shift), FIELD(Multiple), FIELD(Count));

namespace {

float OffsetOf(int32_t line, float shift, float multiple, int32_t count) {
    // With a count of 1 the steps run 0, 1, 0, 1; with 0 they keep growing.
    const int32_t steps = count == 0 ? line : line % (count + 1);
    const float growth = line < 2 ? 1 : std::pow(multiple, static_cast<float>(line / (count + 1) - 1));
    return shift * static_cast<float>(steps) * growth;
}

} // namespace

void GridShiftLayoutGroup::PlaceChildren(Axis axis) {
    GridLayoutGroup::PlaceChildren(axis);
    if (axis == Axis::Horizontal) return; // the grid places its cells in the second pass
    const Vector2Int cells = CellCount();
    const bool isByRow = StartAxis() == Axis::Horizontal;
    const auto corner = static_cast<int32_t>(StartCorner());
    for (int32_t i = 0; i < Children().Count(); ++i) {
        int32_t column = isByRow ? i % cells.x : i / cells.y, row = isByRow ? i / cells.x : i % cells.y;
        if (corner % 2 != 0) column = cells.x - 1 - column;
        if (corner / 2 != 0) row = cells.y - 1 - row;
        RectTransform& child = *Children()[i];
        // The row decides the shift in x, the column the one in y.
        child.SetAnchoredPosition(child.AnchoredPosition() + Vector2(OffsetOf(row, Shift.x, Multiple.x, Count.x),
                                                                     OffsetOf(column, Shift.y, Multiple.y, Count.y)));
    }
}

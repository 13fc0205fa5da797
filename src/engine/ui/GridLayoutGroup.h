#pragma once

#include "engine/ui/LayoutGroup.h"
#include "engine/values/Vector2.h"
#include "engine/values/Vector2Int.h"

namespace engine {

// The corner in which the first child is placed.
ENUM(GridCorner, int32_t, UpperLeft = 0, UpperRight, LowerLeft, LowerRight);
ENUM(GridConstraint, int32_t, Flexible = 0, FixedColumnCount, FixedRowCount);

// Places the children in cells of equal size.
class GridLayoutGroup : public LayoutGroup {
public:
    void SetCellSize(Vector2 size) { Set(m_CellSize, size); }
    void SetSpacing(Vector2 spacing) { Set(m_Spacing, spacing); }
    GridCorner StartCorner() const { return m_StartCorner; }
    void SetStartCorner(GridCorner corner) { Set(m_StartCorner, corner); }
    // Whether the cells are filled row by row or column by column.
    Axis StartAxis() const { return m_StartAxis; }
    void SetStartAxis(Axis axis) { Set(m_StartAxis, axis); }
    // Fixes the number of columns or rows; without a constraint there are as many as fit.
    void SetConstraint(GridConstraint constraint, int32_t count = 0);

protected:
    void MeasureChildren(Axis axis) override;
    void PlaceChildren(Axis axis) override;

    // The number of columns and rows that the children need; without a constraint, how many fit into the group.
    Vector2Int CellCount() const;

private:
    Vector2 m_CellSize{100, 100};
    Vector2 m_Spacing;
    GridCorner m_StartCorner = GridCorner::UpperLeft;
    Axis m_StartAxis = Axis::Horizontal;
    GridConstraint m_Constraint = GridConstraint::Flexible;
    int32_t m_ConstraintCount = 2;

    DESCRIBED(GridLayoutGroup);
};

} // namespace engine

#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector2.h"

#include <vector>

// Calculates the positions of a list's cells, which may have several columns. x is across the list, and y is along the
// scrolling direction, from the start of the list.
class ListPlan {
public:
    struct Form {
        int32_t Columns = 1;
        Vector2 Spacing;       // between cells
        Vector2 Before, After; // padding at the edges
    };
    struct Range {
        int32_t First = 0, End = 0;
        friend bool operator==(const Range&, const Range&) = default;
    };

    void Measure(const Form& form, int32_t count, const std::function<Vector2(int32_t index)>& sizeOf);

    Vector2 PlaceOf(int32_t index) const { return m_Cells[index].Place; }
    Vector2 SizeOf(int32_t index) const { return m_Cells[index].Size; }
    Vector2 Size() const { return m_Size; } // of the whole list
    // Returns the cells that overlap this part of the list.
    Range FindBetween(float from, float to) const;

private:
    struct Cell {
        Vector2 Place, Size;
        float RowEnd = 0;
    };
    std::vector<Cell> m_Cells;
    Vector2 m_Size;
};

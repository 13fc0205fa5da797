#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector2.h"

#include <vector>

// Where the cells of a list stand: one behind another, or in rows of several. x runs across the list, and y from its
// start into the direction in which it scrolls.
class ListPlan {
public:
    struct Form {
        int32_t Columns = 1;
        Vector2 Spacing;       // between neighbours
        Vector2 Before, After; // what stays free at the edges
    };
    struct Range {
        int32_t First = 0, End = 0;
        friend bool operator==(const Range&, const Range&) = default;
    };

    void Measure(const Form& form, int32_t count, const std::function<Vector2(int32_t index)>& sizeOf);

    Vector2 PlaceOf(int32_t index) const { return m_Cells[index].Place; }
    Vector2 SizeOf(int32_t index) const { return m_Cells[index].Size; }
    Vector2 Size() const { return m_Size; } // of them all
    // Those that reach into this part.
    Range FindBetween(float from, float to) const;

private:
    struct Cell {
        Vector2 Place, Size;
        float RowEnd = 0;
    };
    std::vector<Cell> m_Cells;
    Vector2 m_Size;
};

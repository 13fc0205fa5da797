/*
 * Lays out cells row by row and finds those in a stretch of the list by binary search, which
 * relies on positions that don't decrease from cell to cell.
 */
#include "ui/lists/ListPlan.h"

void ListPlan::Measure(const Form& form, int32_t count, const std::function<Vector2(int32_t index)>& sizeOf) {
    const int32_t columns = std::max(form.Columns, 1);
    m_Cells.assign(count, {});
    m_Size = form.Before + form.After;
    float start = form.Before.y;
    for (int32_t row = 0; row < count; row += columns) {
        const int32_t end = std::min(row + columns, count);
        Vector2 place = {form.Before.x, start};
        float length = 0;
        for (int32_t i = row; i < end; ++i) {
            const Vector2 size = sizeOf(i);
            m_Cells[i] = {place, size};
            place.x += size.x + form.Spacing.x;
            length = std::max(length, size.y);
        }
        // The tallest cell sets the end for its whole row: heights of 50 and 80 both get start +
        // 80. This keeps RowEnd in order for the search.
        for (int32_t i = row; i < end; ++i) m_Cells[i].RowEnd = start + length;
        m_Size.x = std::max(m_Size.x, place.x - form.Spacing.x + form.After.x);
        m_Size.y = start + length + form.After.y;
        start += length + form.Spacing.y;
    }
}

ListPlan::Range ListPlan::FindBetween(float from, float to) const {
    // Touching edges count. For single rows of 100 without spacing, 150 to 300 gives First 1 and
    // End 4.
    const auto first =
        std::partition_point(m_Cells.begin(), m_Cells.end(), [&](const Cell& cell) { return cell.RowEnd < from; });
    const auto end = std::partition_point(first, m_Cells.end(), [&](const Cell& cell) { return cell.Place.y <= to; });
    return {static_cast<int32_t>(first - m_Cells.begin()), static_cast<int32_t>(end - m_Cells.begin())};
}

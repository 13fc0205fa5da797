#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/ui/LayoutGroup.h"
#include "ui/lists/ListPlan.h"

namespace engine {
class ScrollView;
}

// The base of all lists. It creates only as many cells as are visible, and reuses those that scroll out of view for
// other rows. It belongs on the object of a ScrollView, whose content holds the cells; see TableViewController.h.
class ViewBaseController : public Component {
public:
    // Returns the cell that shows this row, or null. It is valid until the list scrolls.
    Ref<SceneObject> FindCell(int32_t row) const;
    List<Ref<SceneObject>> Cells() const;                  // all cells that show a row, in the order of the rows
    int32_t GetDataIndex() const { return m_Shown.First; } // index of the first row that has a cell

    void ClearCell();
    // Scrolls a row to the start of the view. -1 scrolls a vertical list to its end.
    void SetScrollPosition(int32_t index);
    // Scrolls to a position from 0 to 1, where 1 is the top or the right.
    void ResetScrollPosition(float pos = 0);
    float ScrollPosition() const;

    void OnUpdate() override;

protected:
    explicit ViewBaseController(bool isHorizontal) : m_IsHorizontal(isHorizontal) {}

    // Shows no rows until the next UpdateItemDataList, which may come only in a later frame.
    void ForgetRows();
    // Updates the positions after the rows have changed, and redraws all cells.
    void UpdateItemDataList();

    virtual int32_t RowCount() const = 0;
    virtual void Draw(const Ref<SceneObject>& cell, int32_t row) = 0;
    virtual bool TakesChange(int32_t row) = 0; // returns true if the row must be redrawn, and resets that
    // Returns the template's size. Override it if rows have different sizes.
    virtual Vector2 CellSizeAtIndex(int32_t row) const;
    virtual void AfterVisibleRectCalcCalBack() {}
    float PositionAt(int32_t index) const; // the scroll position with this row at the start of the view

private:
    struct Cell {
        Ref<SceneObject> Object;
        int32_t Row = -1;
    };

    Ref<engine::ScrollView> View() const;
    Vector2 Turn(Vector2 value) const { return m_IsHorizontal ? Vector2(value.y, value.x) : value; }
    void HoldIfItFits();
    void Refresh();
    float HiddenLength() const; // the length of the rows that doesn't fit into the view

    const bool m_IsHorizontal;
    Ref<SceneObject> CellTemplate;
    int32_t Column = 1;
    Vector2 Spacing;
    engine::Padding Padding;
    float Reserve = 0; // distance from the view within which cells are kept
    ListPlan m_Plan;
    ListPlan::Range m_Shown;
    bool m_IsStale = false; // the cells must be assigned again
    bool m_Fits = true;     // all rows fit into the view
    List<Cell> m_Cells;
    DESCRIBED(ViewBaseController);
};

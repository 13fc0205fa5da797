#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/ui/LayoutGroup.h"
#include "ui/lists/ListPlan.h"

namespace engine {
class ScrollView;
}

// The common part of all lists: it keeps only as many cells as the view shows, and gives those that leave it to the
// rows that come. It stands beside a ScrollView, whose content holds the cells; see TableViewController.h.
class ViewBaseController : public Component {
public:
    // Where a row is shown, or none. It holds until the list moves.
    Ref<SceneObject> FindCell(int32_t row) const;
    List<Ref<SceneObject>> Cells() const;                  // that show a row, from the first one
    int32_t GetDataIndex() const { return m_Shown.First; } // of the first row that is shown

    void ClearCell();
    // Brings a row to the start of the view; -1 is the end of a vertical list.
    void SetScrollPosition(int32_t index);
    // From 0 to 1, which is the top or the right.
    void ResetScrollPosition(float pos = 0);
    float ScrollPosition() const;

    void OnUpdate() override;

protected:
    explicit ViewBaseController(bool isHorizontal) : m_IsHorizontal(isHorizontal) {}

    // The rows are gone, and others may come in a later frame.
    void ForgetRows();
    // Places the cells after the rows have changed, and draws them all.
    void UpdateItemDataList();

    virtual int32_t RowCount() const = 0;
    virtual void Draw(const Ref<SceneObject>& cell, int32_t row) = 0;
    virtual bool TakesChange(int32_t row) = 0; // whether it must be drawn again
    // That of the template, unless rows differ.
    virtual Vector2 CellSizeAtIndex(int32_t row) const;
    virtual void AfterVisibleRectCalcCalBack() {}
    float PositionAt(int32_t index) const; // in which a row stands at the start of the view

private:
    struct Cell {
        Ref<SceneObject> Object;
        int32_t Row = -1;
    };

    Ref<engine::ScrollView> View() const;
    Vector2 Turn(Vector2 value) const { return m_IsHorizontal ? Vector2(value.y, value.x) : value; }
    void HoldIfItFits();
    void Refresh();
    float HiddenLength() const; // how far the rows reach beyond the view

    const bool m_IsHorizontal;
    Ref<SceneObject> CellTemplate;
    int32_t Column = 1;
    Vector2 Spacing;
    engine::Padding Padding;
    float Reserve = 0; // how far cells live beyond the view
    ListPlan m_Plan;
    ListPlan::Range m_Shown;
    bool m_IsStale = false; // cells show what is no longer there
    bool m_Fits = true;     // all of it shows at once
    List<Cell> m_Cells;
    DESCRIBED(ViewBaseController);
};

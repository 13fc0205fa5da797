#pragma once

#include "ui/lists/TableViewCellBase.h"
#include "ui/lists/ViewBaseController.h"

// A list of rows, which are records shared with the list's owner. A derived class sets the type of the row, and is
// added to the object of a ScrollView:
//     class FriendList : public VerticalViewController<FriendRow> { DESCRIBED(FriendList); };
//     COMPONENT(FriendList, BASE(ViewBaseController));
//     {"ScrollView": {...}, "FriendList": {"CellTemplate": "./Cell", "Spacing": [0, 12]}}
// The owner fills and shows the list:
//     m_Friends->ClearData();
//     for (const auto& one : friends) m_Friends->AddData(New<FriendRow>(one));
//     m_Friends->UpdateView();
// To redraw a row that has changed, set its IsUpdate.
template <class T>
class TableViewController : public ViewBaseController {
public:
    using Row = engine::Shared<T>;

    void ClearData() {
        _itemList = _itemDataList = {};
        ForgetRows();
    }
    void AddData(const Row& row) {
        if (row) _itemList.Add(row);
    }
    void AddDataList(const List<Row>& rows) { _itemList.AddAll(rows); }
    List<Row>& GetItemListData() { return _itemList; } // all rows, including hidden ones
    void UpdateView() {
        _itemDataList = _itemList;
        UpdateItemDataList();
    }
    // Shows only these rows.
    void SetItemDataList(const List<Row>& rows, bool resetScrollPostion) {
        _itemDataList = rows;
        UpdateItemDataList();
        if (resetScrollPostion) ResetScrollPosition(1);
    }
    void UpdateItemDisp() { UpdateItemDataList(); }

    // Selects the rows for which the test returns true, and redraws the list.
    template <class Test>
    void SetSelect(const Test& test) {
        for (const Row& row : _itemDataList) {
            row->IsSelect = test(*row);
            row->IsUpdate = true;
        }
    }
    // Returns the index of the first visible row that passes the test, or -1.
    template <class Test>
    int32_t GetData(const Test& test) const {
        for (int32_t i = 0; i < _itemDataList.Count(); ++i)
            if (test(*_itemDataList[i])) return i;
        return -1;
    }
    // Scrolls to the selected row. Returns false if there is none.
    bool ChangeIndex() {
        const int32_t selected = GetData([](const T& row) { return row.IsSelect; });
        if (selected >= 0) SetScrollPosition(selected);
        return selected >= 0;
    }

protected:
    using ViewBaseController::ViewBaseController;

    int32_t RowCount() const override { return _itemDataList.Count(); }
    void Draw(const Ref<SceneObject>& cell, int32_t row) override {
        cell->GetComponent<TableViewCellBase<T>>()->UpdateItemData(_itemDataList[row]);
    }
    bool TakesChange(int32_t row) override {
        if constexpr (requires(T & item) { item.IsUpdate = false; })
            return std::exchange(_itemDataList[row]->IsUpdate, false);
        return false;
    }

private:
    List<Row> _itemList, _itemDataList;
};

template <class T>
class VerticalViewController : public TableViewController<T> {
protected:
    VerticalViewController() : TableViewController<T>(false) {}
};

template <class T>
class HorizontalViewController : public TableViewController<T> {
protected:
    HorizontalViewController() : TableViewController<T>(true) {}
};

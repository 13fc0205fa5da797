#pragma once

#include "ui/lists/TableViewCellBase.h"
#include "ui/lists/ViewBaseController.h"

// A list of rows, each a record that its owner shares. A derived class names the row and is put beside a ScrollView:
//     class FriendList : public VerticalViewController<FriendRow> { DESCRIBED(FriendList); };
//     COMPONENT(FriendList, BASE(ViewBaseController));
//     {"ScrollView": {...}, "FriendList": {"CellTemplate": "./Cell", "Spacing": [0, 12]}}
// Its owner fills it and shows it:
//     m_Friends->ClearData();
//     for (const auto& one : friends) m_Friends->AddData(New<FriendRow>(one));
//     m_Friends->UpdateView();
// A row that changes says so by its IsUpdate, and is drawn again if it is shown.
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
    List<Row>& GetItemListData() { return _itemList; } // all of them
    void UpdateView() {
        _itemDataList = _itemList;
        UpdateItemDataList();
    }
    // Shows only these.
    void SetItemDataList(const List<Row>& rows, bool resetScrollPostion) {
        _itemDataList = rows;
        UpdateItemDataList();
        if (resetScrollPostion) ResetScrollPosition(1);
    }
    void UpdateItemDisp() { UpdateItemDataList(); }

    // For lists in which the player selects a row. The test tells which one is meant.
    template <class Test>
    void SetSelect(const Test& test) {
        for (const Row& row : _itemDataList) {
            row->IsSelect = test(*row);
            row->IsUpdate = true;
        }
    }
    // Its place among those that are shown, or -1.
    template <class Test>
    int32_t GetData(const Test& test) const {
        for (int32_t i = 0; i < _itemDataList.Count(); ++i)
            if (test(*_itemDataList[i])) return i;
        return -1;
    }
    // Scrolls to the selected one, if there is any.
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

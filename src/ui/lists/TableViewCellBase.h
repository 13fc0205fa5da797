#pragma once

#include "engine/objects/Component.h"

// The base of a list's cells. A cell shows one row at a time:
//     class FriendCell : public TableViewCellBase<FriendRow> {
//         void UpdateItemData(const Shared<FriendRow>& row) override { Name->SetText(row->Name); }
//     };
template <class T>
class TableViewCellBase : public engine::Component {
public:
    virtual void UpdateItemData(const engine::Shared<T>& row) = 0;
};

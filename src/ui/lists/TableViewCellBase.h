#pragma once

#include "engine/objects/Component.h"

// A cell of a list, which shows one of its rows at a time:
//     class FriendCell : public TableViewCellBase<FriendRow> {
//         void UpdateItemData(const Shared<FriendRow>& row) override { Name->SetText(row->Name); }
//     };
template <class T>
class TableViewCellBase : public engine::Component {
public:
    virtual void UpdateItemData(const engine::Shared<T>& row) = 0;
};

#pragma once

#include "design/shop/ShopItemDatas.h"
#include "save/events/EventCoopMonsterBattleESSave.h"

namespace Define::Item {
enum class Id : int32_t;
}

// The chest of a battle. From a certain stage on, each won stage puts something in, and buying the chest gives all of
// it. In a battle of the city it appears after the first monster between stages.
class RewardBox {
public:
    using Reached = Data::User::EventCoopMonsterBattleESSave;

    explicit RewardBox(Shared<Reached> reached);

    int32_t Content() const; // the item that it contains
    int32_t Saved() const;
    int32_t Enough() const; // the smallest content that is sold
    int32_t Most() const;

    bool IsThere() const; // true if it is visible and on sale
    bool MayBuy() const { return IsThere() && Saved() > 0 && Saved() >= Enough(); }
    bool IsFull() const { return Saved() >= Most(); }
    bool IsLast() const { return m_Reached->IsEventEnd; } // true if it won't get any more
    // Returns true if it is full and hasn't drawn attention to itself for twelve hours, and stores that it does so now.
    bool Boasts() const;

    void Clear() const; // removes the content left over from the last battle

    struct Kind {
        Define::Item::Id Saved;
        ShopItemDatas::JemBoxType Size;
        ShopItemDatas::ShopItemData::Tab Shelf; // the shelf on which it is sold
        const char *Dialog, *Help, *HelpText;
    };
    const Kind& Is;
    Shared<ShopItemDatas::BoxData> Size() const; // null if the shop doesn't have it

private:
    const Shared<Reached> m_Reached;
};

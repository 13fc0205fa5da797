#pragma once

#include "design/shop/ShopItemDatas.h"
#include "save/events/EventCoopMonsterBattleESSave.h"

namespace Define::Item {
enum class Id : int32_t;
}

// The chest of a battle. From some stage on each one won puts something in, and who buys the chest gets all of it. A
// battle of the city has it after the first monster that the player has met there.
class RewardBox {
public:
    using Reached = Data::User::EventCoopMonsterBattleESSave;

    explicit RewardBox(Shared<Reached> reached);

    int32_t Content() const; // an item, of which it holds so many:
    int32_t Saved() const;
    int32_t Enough() const; // to be bought
    int32_t Most() const;

    bool IsThere() const; // and is for sale
    bool MayBuy() const { return IsThere() && Saved() > 0 && Saved() >= Enough(); }
    bool IsFull() const { return Saved() >= Most(); }
    bool IsLast() const { return m_Reached->IsEventEnd; } // nothing more comes into it
    bool Boasts() const;                                  // it is full, and hasn't called for the player for some hours

    void Clear() const; // of what the last battle has left

    struct Kind {
        Define::Item::Id Saved;
        ShopItemDatas::JemBoxType Size;
        ShopItemDatas::ShopItemData::Tab Shelf; // on which it is sold
        const char *Dialog, *Help, *HelpText;
    };
    const Kind& Is;
    Shared<ShopItemDatas::BoxData> Size() const; // or none

private:
    const Shared<Reached> m_Reached;
};

#pragma once

#include "core/define/ActionLog.h"

// Something that nobody has twice, for jewels or for what the island and its stages give.
//     const ItemSale sale{.Item = clothes.itemid, .Cost = clothes.price, .CostType = clothes.currencytype};
struct ItemSale {
    int32_t Item = 0;
    int32_t Cost = 0;     // below 0 when it is not for sale
    int32_t CostType = 0; // the item that pays
    Define::ActionLog::USE_SPOT Use{};
    Define::ActionLog::GET_SPOT Get{};

    bool IsForJewels() const { return CostType == 1 || CostType == 2; }
    int32_t CountMoney() const; // how much the player has of what pays for it
    bool CanPay() const { return CountMoney() >= Cost; }
    // Takes the price and gives the item: the save has both or neither. False when it can't be bought.
    bool Buy() const;

private:
    bool BuyForJewels() const;
    bool BuyForMaterial() const;
    void Exchange() const;
};

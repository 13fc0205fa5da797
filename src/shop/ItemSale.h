#pragma once

#include "core/define/ActionLog.h"

// Sells an item that the player can have only once, for jewels or for materials:
//     const ItemSale sale{.Item = clothes.itemid, .Cost = clothes.price, .CostType = clothes.currencytype};
struct ItemSale {
    int32_t Item = 0;
    int32_t Cost = 0;     // negative if it isn't for sale
    int32_t CostType = 0; // the id of the item with which the player pays
    Define::ActionLog::USE_SPOT Use{};
    Define::ActionLog::GET_SPOT Get{};

    bool IsForJewels() const { return CostType == 1 || CostType == 2; }
    int32_t CountMoney() const; // how much the player has of the item with which they pay
    bool CanPay() const { return CountMoney() >= Cost; }
    // Takes the price and gives the item; if that fails, the save stays unchanged. Returns false if the item can't be
    // bought.
    bool Buy() const;

private:
    bool BuyForJewels() const;
    bool BuyForMaterial() const;
    void Exchange() const;
};

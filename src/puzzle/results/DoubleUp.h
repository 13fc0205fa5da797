#pragma once

#include "design/shop/ShopItemDatas.h"

struct WinParamter;

// The shop's offer to double or triple the event points of a won stage.
struct DoubleUp {
    Shared<ShopItemDatas::ShopItemData> Product; // null if there is no offer
    int32_t Points = 0, Times = 2;

    static DoubleUp Draw(const WinParamter& win);
    int32_t Sum() const { return Times * Points; } // including the points of the stage
    bool IsOfUse() const;                          // true if the event still has rewards for more points
    void Give() const;                             // adds the points; must be part of the purchase
    void Tell(bool isBought) const;                // reports the player's choice to analytics
};

#pragma once

#include "design/shop/ShopItemDatas.h"

struct WinParamter;

// The shop may offer twice the points that a won stage has brought for its event, or three times as many.
struct DoubleUp {
    Shared<ShopItemDatas::ShopItemData> Product; // none when nothing is offered
    int32_t Points = 0, Times = 2;

    static DoubleUp Draw(const WinParamter& win);
    int32_t Sum() const { return Times * Points; } // with those of the stage
    bool IsOfUse() const;                          // the event can still give something for more points
    void Give() const;                             // belongs into the purchase
    void Tell(bool isBought) const;                // the analytics
};

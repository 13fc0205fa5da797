#pragma once

#include "design/shop/ShopItemDatas.h"

struct WinParamter;

// The shop may offer the points that a won stage has brought for its event once more.
struct DoubleUp {
    Shared<ShopItemDatas::ShopItemData> Product; // none when nothing is offered
    int32_t Points = 0;

    static DoubleUp Draw(const WinParamter& win);
    void Give() const; // belongs into the purchase
    void Tell(bool isBought) const;
};

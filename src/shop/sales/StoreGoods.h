#pragma once

#include "shop/sales/SaleItem.h"

struct SaleSettingOrder;

// What the jewel store has for the player on one of its sides, each list in the order in which it is shown.
struct StoreGoods {
    using Sale = Shared<SaleItem>;
    using Tab = SaleItem::Product::Tab;
    static constexpr int32_t PresentProduct = 1500; // for watching an advert

    List<Sale> Subscriptions, Banners, Sets, Singles; // banners are one large picture

    static StoreGoods On(Tab tab);
    void Arrange(const SaleSettingOrder& order); // the products that it names come first, as it says
    bool IsEmpty() const { return Subscriptions.IsEmpty() && Banners.IsEmpty() && Sets.IsEmpty() && Singles.IsEmpty(); }
};

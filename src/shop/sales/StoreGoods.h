#pragma once

#include "shop/sales/SaleItem.h"

struct SaleSettingOrder;

// The products on one tab of the jewel store, each list in the order in which it is shown.
struct StoreGoods {
    using Sale = Shared<SaleItem>;
    using Tab = SaleItem::Product::Tab;
    static constexpr int32_t PresentProduct = 1500; // the present for watching an advert

    List<Sale> Subscriptions, Banners, Sets, Singles; // banners consist of one large image

    static StoreGoods On(Tab tab);
    void Arrange(const SaleSettingOrder& order); // moves the products of this list to the front, in its order
    bool IsEmpty() const { return Subscriptions.IsEmpty() && Banners.IsEmpty() && Sets.IsEmpty() && Singles.IsEmpty(); }
};

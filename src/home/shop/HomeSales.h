#pragma once

#include "home/HomeGame.h"
#include "shop/sales/SaleItem.h"

// What the market has for the player at home: the screens of its sales, and those that open by themselves, one at most
// each time that the home looks for what comes next.
class HomeSales : public HomeConcern {
public:
    using HomeConcern::HomeConcern;
    using Tab = SaleItem::Product::Tab;

    void BeginVisit();
    bool IsDiscountDue();
    bool IsOfferDue(Tab tab); // of sales first, then of offers in steps

    Task<> OnSale_Enter();
    Task<> OnOffer_Enter();
    Task<> OnSaleDiscount_Enter();
    Task<> OnJemBox_Enter();

private:
    bool IsFree() const;
    Task<> ShowOffers(Tab tab, int32_t place);

    Shared<SaleItem> m_Discount, m_Offer;
    int32_t m_Popped = -1; // the product that has opened its screen by itself
    bool m_HasShownDiscount = false;
};

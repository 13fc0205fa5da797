#pragma once

#include "home/HomeGame.h"
#include "shop/sales/SaleItem.h"

// The sales and offers at home: their screens, and which of them opens by itself. At most one does so each time the
// home looks for the next screen.
class HomeSales : public HomeConcern {
public:
    using HomeConcern::HomeConcern;
    using Tab = SaleItem::Product::Tab;

    void BeginVisit();
    bool IsDiscountDue();
    bool IsOfferDue(Tab tab); // call it for Tab::Sale first, which selects the offer; true counts it as shown

    Task<> OnSale_Enter();
    Task<> OnOffer_Enter();
    Task<> OnSaleDiscount_Enter();
    Task<> OnJemBox_Enter();

private:
    bool IsFree() const;
    Task<> ShowOffers(Tab tab, int32_t place);

    Shared<SaleItem> m_Discount, m_Offer;
    int32_t m_Popped = -1; // the product whose screen has opened by itself; -1 for none
    bool m_HasShownDiscount = false;
};

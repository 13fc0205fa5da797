#pragma once

#include "shop/sales/SaleLists.h"

// Sales that appear by themselves: at home, or where the player lacks something.
class SaleOffers {
public:
    using Sale = Shared<SaleItem>;

    SaleOffers(SaleCatalog& catalog, SaleLists& lists) : m_Catalog(catalog), m_Lists(lists) {}

    // Returns the special offer of this product, or null. If it starts now, that is saved.
    Sale GetSpecialOfferItemByShopId(int32_t shopId, bool ignoresChance = false);
    bool IsValidSpecialOfferItemByShopId(int32_t shopId) {
        return GetSpecialOfferItemByShopId(shopId, true) != nullptr;
    }
    Sale GetSpecialOfferItem(int32_t offerId);
    Sale GetSaleDiscountItem(); // a temporary discount, or null
    Sale GetOfferPopupItem();   // the offer that must appear by itself now, or null

    List<Sale> GetOfferList(SaleSettingDatas::OfferType type, bool withSteps) const; // most urgent first
    static List<Sale> SortOfferOrder(const List<Shared<SaleSettingOfferOrder>>& orders, const List<Sale>& sales);

    void AnnounceSales(); // adds sales to the news

private:
    SaleCatalog& m_Catalog;
    SaleLists& m_Lists;
};

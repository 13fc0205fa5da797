#pragma once

#include "shop/sales/SaleLists.h"

// Sales that come to the player: by themselves at home, or where something is lacking.
class SaleOffers {
public:
    using Sale = Shared<SaleItem>;

    SaleOffers(SaleCatalog& catalog, SaleLists& lists) : m_Catalog(catalog), m_Lists(lists) {}

    // The special offer of this product for the player, or none. It may begin now, which the save then knows.
    Sale GetSpecialOfferItemByShopId(int32_t shopId, bool ignoresChance = false);
    bool IsValidSpecialOfferItemByShopId(int32_t shopId) {
        return GetSpecialOfferItemByShopId(shopId, true) != nullptr;
    }
    Sale GetSpecialOfferItem(int32_t offerId);
    Sale GetSaleDiscountItem(); // a price that is lower for a while
    Sale GetOfferPopupItem();   // what appears by itself now

    List<Sale> GetOfferList(SaleSettingDatas::OfferType type, bool withSteps) const; // the most urgent first
    static List<Sale> SortOfferOrder(const List<Shared<SaleSettingOfferOrder>>& orders, const List<Sale>& sales);

    void AnnounceSales(); // among the news

private:
    SaleCatalog& m_Catalog;
    SaleLists& m_Lists;
};

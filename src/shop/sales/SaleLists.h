#pragma once

#include "shop/sales/SaleCatalog.h"
#include "shop/sales/SaleItem.h"

// The sales that this player can buy now, by tab of the shop and all together. A tab is only updated by
// CreateOnSaleDict, so call IsOnSale before selling:
//     ShopManager::Instance()->Lists->CreateOnSaleDict(Tab::Sale);
class SaleLists {
public:
    using Tab = ShopItemDatas::ShopItemData::Tab;
    using Sale = Shared<SaleItem>;
    using Sales = Dict<int32_t, Sale>; // by offer id, in the server's order

    explicit SaleLists(SaleCatalog& catalog) : m_Catalog(catalog) {}

    void CreateOnSaleDict(Tab tab);
    void CreateOnSaleDict(); // all tabs
    void ClearOnSaleDict();
    const Sales& GetSaleDict(Tab tab);
    const Sales& GetSaleDict() const { return m_All; }

    List<Sale> GetSaleItemByShopIds(int32_t shopId, bool onSaleOnly) const;
    Sale GetSaleItemByShopId(int32_t shopId) const; // one that can be bought now, or null
    Sale GetSaleItemByOfferId(int32_t offerId, bool onSaleOnly) const;
    Sale GetSaleItemByProductId(const Text& productId) const; // the store's id of the product
    List<Sale> GetIncludeItemSaleItem(const List<int32_t>& itemIds) const;
    Sale GetFirstEndSaleItem() const;
    Sale GetLastEndSaleItem() const;
    Sale GetVipSaleItem(); // the subscription; null if it isn't on sale
    bool IsOnSale(Tab tab);
    Sale GetDailySaleItem(); // the offer of the day, or null; starts the next one if it is due

    // Returns the player's record of a sale, which is started or renewed if its setting says so. Null if the sale isn't
    // for this player. A new record isn't in the save yet.
    static Shared<Data::User::Shop::SaleInfo> GetSaleInfo(const SaleCatalog::Setting& setting, int64_t now,
                                                          bool ignoresChance);
    static Sale CreateSaleItem(const SaleCatalog::Setting& setting, const Shared<Data::User::Shop::SaleInfo>& record);
    // Creates the sale with the player's record, even if it is over.
    static Sale CreateSaleItem(const SaleCatalog::Setting& setting);
    static bool HaveAlreadyUniqueItem(const SaleSettingDatas::SaleSettingData& setting);

    void Remove(const Sale& sale); // from its tab, and from the list of all sales

private:
    static bool KeepOneSpecialOffer(Sales& sales, int64_t now); // returns whether the player's records have changed

    SaleCatalog& m_Catalog;
    Dict<Tab, Sales> m_Tabs = Dict<Tab, Sales>::Empty();
    Sales m_All = Sales::Empty();
};

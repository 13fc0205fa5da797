#pragma once

#include "shop/sales/SaleCatalog.h"
#include "shop/sales/SaleItem.h"

// What this player can buy now: a list for each tab of the shop, and all of them together. A tab stays as it is until
// somebody lets it be made anew; before selling ask IsOnSale.
//     ShopManager::Instance()->Lists->CreateOnSaleDict(Tab::Sale);
class SaleLists {
public:
    using Tab = ShopItemDatas::ShopItemData::Tab;
    using Sale = Shared<SaleItem>;
    using Sales = Dict<int32_t, Sale>; // by offer, in the server's order

    explicit SaleLists(SaleCatalog& catalog) : m_Catalog(catalog) {}

    void CreateOnSaleDict(Tab tab);
    void CreateOnSaleDict(); // all tabs
    void ClearOnSaleDict();
    const Sales& GetSaleDict(Tab tab);
    const Sales& GetSaleDict() const { return m_All; }

    List<Sale> GetSaleItemByShopIds(int32_t shopId, bool onSaleOnly) const;
    Sale GetSaleItemByShopId(int32_t shopId) const; // one that can be bought, or none
    Sale GetSaleItemByOfferId(int32_t offerId, bool onSaleOnly) const;
    Sale GetSaleItemByProductId(const Text& productId) const; // of the store
    List<Sale> GetIncludeItemSaleItem(const List<int32_t>& itemIds) const;
    Sale GetFirstEndSaleItem() const;
    Sale GetLastEndSaleItem() const;
    Sale GetVipSaleItem(); // the subscription, or none
    bool IsOnSale(Tab tab);
    Sale GetDailySaleItem();

    // The player's record of a sale, begun or renewed as its setting says; none when it is not for this player. A new
    // one isn't in the save yet.
    static Shared<Data::User::Shop::SaleInfo> GetSaleInfo(const SaleCatalog::Setting& setting, int64_t now,
                                                          bool ignoresChance);
    static Sale CreateSaleItem(const SaleCatalog::Setting& setting, const Shared<Data::User::Shop::SaleInfo>& record);
    static Sale CreateSaleItem(const SaleCatalog::Setting& setting); // as the player has met it, over or not
    static bool HaveAlreadyUniqueItem(const SaleSettingDatas::SaleSettingData& setting);

    void Remove(const Sale& sale); // out of its tab and of all

private:
    static bool KeepOneSpecialOffer(Sales& sales, int64_t now); // whether the player's records have changed

    SaleCatalog& m_Catalog;
    Dict<Tab, Sales> m_Tabs = Dict<Tab, Sales>::Empty();
    Sales m_All = Sales::Empty();
};

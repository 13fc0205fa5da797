#pragma once

#include "design/shop/SaleSettingDatas.h"
#include "design/shop/ShopItemDatas.h"
#include "save/shop/Shop.h"

struct PItem;

// A sale for this player: the server's setting, the product, its price in the store, and how often the player has
// bought it. Offers in steps sell one product after the other:
//     if (const Shared<SaleItem> sale = ...; sale && sale->IsOnSale()) Price->SetText(sale->GetFormattedPrice());
class SaleItem {
public:
    using Product = ShopItemDatas::ShopItemData;

    Shared<SaleSettingDatas::SaleSettingData> mSaleSetting;
    Shared<ShopItemDatas::SpecialOfferItemData> mSpecialOfferData; // the steps; null for other sales
    Shared<Data::User::Shop::SaleInfo> mPlayerSaleInfo;

    // Returns the product that is on sale now. For an offer in steps this is the current step.
    Shared<Product> mShopData() const;
    Shared<PItem> mPItem() const; // null if it isn't sold for money
    void SetShopData(const Shared<Product>& aShopData) { m_ShopData = aShopData; }
    void SetPItem(const Shared<PItem>& aPItem) { m_PItem = aPItem; }

    void SetSpecialOfferShopData(); // finds the products of all steps
    Shared<Product> GetSpecialOfferShopData(int32_t step) const;
    Shared<PItem> GetSpecialOfferPItem(int32_t step) const;
    int32_t CountSteps() const { return m_Steps.Count(); }
    int32_t GetSpecialOfferClearStage() const; // the stage from which the offer is available

    // Returns whether it can be bought now. Marks an expired sale as sold out in the player's record, so call it only
    // once, and not while sorting.
    bool IsOnSale();
    bool IsSoldOut() const { return IsSoldOut(*mSaleSetting, *mPlayerSaleInfo); }
    bool IsInSaleTime() const { return IsInSaleTime(*mSaleSetting, *mPlayerSaleInfo); }
    static bool IsSoldOut(const SaleSettingDatas::SaleSettingData& aSaleSetting,
                          const Data::User::Shop::SaleInfo& aPlayerSaleInfo);
    static bool IsInSaleTime(const SaleSettingDatas::SaleSettingData& aSaleSetting,
                             const Data::User::Shop::SaleInfo& aPlayerSaleInfo);
    bool IsRemainTransaction() const; // paid or to be paid later, and not delivered yet
    void ForceSoldOut();
    void CountPurchase(); // only counts sales with a limit; the caller saves
    // Counts a refusal, for offers that pause after several of them. Call it if the offer had opened by itself; the
    // caller saves.
    void CountRefusal();

    int64_t EndTime() const { return mPlayerSaleInfo->endtime; } // Unix seconds
    bool HaveEndTime() const { return EndTime() > 0; }
    Product::Tab ShopMode() const; // None without a product
    bool HaveUniqueItem() const;
    bool HaveLimit() const;
    bool NeedSaveSaleInfo() const;
    bool IsSubscription() const;

    Text LocalizedName() const;
    Text GetFormattedPrice() const;
    static Text PriceOf(const Product& product, const Shared<PItem>& item); // as buttons show it
    int32_t GetCost() const; // in whole units of the store's currency, or of the item with which the player pays

private:
    struct Step {
        Shared<Product> Sold;
        Shared<PItem> Item;
    };
    const Step* Present() const; // null for a single product

    Shared<Product> m_ShopData;
    Shared<PItem> m_PItem;
    List<Step> m_Steps;
};

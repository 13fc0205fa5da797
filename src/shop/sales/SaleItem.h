#pragma once

#include "design/shop/SaleSettingDatas.h"
#include "design/shop/ShopItemDatas.h"
#include "save/shop/Shop.h"

struct PItem;

// A sale as this player meets it: what the server has planned, the product, its price in the store, and what the player
// has bought of it. An offer in steps sells one product after the other.
//     if (const Shared<SaleItem> sale = ...; sale && sale->IsOnSale()) Price->SetText(sale->GetFormattedPrice());
class SaleItem {
public:
    using Product = ShopItemDatas::ShopItemData;

    Shared<SaleSettingDatas::SaleSettingData> mSaleSetting;
    Shared<ShopItemDatas::SpecialOfferItemData> mSpecialOfferData; // of an offer in steps
    Shared<Data::User::Shop::SaleInfo> mPlayerSaleInfo;

    // What is on offer now: of an offer in steps the present one, until its record resets the count.
    Shared<Product> mShopData() const;
    Shared<PItem> mPItem() const; // none for what jewels or tickets buy
    void SetShopData(const Shared<Product>& aShopData) { m_ShopData = aShopData; }
    void SetPItem(const Shared<PItem>& aPItem) { m_PItem = aPItem; }

    void SetSpecialOfferShopData(); // looks the steps up
    Shared<Product> GetSpecialOfferShopData(int32_t step) const;
    Shared<PItem> GetSpecialOfferPItem(int32_t step) const;
    int32_t CountSteps() const { return m_Steps.Count(); }
    int32_t GetSpecialOfferClearStage() const; // from this stage on

    // Whether it can be bought now. One whose time is over counts as sold out from then on, so asking can change the
    // player's record: ask once, and not while sorting.
    bool IsOnSale();
    bool IsSoldOut() const { return IsSoldOut(*mSaleSetting, *mPlayerSaleInfo); }
    bool IsInSaleTime() const { return IsInSaleTime(*mSaleSetting, *mPlayerSaleInfo); }
    static bool IsSoldOut(const SaleSettingDatas::SaleSettingData& aSaleSetting,
                          const Data::User::Shop::SaleInfo& aPlayerSaleInfo);
    static bool IsInSaleTime(const SaleSettingDatas::SaleSettingData& aSaleSetting,
                             const Data::User::Shop::SaleInfo& aPlayerSaleInfo);
    bool IsRemainTransaction() const; // paid for, and not received yet
    void ForceSoldOut();
    void CountPurchase(); // of one with a limit; the caller saves
    void CountRefusal();  // of one that spares who always refuses; it had opened by itself. The caller saves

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
    int32_t GetCost() const; // whole units of the store's currency, or of what the game takes

private:
    struct Step {
        Shared<Product> Sold;
        Shared<PItem> Item;
    };
    const Step* Present() const; // none for a product alone

    Shared<Product> m_ShopData;
    Shared<PItem> m_PItem;
    List<Step> m_Steps;
};

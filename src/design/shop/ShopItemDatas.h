#pragma once

#include "core/Prelude.h"

// The products of the shop.
struct ShopItemDatas {
    // What one unit of a product grants.
    struct Item {
        ENUM(ItemType, int32_t, Normal, Mewkin, Biology);
        ItemType type = ItemType::Normal;
        int32_t itemid = 0;
        int32_t num = 0;

        Item() = default;
        Item(int32_t itemid, int32_t num) : itemid(itemid), num(num) {}
        Text NumString() const { return std::to_string(num); }
        bool IsUniqueItem() const;
        DESCRIBED(Item);
    };

    struct ShopItemData {
        ENUM(Tab, int32_t, None = -1, Purchase, Vip, Jewel, Sale, SpecialOffer, JemBox, SeasonPassESTicket,
             CoopMonsterBattleESRewardBox, SaleDiscount, CoopMonsterBattleNSRewardBox, SeasonPassNSTicket, _tabMax);
        ENUM(CostType, int32_t, Money, Jewels, VipTickets);

        int32_t id = 0;
        int32_t tab = 0;
        int32_t costtype = 0; // a CostType
        int32_t cost = 0;     // yen for money
        int32_t pid = 0;
        Text productid; // in the store, like the next three
        Text child_productid;
        Text productid_dev;
        Text child_productid_dev;
        float doller = 0;
        Text image;
        Text itemimage; // in place of the icon of the first item
        bool sale = false;
        List<Shared<Item>> items;
        int32_t discountsource = 0; // the product at its full price

        ShopItemData() = default;
        // With items of its own, which a sale may replace.
        ShopItemData(const ShopItemData& product);

        const Text& ProductId() const { return productid; }
        const Text& ChildProductId() const { return child_productid; }
        Text KeyName() const { return "SHOPITEM_" + Text(std::to_string(id)); }
        Text KeyDesc() const { return "SHOPITEM_DESC_" + Text(std::to_string(id)); }
        // A product that starts with a booster is called like it.
        Text LocalizedName() const;
        Text LocalizedDesc() const;

        // Only entries that grant something count as items.
        Shared<Item> GetFirstItem() const;
        bool CheckHaveItem() const { return GetFirstItem() != nullptr; }
        bool CheckHaveItem(int32_t itemid) const;
        struct Jewels {
            int32_t Paid = 0, Free = 0;
            friend bool operator==(Jewels a, Jewels b) = default;
        };
        Jewels GetJewels() const;

        DESCRIBED(ShopItemData);

    private:
        ShopItemData& operator=(const ShopItemData& product) = default;
    };

    // The steps of an offer, each after the one before was bought.
    struct SpecialOfferItemData {
        int32_t id = 0;
        List<int32_t> shopitemids;
        DESCRIBED(SpecialOfferItemData);
    };

    // A box that fills with each stage won, and can then be bought.
    struct BoxData {
        int32_t id = 0;
        int32_t addperstage = 0;
        int32_t purchasable = 0; // from so many on
        int32_t maxsaving = 0;
        DESCRIBED(BoxData);
    };
    ENUM(JemBoxType, int32_t, Normal = 1, CoopMonsterBattleESReward, CoopMonsterBattleNSReward);

    int32_t version = 0;
    Dict<int32_t, Shared<ShopItemData>> datas = Dict<int32_t, Shared<ShopItemData>>::Empty();
    Dict<int32_t, Shared<SpecialOfferItemData>> specialofferdatas =
        Dict<int32_t, Shared<SpecialOfferItemData>>::Empty();
    Dict<int32_t, Shared<BoxData>> jemboxdatas = Dict<int32_t, Shared<BoxData>>::Empty();

    // None when the table lacks it.
    Shared<BoxData> GetBoxData(JemBoxType type) const { return jemboxdatas.Get(static_cast<int32_t>(type)); }

    DESCRIBED(ShopItemDatas);
};

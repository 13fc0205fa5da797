#pragma once

#include "core/Prelude.h"

// The products of the shop.
struct ShopItemDatas {
    // An item that the product contains.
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
        int32_t cost = 0;     // in yen if it is paid with money
        int32_t pid = 0;      // not used
        Text productid;       // id in the store, like the next three
        Text child_productid;
        Text productid_dev;       // not used
        Text child_productid_dev; // not used
        float doller = 0;
        Text image;
        Text itemimage; // used instead of the icon of the first item
        bool sale = false;
        List<Shared<Item>> items;
        int32_t discountsource = 0; // id of the same product at its full price

        ShopItemData() = default;
        // Copies the items, too, since a sale may replace them. The copies have the type Normal.
        ShopItemData(const ShopItemData& product);

        const Text& ProductId() const { return productid; }
        const Text& ChildProductId() const { return child_productid; }
        Text KeyName() const { return "SHOPITEM_" + Text(std::to_string(id)); }
        Text KeyDesc() const { return "SHOPITEM_DESC_" + Text(std::to_string(id)); }
        // Returns the name of the first item if that is a booster, otherwise the product's own name.
        Text LocalizedName() const;
        Text LocalizedDesc() const;

        // Entries that grant nothing don't count as items.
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

    // An offer with several steps. Each one is available after the previous one has been bought.
    struct SpecialOfferItemData {
        int32_t id = 0;
        List<int32_t> shopitemids;
        DESCRIBED(SpecialOfferItemData);
    };

    // A box that is filled with each won stage, until the player buys its content.
    struct BoxData {
        int32_t id = 0;
        int32_t addperstage = 0;
        int32_t purchasable = 0; // content from which on it can be bought
        int32_t maxsaving = 0;
        DESCRIBED(BoxData);
    };
    ENUM(JemBoxType, int32_t, Normal = 1, CoopMonsterBattleESReward, CoopMonsterBattleNSReward);

    int32_t version = 0;
    Dict<int32_t, Shared<ShopItemData>> datas = Dict<int32_t, Shared<ShopItemData>>::Empty();
    Dict<int32_t, Shared<SpecialOfferItemData>> specialofferdatas =
        Dict<int32_t, Shared<SpecialOfferItemData>>::Empty();
    Dict<int32_t, Shared<BoxData>> jemboxdatas = Dict<int32_t, Shared<BoxData>>::Empty();

    // Returns null if the table lacks this box.
    Shared<BoxData> GetBoxData(JemBoxType type) const { return jemboxdatas.Get(static_cast<int32_t>(type)); }

    DESCRIBED(ShopItemDatas);
};

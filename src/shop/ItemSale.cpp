/*
 * Sells a single item for jewels or materials. Buy() checks the sale, picks the path by CostType,
 * and does the extra work for the heroine's designs around it. Jewels go through
 * ShopManager::BuyShopItem() with a product built for this sale; materials go through Exchange(),
 * run inside SaveSnapshot::Try().
 */
#include "shop/ItemSale.h"

#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"

static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

int32_t ItemSale::CountMoney() const { return IsForJewels() ? Items().Jewel() : Items().GetItemNum(CostType); }

bool ItemSale::BuyForJewels() const {
    const auto product = New<ShopManager::Product>();
    product->id = Item;
    product->cost = Cost;
    product->costtype = static_cast<int32_t>(ShopManager::Product::CostType::Jewels);
    const auto item = New<ShopItemDatas::Item>();
    item->itemid = Item;
    item->num = 1;
    product->items = List<Shared<ShopItemDatas::Item>>::Empty();
    product->items.Add(item);
    // The product exists just for this call and isn't taken from the shop's table, so it borrows
    // the item's id.
    return ShopManager::Instance()->BuyShopItem({.Product = product, .Use = Use, .UseId = Item, .Get = Get});
}

void ItemSale::Exchange() const {
    const int64_t now = DateTimeUtil::NowSeconds();
    // Taken before AddItem() lowers it: 12 owned at a cost of 5 is logged as 12 before and 7
    // after.
    const int32_t before = Items().GetItemNum(CostType);
    Items().AddItemWithActionLog(Item, 1, Get, Item, 0, false);
    Items().AddItem(CostType, -Cost, now);
    ActionLog::Send_item_uses({.item_id = CostType,
                               .use_num = Cost,
                               .num_before = before,
                               .num_after = before - Cost,
                               .source = Use,
                               .source_id1 = Item,
                               .use_id = now},
                              false);
}

bool ItemSale::Buy() const {
    // Owning one already ends the sale, so a repeated call can't charge twice; a cost of 0 is
    // accepted.
    if (Cost < 0 || Items().GetItemNum(Item) > 0 || !CanPay()) return false;
    const Data::UserData::Together together;
    // Adds designs for the heroine without a notice, since the player has just seen them in the shop.
    const bool isHome = ItemHelper::IsMirelSelectBuilding(Item);
    if (isHome) Items().AddMirelSelectBuilding(Item, 1, false);
    const bool isBought = IsForJewels() ? BuyForJewels() : BuyForMaterial();
    // ShopManager takes its snapshot after the design was added, so restoring that snapshot
    // doesn't remove the design.
    if (isHome && !isBought) Items().mItemInventry.Remove(Item); // even an entry of 0 would add to the cat power
    // It may have been the last item that needed a certain material.
    if (isBought) Items().UpdateListRequiredMaterialYet();
    return isBought;
}

bool ItemSale::BuyForMaterial() const {
    if (!Data::SaveSnapshot::Try(Format("The item {0}", Item), [this] { Exchange(); })) return false;
    // The jewel path needs no such call, since BuyShopItem() makes it.
    ActionLog::SendStack();
    return true;
}

/*
 * Counts the player's money for clothes and sells them. Buy() turns down what can't be sold, then
 * takes one of two paths: jewels go through ShopManager::BuyShopItem() with a product made on the
 * spot, while materials are exchanged directly in the player's items. Both paths log the purchase
 * as BuyAvator with the clothes' id.
 */
#include "shop/ClothesShop.h"

#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"

namespace ClothesShop {
namespace {

using Define::ActionLog::GET_SPOT;
using Define::ActionLog::USE_SPOT;

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

bool BuyForJewels(const Clothes& clothes) {
    const auto product = New<ShopManager::Product>();
    product->id = clothes.itemid;
    product->cost = clothes.price;
    product->costtype = static_cast<int32_t>(ShopManager::Product::CostType::Jewels);
    const auto item = New<ShopItemDatas::Item>();
    item->itemid = clothes.itemid;
    item->num = 1;
    product->items = List<Shared<ShopItemDatas::Item>>::Empty();
    product->items.Add(item);
    // BuyShopItem() checks the balance again, takes the jewels and calls OnBuyShopItem, whose
    // listeners get this temporary product with the clothes' id as its own.
    return ShopManager::Instance()->BuyShopItem(
        {.Product = product, .Use = USE_SPOT::BuyAvator, .UseId = clothes.itemid, .Get = GET_SPOT::BuyAvator});
}

void BuyForMaterial(const Clothes& clothes) {
    const int64_t now = DateTimeUtil::NowSeconds();
    // Read before the price is taken, since the log derives the new number from it: with 50 owned
    // and a price of 30 it reports 20.
    const int32_t before = Items().GetItemNum(clothes.currencytype);
    const Data::UserData::Together together;
    Items().AddItemWithActionLog(clothes.itemid, 1, GET_SPOT::BuyAvator, clothes.itemid, 0, false);
    Items().AddItem(clothes.currencytype, -clothes.price, now);
    ActionLog::Send_item_uses({.item_id = clothes.currencytype,
                               .use_num = clothes.price,
                               .num_before = before,
                               .num_after = before - clothes.price,
                               .source = USE_SPOT::BuyAvator,
                               .source_id1 = clothes.itemid,
                               .use_id = now},
                              false);
}

} // namespace

int32_t CountMoney(const Clothes& clothes) {
    return clothes.IsCostJewel() ? Items().Jewel() : Items().GetItemNum(clothes.currencytype);
}

bool Buy(const Clothes& clothes) {
    // A price of 0 passes, a negative one never does.
    if (clothes.price < 0 || Items().HasDressUpItem(clothes.itemid) || !CanPay(clothes)) return false;
    if (clothes.IsCostJewel()) return BuyForJewels(clothes);
    try {
        BuyForMaterial(clothes);
    } catch (const std::exception& error) {
        Log::Error(Format("The clothes {0} can't be granted: {1}", clothes.itemid, error.what()));
        return false;
    }
    // Needed on this path only, since BuyShopItem() sends the stack itself.
    ActionLog::SendStack();
    return true;
}

} // namespace ClothesShop

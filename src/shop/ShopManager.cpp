/*
 * Carries out purchases against the player's save. BuyShopItem() is the centre: it checks the
 * price and the box, then Exchange() grants the goods, empties a box, runs the caller's Also and
 * takes the price under one snapshot, and only after success are the logs sent and the listeners
 * called. BuySaleItem() wraps it to count the sale. Failures inside the exchange travel as
 * exceptions, which Exchange() turns into false after restoring the save.
 */
#include "shop/ShopManager.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "analytics/SessionLogs.h"
#include "analytics/ShopLogs.h"
#include "core/DateTimeUtil.h"
#include "core/hooks/ShopHooks.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/companions/Mewkin.h"
#include "save/items/Item.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleOffers.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/UiHooks.h"

#include <algorithm>
#include <iterator>

COMPONENT(ShopManager);

namespace {

using Define::ActionLog::USE_SPOT;
using Define::Item::Id;
using Product = ShopItemDatas::ShopItemData;

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

// Items of which a product always gives one, whatever number it contains: endless periods, and items that the player
// can own only once.
constexpr struct {
    int32_t First, Last;
} Single[] = {{100, 106},     {11001, 11808}, {20001, 29998},  {30001, 39998},
              {70000, 79998}, {80000, 89998}, {100000, 179998}};

// Looks the id up in ranges that include both ends: item 103 with num 5 gives 1, whereas 107 with
// num 5 gives 5.
int32_t CountOf(const ShopItemDatas::Item& item) {
    for (const auto& range : Single)
        if (item.itemid >= range.First && item.itemid <= range.Last) return 1;
    return item.num;
}

int64_t SourceOf(const ShopManager::Purchase& purchase) {
    return purchase.GetId != 0 ? purchase.GetId : purchase.Product->id;
}

// Gives paid jewels, which are stored with their price.
void GrantJewels(int32_t num, const ShopManager::Purchase& purchase) {
    const int32_t before = Items().PaidJewel();
    Items().AddPaidJewel(num, purchase.Product->doller);
    ActionLog::Send_item_gets({static_cast<int32_t>(Id::PaidJewel), num, before, Items().PaidJewel(), purchase.Get,
                               DateTimeUtil::NowSeconds(), SourceOf(purchase), 0, true, false});
}

// Paid jewels take a path of their own because they are stored with a price. Other Normal items go
// by their own id, with the number from CountOf(); for the remaining types the item's id is only
// an offset from a base id, and one is given whatever num says.
void Grant(const ShopItemDatas::Item& item, const ShopManager::Purchase& purchase) {
    const int64_t source = SourceOf(purchase);
    if (item.type == ShopItemDatas::Item::ItemType::Normal && item.itemid == static_cast<int32_t>(Id::PaidJewel))
        return GrantJewels(item.num, purchase);
    const Shared<Data::UserData> data = Data::UserData::Instance();
    using enum ShopItemDatas::Item::ItemType;
    if (item.type == Normal)
        return Items().AddItemWithActionLog(item.itemid, CountOf(item), purchase.Get, source, 0, false);
    const int32_t first = static_cast<int32_t>(item.type == Mewkin ? Id::ShopMewkin : Id::ShopEnvironmentBiology);
    Items().AddItemWithActionLog(first + item.itemid, 1, purchase.Get, source, 0, false);
}

void TellUse(Id id, int32_t num, int32_t before, const ShopManager::Purchase& purchase) {
    // A payment may come from just one of two balances; the other part is 0 and gets no log.
    if (num <= 0) return;
    ActionLog::ActionLog_item_use_other use{.item_id = id,
                                            .use_num = num,
                                            .num_before = before,
                                            .num_after = before - num,
                                            .source = purchase.Use,
                                            .source_id1 = purchase.UseId,
                                            .use_id = DateTimeUtil::NowSeconds()};
    if (purchase.Use == USE_SPOT::AfeterPlayStage) use.play_id = ActionLogManager::Instance()->playid;
    ActionLog::Send_item_uses(use, false);
}

// Products that contain what the player has collected in a box.
constexpr struct Box {
    // Product is the shop's id, Saved the item whose number is the box's filling, and Size selects
    // the entry that tells how full it must be.
    int32_t Product;
    Id Saved;
    ShopItemDatas::JemBoxType Size;
    bool IsOfEvent;
} Boxes[] = {{110000405, Id::JewelBox, ShopItemDatas::JemBoxType::Normal, false},
             {110000406, Id::CoopMonsterBattleESRewardBox, ShopItemDatas::JemBoxType::CoopMonsterBattleESReward, true},
             {110000408, Id::CoopMonsterBattleNSRewardBox, ShopItemDatas::JemBoxType::CoopMonsterBattleNSReward, true}};

const Box* BoxOf(const Product& product) {
    const auto* box = std::ranges::find(Boxes, product.id, &Box::Product);
    return box == std::end(Boxes) ? nullptr : box;
}

Nullable<int32_t> ContentOf(const Box& box) {
    if (!box.IsOfEvent) return static_cast<int32_t>(Id::PaidJewel);
    return ShopHooks::ContentOfRewardBox(static_cast<int32_t>(box.Saved));
}

// Does nothing for ordinary products, for which saved is 0. A box is emptied completely: with 300
// saved, the player gets 300 of the content, the counter drops by 300, and the log shows 300 used
// out of 300.
void GrantBox(const ShopManager::Purchase& purchase) {
    const Box* box = BoxOf(*purchase.Product);
    const int32_t saved = box ? Items().GetItemNum(box->Saved) : 0;
    if (saved < 1) return;
    // Value() relies on BuyShopItem() having turned down boxes without known content.
    if (const int32_t content = ContentOf(*box).Value(); content == static_cast<int32_t>(Id::PaidJewel))
        GrantJewels(saved, purchase);
    else Items().AddItemWithActionLog(content, saved, purchase.Get, SourceOf(purchase), 0, false);
    Items().AddItem(box->Saved, -saved, DateTimeUtil::NowSeconds());
    TellUse(box->Saved, saved, saved, purchase);
}

// Pays with tickets of the subscription.
void PayTickets(const ShopManager::Purchase& purchase) {
    const int32_t free = Items().mFreeVipTicket, paid = Items().mVipTicket;
    const auto spent = Items().SubVipTicket(purchase.Product->cost);
    TellUse(Id::VipTicket, spent.mPaid, paid, purchase);
    TellUse(Id::FreeVipTicket, spent.mFree, free, purchase);
}

void Pay(const ShopManager::Purchase& purchase) {
    const Product& product = *purchase.Product;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Nothing is deducted here. Only products with a productid enter the record of purchases.
    if (purchase.IsPaidFor) {
        if (!product.productid.IsEmpty()) data->mActRecord->AddPurchaseLog(product.id, product.doller, product.cost);
        return;
    }
    if (product.costtype == static_cast<int32_t>(Product::CostType::VipTickets)) return PayTickets(purchase);
    // What gets here costs jewels: BuyShopItem() has run CanPay(), which refuses cost types other
    // than jewels and tickets.
    const int32_t free = Items().mFreeJewel, paid = Items().mPaidJewel;
    const auto spent = Items().SubJewel(product.cost);
    const Data::User::ActiionLogSaves& last = *data->mActionLogSaves;
    const auto [chargeRank, arppuRank] = UiHooks::SpendingSegments();
    ActionLog::Send_currency_spends({.spend_type = purchase.Use,
                                     .related_id = product.id,
                                     .num = 1,
                                     .cost = spent.mValue,
                                     .cost_detail = spent.mDetail,
                                     .spend_free_ccy = spent.mFree,
                                     .spend_paid_ccy = spent.mPaid,
                                     .stage_type = last.mLastStageType,
                                     .ev_id = last.mLastEventID,
                                     .stage_id = last.GetLastStageID(),
                                     .prev_free_ccy = free,
                                     .prev_paid_ccy = paid,
                                     .charge_rank = chargeRank,
                                     .arppu_rank = arppuRank,
                                     .charge_value = data->mActRecord->GetPurchaseAmount(30, false)},
                                    false);
    TellUse(Id::FreeJewel, spent.mFree, free, purchase);
    TellUse(Id::PaidJewel, spent.mPaid, paid, purchase);
    data->mActRecord->AddJewelConsumeLog(product.id, product.cost);
}

// Gives the items and takes the price. If that fails halfway, everything is undone, since the next try would give some
// items again.
bool Exchange(const ShopManager::Purchase& purchase) {
    const Data::UserData::Together together;
    const Data::SaveSnapshot before;
    try {
        for (const auto& item : purchase.Product->items)
            if (item && item->num > 0) Grant(*item, purchase);
        GrantBox(purchase);
        // Runs before the price is taken but inside the try, so a std::exception thrown by it
        // cancels the purchase too.
        if (purchase.Also) purchase.Also();
        Pay(purchase);
        return true;
    } catch (const std::exception& error) {
        Log::Error(Format("The product {0} can't be granted: {1}", purchase.Product->id, error.what()));
        before.Restore();
        ActionLog::Send_error_research({.title = "ShopManager.BuyShopItem Exception", .body = error.what()});
        return false;
    }
}

} // namespace

// The order matters: the lists are built from the catalog and the offers from both, so the class
// must declare the members in this order as well.
ShopManager::ShopManager()
    : Catalog(std::make_unique<SaleCatalog>()),
      Lists(std::make_unique<SaleLists>(*Catalog)),
      Offers(std::make_unique<SaleOffers>(*Catalog, *Lists)),
      Buying(std::make_unique<Purchases>()) {}
// Defined here because the header only declares the parts' classes, and unique_ptr needs the full
// types to delete them.
ShopManager::~ShopManager() = default;

Shared<Product> ShopManager::Find(int32_t id) {
    const Shared<ShopItemDatas> products = GetTables().mShopItemDatas;
    return products ? products->datas.Get(id) : nullptr;
}

// Refuses negative costs first, since even an empty balance would cover them. Products for money,
// and unknown cost types, end at the final false.
bool ShopManager::CanPay(const Product& product) {
    if (product.cost < 0) return false;
    switch (static_cast<Product::CostType>(product.costtype)) {
        case Product::CostType::Jewels: return Items().Jewel() >= product.cost;
        case Product::CostType::VipTickets: return Items().AllVipTicket() >= product.cost;
        case Product::CostType::Money: break;
    }
    return false;
}

bool ShopManager::HasContent(const Product& product) {
    const Box* box = BoxOf(product);
    if (!box) return true;
    const auto size = GetTables().mShopItemDatas->GetBoxData(box->Size);
    // At least 1 is required even if the size is missing or its purchasable is 0, so an empty box
    // never counts; with purchasable 500, 499 saved are too few.
    return ContentOf(*box).HasValue() && Items().GetItemNum(box->Saved) >= std::max(size ? size->purchasable : 0, 1);
}

bool ShopManager::BuySaleItem(SaleItem& sale, Purchase purchase) {
    purchase.Product = sale.mShopData();
    // The caller's Also is copied into the lambda before the assignment replaces it. Holding the
    // sale by reference is enough, since BuyShopItem() runs the lambda before it returns.
    purchase.Also = [&sale, also = purchase.Also] {
        sale.CountPurchase();
        if (also) also();
    };
    // CountPurchase() may already have run when a later step fails, so the record is put back from
    // this copy.
    const Data::User::Shop::SaleInfo before = *sale.mPlayerSaleInfo;
    if (BuyShopItem(purchase)) return true;
    *sale.mPlayerSaleInfo = before;
    return false;
}

Task<> ShopManager::CheckRemoteABLoaded(Shared<Product> product) {
    auto items = List<int32_t>::Empty();
    for (const auto& item : product->items) items.Add(item->itemid);
    // Goes round until a check succeeds; there is no limit. The popup's answer becomes the count
    // for its next showing, and each round uses a fresh Reply.
    for (int32_t tries = 0;; tries = co_await PopupManager::ShowRemoteABDLError(tries)) {
        const Reply<bool> loaded;
        ItemHelper::CheckRemoteABLoaded(items, loaded);
        if (co_await loaded.Get()) co_return;
    }
}

bool ShopManager::BuyShopItem(const Purchase& purchase) {
    // Products for money pass only with IsPaidFor, because CanPay() refuses them.
    if (!purchase.Product || (!purchase.IsPaidFor && !CanPay(*purchase.Product))) return false;
    // The content of a box is unknown while its event isn't running.
    if (const Box* box = BoxOf(*purchase.Product); box && !ContentOf(*box).HasValue()) return false;
    if (!Exchange(purchase)) return false;
    ActionLog::SendStack();
    // Listeners run last, so they already see the new items and balance.
    OnBuyShopItem(*purchase.Product);
    return true;
}

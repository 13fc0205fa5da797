/*
 * Collects what one tab of the store shows. On sorts the running sales of the tab into four lists,
 * orders each of them and then adds the present and the sale of the day at fixed places. Arrange
 * can afterwards reorder the sets and singles by a given list.
 */
#include "shop/sales/StoreGoods.h"

#include "design/shop/SaleSettingOrder.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleConditions.h"
#include "shop/sales/SaleLists.h"
#include "shop/sales/SaleOffers.h"

#include <tuple>

namespace {

using Sale = StoreGoods::Sale;
using Layout = SaleSettingDatas::SaleLayoutType;

constexpr const char* PresentsBegin = "S0002_03"; // the step of the island that unlocks presents

bool IsSubscriber() { return Data::UserData::Instance()->mShop->IsVipValid(); }

bool IsForSubscribers(const SaleItem& sale) {
    const auto state = SaleConditions::HaveConditionType(*sale.mSaleSetting, SaleConditions::Type::VipState);
    return state && !state->param.IsEmpty() && state->param[0] == 1;
}

auto ByPriority(const Sale& sale) {
    // Negated, so that the highest priority comes first, and the cheaper product among equals. The
    // 64 bits keep the negation from overflowing.
    return std::tuple(-int64_t{sale->mSaleSetting->priority}, sale->mShopData()->cost);
}

// Creatures and companions first, then clothes and buildings.
auto ByKind(const Sale& sale) {
    const auto item = sale->mShopData()->GetFirstItem();
    // Higher types come first. A product without an item gets 1, which is behind every type from 0
    // up. Within a type, unique items come first, then lower ids.
    return std::tuple(-int64_t{sale->mSaleSetting->priority}, item ? -static_cast<int32_t>(item->type) : 1,
                      item && item->IsUniqueItem() ? 0 : 1, item ? item->itemid : 0);
}

template <class Rank>
void Sort(List<Sale>& sales, Rank rank) {
    sales.Sort([&](const Sale& a, const Sale& b) { return rank(a) < rank(b); });
}

Sale FindPresent(StoreGoods::Tab tab) {
    // Checked before the search, because the search may start the offer and save it.
    if (!Data::UserData::Instance()->mIsland->IsPassedProgressKey(PresentsBegin)) return nullptr;
    const Sale present = ShopManager::Instance()->Offers->GetSpecialOfferItemByShopId(StoreGoods::PresentProduct);
    return present && present->ShopMode() == tab ? present : nullptr;
}

} // namespace

StoreGoods StoreGoods::On(Tab tab) {
    StoreGoods goods{List<Sale>::Empty(), List<Sale>::Empty(), List<Sale>::Empty(), List<Sale>::Empty()};
    auto subscriberSets = List<Sale>::Empty();
    for (const auto& [offer, sale] : SaleLists::Sales(ShopManager::Instance()->Lists->GetSaleDict(tab))) {
        const auto product = sale->mShopData();
        // The present is skipped here, since FindPresent adds it below.
        if (!product || static_cast<Tab>(product->tab) != tab || product->id == PresentProduct || !sale->IsOnSale())
            continue;
        const bool isPicture = sale->mSaleSetting->salelayout == static_cast<int32_t>(Layout::BGONLY);
        if (sale->IsSubscription()) {
            if (!GetService().OfflineMode && !IsSubscriber()) goods.Subscriptions.Add(sale);
        } else if (product->items.Count() > 1 && IsForSubscribers(*sale)) {
            // For other players these sets are dropped, and don't move to the normal sets. This
            // branch comes before the check for pictures, so it also takes sets with a large
            // image.
            if (IsSubscriber()) subscriberSets.Add(sale);
        } else {
            (isPicture ? goods.Banners : product->items.Count() > 1 ? goods.Sets : goods.Singles).Add(sale);
        }
    }
    for (List<Sale>* sales : {&goods.Subscriptions, &goods.Banners, &subscriberSets, &goods.Sets})
        Sort(*sales, ByPriority);
    if (tab == Tab::Vip) Sort(goods.Singles, ByKind);
    else Sort(goods.Singles, ByPriority);
    // Joined only after both are sorted, so the sets for subscribers stay in front whatever their
    // priority.
    subscriberSets.AddAll(goods.Sets);
    goods.Sets = subscriberSets;
    // Added after the sorting, so that the present is the last of the singles.
    if (const Sale present = FindPresent(tab)) goods.Singles.Add(present);
    if (tab != Tab::Jewel) return goods;
    if (const Sale ofTheDay = ShopManager::Instance()->Lists->GetDailySaleItem(); ofTheDay && ofTheDay->IsOnSale())
        goods.Banners.Insert(0, ofTheDay); // as a banner, which shows the remaining time
    return goods;
}

void StoreGoods::Arrange(const SaleSettingOrder& order) {
    // Products that aren't in the order get its length and so come after all listed ones: with the
    // order 7, 3, product 3 gets 1 and product 9 gets 2.
    const auto place = [&](const Sale& sale) {
        int32_t at = 0;
        while (at < order.lists.Count() && order.lists[at]->id != sale->mShopData()->id) ++at;
        return at;
    };
    for (List<Sale>* sales : {&Sets, &Singles}) Sort(*sales, place);
}

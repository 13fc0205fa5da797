/*
 * Picks the sale to show for a product, an offer id, a discount or the offer popup, and turns
 * sales into news. Searches for special offers run through FindSpecial, which tries the catalog's
 * settings with Try, keeps the best by IsBetter and saves the winner's record if needed.
 * GetOfferList and AnnounceSales take their sales from m_Lists instead and save nothing
 * themselves. GetOfferPopupItem builds on GetOfferList, and on SortOfferOrder if the catalog has
 * an order.
 */
#include "shop/sales/SaleOffers.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "core/define/Ad.h"
#include "design/DesignTables.h"
#include "design/ServerText.h"
#include "design/items/ItemHelper.h"
#include "engine/platform/Adverts.h"
#include "engine/text/Split.h"
#include "popups/events/NoticePopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "shop/sales/SaleConditions.h"

namespace {

using Sale = SaleOffers::Sale;
using Setting = SaleCatalog::Setting;
using Tab = SaleLists::Tab;

// Marks an unset duration or specialofferid in a setting.
constexpr int32_t None = -1;

bool IsOfType(const Setting& setting, SaleSettingDatas::OfferType type) {
    return setting->offertype == static_cast<int32_t>(type);
}

// Returns the sale if it can start now or is running, otherwise null.
Sale Try(const Setting& setting, int64_t now, bool ignoresChance) {
    if (setting->starttime > now) return nullptr;
    // A duration is in hours and counts from now: 24 gives now + 86400. Without one, endtime alone
    // is the end, and 0 there means no end.
    const int64_t end = setting->duration == None ? setting->endtime : now + setting->duration * int64_t{3600};
    // A sale with a duration must fit completely before endtime, so 24 hours don't fit if the
    // setting ends in 10. An endtime of 0 sets no limit.
    const bool fits = setting->duration == None || setting->endtime == 0 || setting->endtime >= end;
    if (!fits || (end != 0 && end < now)) return nullptr;
    const auto record = SaleLists::GetSaleInfo(setting, now, ignoresChance);
    if (!record || !SaleConditions::CheckOfferConditions(*setting, ignoresChance)) return nullptr;
    // IsOnSale comes last because it needs the finished item, which in turn needs the record.
    const Sale sale = SaleLists::CreateSaleItem(setting, record);
    return sale->IsOnSale() ? sale : nullptr;
}

// Prefers the offer that started later. If both started together and contain endless lives, the richer one is better.
bool IsBetter(const Sale& a, const Sale& b) {
    const int64_t startA = a->mPlayerSaleInfo->starttime, startB = b->mPlayerSaleInfo->starttime;
    if (startA != startB) return startA > startB;
    const auto &itemsA = a->mShopData()->items, &itemsB = b->mShopData()->items;
    // Unless both contain endless lives, the lower offer id wins, so 12 beats 15 in whatever order
    // the catalog lists them.
    if (!ItemHelper::HasInfinityHeart(itemsA) || !ItemHelper::HasInfinityHeart(itemsB))
        return a->mSaleSetting->offerid < b->mSaleSetting->offerid;
    // Two or more items beat a single one, however long the endless lives last. The seconds only
    // decide between two sets or two single items.
    const bool isSetA = itemsA.Count() >= 2, isSetB = itemsB.Count() >= 2;
    if (isSetA != isSetB) return isSetA;
    return ItemHelper::InfinityHeartSecond(itemsA) > ItemHelper::InfinityHeartSecond(itemsB);
}

// The predicate "is" receives the setting itself and says whether it is one of those asked for.
template <class Is>
Sale FindSpecial(const SaleCatalog& catalog, bool ignoresChance, Is is) {
    const int64_t now = DateTimeUtil::NowSeconds();
    Sale best;
    for (const Setting& setting : catalog.AllSettings()) {
        if (!IsOfType(setting, SaleSettingDatas::OfferType::SPECIAL) || !is(*setting)) continue;
        // Must come before the comparison, since IsBetter reads the items of the product without
        // checking for null.
        if (!GetTables().mShopItemDatas->datas.Get(setting->shopid)) continue;
        const Sale sale = Try(setting, now, ignoresChance);
        // Not sorted, because this isn't a strict order: each of three offers may be better than the next.
        if (sale && (!best || IsBetter(sale, best))) best = sale;
    }
    if (!best) return nullptr;
    const auto& record = best->mPlayerSaleInfo;
    // Only the winner is saved, so the records of the other candidates are dropped here. A changed
    // record is saved in any case, a new one only if the sale asks for it.
    if (record->mUpdate || (record->mNew && best->NeedSaveSaleInfo())) {
        const Shared<Data::UserData> data = Data::UserData::Instance();
        data->mShop->SetSaleInfo(record);
        data->SaveShopData();
    }
    return best;
}

} // namespace

Sale SaleOffers::GetSpecialOfferItemByShopId(int32_t shopId, bool ignoresChance) {
    if (Define::Ad::IsPaidByAdvert(shopId) && !Adverts::Get().IsThere()) return nullptr; // nobody could pay for it
    return FindSpecial(m_Catalog, ignoresChance, [=](const auto& setting) { return setting.shopid == shopId; });
}

Sale SaleOffers::GetSpecialOfferItem(int32_t offerId) {
    // The chance counts here, so an offer that fails it isn't returned.
    return FindSpecial(m_Catalog, false, [=](const auto& setting) { return setting.offerid == offerId; });
}

Sale SaleOffers::GetSaleDiscountItem() {
    if (!GetTables().mShopItemDatas) return nullptr;
    Sale first;
    for (const Setting& setting : List<Setting>(m_Catalog.ServerSettings())) {
        const auto product = GetTables().mShopItemDatas->datas.Get(setting->shopid);
        if (!product || product->tab != static_cast<int32_t>(Tab::SaleDiscount)) continue;
        // The search goes by product, so the sale may belong to another setting with the same
        // product. The conditions below are those of the setting in this loop, while the priority
        // is the sale's own. A sale that starts now may be saved by this call, even if it isn't
        // returned in the end.
        const Sale sale = GetSpecialOfferItemByShopId(setting->shopid);
        if (!sale || !SaleConditions::CheckSaleConditions(*setting, false)) continue;
        // The lowest number wins, and the first one found wins a tie: of 3, 1 and 1 the second is
        // returned. GetOfferList ranks the other way round, with the highest number first.
        if (!first || sale->mSaleSetting->priority < first->mSaleSetting->priority) first = sale;
    }
    return first;
}

List<Sale> SaleOffers::GetOfferList(SaleSettingDatas::OfferType type, bool withSteps) const {
    auto offers = List<Sale>::Empty();
    for (const auto& [offer, sale] : m_Lists.GetSaleDict()) {
        const Setting& setting = sale->mSaleSetting;
        // With withSteps, offers of other types are included too if they have a specialofferid.
        const bool isAsked = IsOfType(setting, type) || (withSteps && setting->specialofferid != None);
        if (isAsked && sale->IsOnSale() && SaleConditions::CheckOfferConditions(*setting, false)) offers.Add(sale);
    }
    const auto rank = [](const Sale& sale) {
        return std::pair(sale->mSaleSetting->priority, sale->mPlayerSaleInfo->starttime);
    };
    // The swapped arguments sort in descending order, by priority and then by start. As (priority,
    // start), the offers (1, 300), (5, 100) and (5, 200) become (5, 200), (5, 100), (1, 300).
    offers.Sort([&](const Sale& a, const Sale& b) { return rank(b) < rank(a); });
    return offers;
}

// Sorts offers that are in a list by their position there. The others are sorted by id, each before the first list that
// only contains higher ids.
List<Sale> SaleOffers::SortOfferOrder(const List<Shared<SaleSettingOfferOrder>>& orders, const List<Sale>& sales) {
    // The members are compared in this order, so it must not change: first the list, then offers
    // outside the lists (0) before listed ones (1), then the position or the id.
    struct Place {
        int List, IsListed, Position;
        auto operator<=>(const Place&) const = default;
    };
    // Take the lists {10, 7} and {30, 20}, with MinOfferId 7 and 20. Offer 7 gets {0, 1, 1}, offer
    // 8 gets {1, 0, 8} and offer 40 gets {2, 0, 40}, so the result is 10, 7, 8, 30, 20, 40. An
    // offer in several lists counts for the first of them.
    const auto placeOf = [&](const Sale& sale) -> Place {
        const int32_t offer = sale->mSaleSetting->offerid;
        for (int i = 0; i < orders.Count(); ++i)
            if (const int at = orders[i]->lists.IndexOf(offer); at >= 0) return {i, 1, at};
        for (int i = 0; i < orders.Count(); ++i)
            if (orders[i]->MinOfferId() > offer) return {i, 0, offer};
        return {orders.Count(), 0, offer};
    };
    List<Sale> sorted = sales;
    sorted.Sort([&](const Sale& a, const Sale& b) { return placeOf(a) < placeOf(b); });
    return sorted;
}

// Returns an offer that the player has not seen yet. If there is none, it returns one offer per day.
Sale SaleOffers::GetOfferPopupItem() {
    List<Sale> offers = GetOfferList(SaleSettingDatas::OfferType::NORMAL, true);
    if (offers.IsEmpty()) return nullptr;
    if (const auto orders = m_Catalog.GetOfferOrderSetting(); !orders.IsEmpty())
        offers = SortOfferOrder(orders, offers);
    const auto isNew = [](const Sale& sale) { return sale->mPlayerSaleInfo->popcount == 0; };
    // The top offer also decides which others are considered: the loop below passes over unseen
    // offers with the same ShopMode.
    const Sale first = offers[0];
    if (isNew(first)) return first;
    for (const Sale& offer : offers)
        if (offer->ShopMode() != first->ShopMode() && isNew(offer)) return offer;
    const int64_t lastTime = Data::UserData::Instance()->mShop->mPoppedTime;
    // The top offer was seen before, so it returns only if the last popup was before the day
    // change. Neither popcount nor mPoppedTime is written here.
    return lastTime < DateTimeUtil::GetDayChangeTime(0) ? first : nullptr;
}

void SaleOffers::AnnounceSales() {
    const bool isLocal = Data::UserData::Instance()->mPlayer->CountryIsJapanese();
    for (const auto& [offer, sale] : m_Lists.GetSaleDict()) {
        const Setting& setting = sale->mSaleSetting;
        const auto product = sale->mShopData();
        // The news go to everybody, so sales with segments or conditions are left out.
        const bool isForAll = setting->segments.IsEmpty() && setting->conditions.IsEmpty();
        if (!IsOfType(setting, SaleSettingDatas::OfferType::NONE) || !isForAll || !setting->info || !product ||
            !product->sale || IsBlank(setting->LocalizeBannerUrl()) || !sale->IsInSaleTime())
            continue;
        // Called at once, so that the result of the switch can be const. Sales on other tabs are
        // still announced, but without a link.
        const auto place = [&] {
            switch (sale->ShopMode()) {
                case Tab::Purchase: return NoticePopup::DeepLink::Shop_Purchase;
                case Tab::Vip: return NoticePopup::DeepLink::Shop_VIP;
                case Tab::Jewel: return NoticePopup::DeepLink::Shop_Jewel;
                default: return NoticePopup::DeepLink::None;
            }
        }();
        const auto notice = New<NoticePopup::Notice>();
        notice->ScheduleID = m_Catalog.ScheduleOf(offer);
        notice->ImageURL = setting->LocalizeBannerUrl();
        notice->ImagePosY = setting->info->bannerPosY;
        notice->Header = ServerText::LocalizeNotice(setting->info->title, LocalizeManager::Language());
        notice->Color = static_cast<NoticePopup::ColorType>(setting->info->color);
        notice->TimeStamp = setting->starttime;
        notice->Footer = StringUtils::GetPeriodTimeText(setting->starttime, setting->endtime, isLocal);
        NoticePopup::AddSale(notice, place);
    }
}

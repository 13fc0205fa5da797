/*
 * Gathers the server's planned sales one record at a time and answers which of them concern this
 * player. Sale settings wait in two collecting lists until UpdateServerSaleSettingEnd puts them
 * into use, the temporary ones in memory and the permanent ones in the save. Orders,
 * recommendations, clothes and the daily list can be read as soon as they arrive. The queries
 * filter by the player's spending at the time of the call, so their answers can change without a
 * new update.
 */
#include "shop/sales/SaleCatalog.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/shop/ShopItemDatas.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/shop/Shop.h"
#include "shop/sales/SpendSegments.h"

#include <cmath>

static SaleSettingDatas::SegmentRank MyRank() {
    return static_cast<SaleSettingDatas::SegmentRank>(SpendSegments::GetMySegmentARPPU());
}

// Also drops the temporary sales in use, so until the next end of an update AllSettings returns
// only what the save holds.
void SaleCatalog::ClearServerSaleSetting() { *this = {}; }

void SaleCatalog::UpdateServerSaleSetting(const Setting& setting, int32_t scheduleId) {
    (setting->permanent >= 1 ? m_CollectedToStay : m_Collected).Add(setting);
    // If an offer arrives twice, the later schedule replaces the earlier one.
    m_Schedules.GetOrAdd(setting->offerid) = scheduleId;
}

void SaleCatalog::UpdateServerSaleDressupSetting(
    const Shared<SaleDressupSettingDatas::SaleDressupSettingData>& setting) {
    m_Clothes.datas.Add(setting);
}

void SaleCatalog::UpdateServerOrderSetting(const Shared<SaleSettingOrder>& setting) { m_Orders.Add(setting); }
void SaleCatalog::UpdateServerOfferOrderSetting(const Shared<SaleSettingOfferOrder>& setting) {
    m_OfferOrders.Add(setting);
}
void SaleCatalog::UpdateServerRecommendSetting(const Shared<SaleSettingRecommends>& setting) {
    m_Recommends.Add(setting);
}

// Ignores the list if an offer in it has no duration, since its turns would never end.
void SaleCatalog::UpdateServerDailySetting(const Shared<SaleSettingDaily>& setting) {
    // A null entry rejects the whole list too. The rejected list still replaces an earlier one,
    // which leaves no daily sale.
    const bool isEndless = setting->lists.Find([](const auto& day) { return !day || day->days < 1; });
    m_Daily = isEndless ? nullptr : setting;
}

void SaleCatalog::UpdateServerSaleSettingEnd() {
    // Replaces both lists in use instead of adding to them. If the server sent no permanent sale,
    // the saved list becomes empty.
    m_Server = std::exchange(m_Collected, List<Setting>::Empty());
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const auto toStay = New<SaleSettingDatas>();
    toStay->datas = std::exchange(m_CollectedToStay, List<Setting>::Empty());
    data->mShop->mSaleSettingDatas = toStay;
    data->SaveShopData();
}

List<SaleCatalog::Setting> SaleCatalog::AllSettings() const {
    auto settings = List<Setting>::Empty();
    if (!GetTables().mShopItemDatas) return settings; // without products there is nothing to sell
    if (const Shared<SaleSettingDatas> kept = Data::UserData::Instance()->mShop->mSaleSettingDatas)
        for (const Setting& setting : kept->datas) settings.Add(setting);
    for (const Setting& setting : m_Server) settings.Add(setting);
    return settings;
}

// Schedules aren't saved, so a permanent sale from the save gives -1 until the server sends it
// again.
int32_t SaleCatalog::ScheduleOf(int32_t offerId) const {
    const int32_t* schedule = m_Schedules.Find(offerId);
    return schedule ? *schedule : -1;
}

Shared<SaleSettingOrder> SaleCatalog::GetOrderSetting(bool isNormal) const {
    const auto applies = [=, rank = MyRank()](const auto& order) {
        return order->CheckSegment(rank) && order->CheckAdapt(isNormal);
    };
    // If several orders apply, the one found first in order of arrival counts.
    const auto* found = m_Orders.Find(applies);
    return found ? *found : nullptr;
}

List<Shared<SaleSettingOfferOrder>> SaleCatalog::GetOfferOrderSetting() const {
    auto orders = List<Shared<SaleSettingOfferOrder>>::Empty();
    for (const auto& order : m_OfferOrders)
        if (order->CheckSegment(MyRank())) orders.Add(order);
    orders.Sort([](const auto& a, const auto& b) { return a->groupid < b->groupid; });
    return orders;
}

List<Shared<SaleSettingRecommends>> SaleCatalog::GetRecommendsSetting() const {
    const Data::User::ActRecord& record = *Data::UserData::Instance()->mActRecord;
    auto bands = List<Shared<SaleSettingRecommends>>::Empty();
    for (const auto& band : m_Recommends)
        if (band->CheckCondition(static_cast<int32_t>(std::lround(record.GetPurchaseMax(band->limit, false) * 100))))
            bands.Add(band);
    // Lowest upper bound first. The bands are compared in cents: a payment of 4.99 can come out
    // just below 499, and a plain cast would make it 498.
    bands.Sort([](const auto& a, const auto& b) { return a->max < b->max; });
    return bands;
}

bool SaleCatalog::IsSaleDressupItem(int32_t itemId) const {
    const int64_t now = DateTimeUtil::NowSeconds();
    // The end is excluded: a sale that ends at 2000 still runs at 1999, but not at 2000.
    return m_Clothes.datas.Find(
        [=](const auto& sale) { return sale->itemid == itemId && sale->starttime <= now && now < sale->endtime; });
}

bool SaleCatalog::EnableDailySale() const { return m_Daily && !m_Daily->lists.IsEmpty(); }

SaleCatalog::Setting SaleCatalog::GetSaleSettingDataForDaily(int32_t offerId) const {
    // Searches only the temporary sales. The product table must be loaded here; a setting whose
    // product isn't in it is passed over.
    const auto isIt = [=](const Setting& setting) {
        return setting->offertype == static_cast<int32_t>(SaleSettingDatas::OfferType::DAILY) &&
               setting->offerid == offerId && GetTables().mShopItemDatas->datas.Get(setting->shopid);
    };
    const auto* found = m_Server.Find(isIt);
    return found ? *found : nullptr;
}

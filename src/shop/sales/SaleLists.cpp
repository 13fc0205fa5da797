/*
 * Builds the lists of sales for the player and starts, renews and ends the records behind them.
 * CreateOnSaleDict goes through the catalog's settings, gets a record for each from GetSaleInfo,
 * joins both in a SaleItem and replaces the tab's list in m_Tabs and its share of m_All. The
 * searches read these lists as they were last built. The offer of the day stays outside them and
 * takes its turns through mDailyInfo. Changed records go to the shop's data first and are then
 * written by SaveShopData.
 */
#include "shop/sales/SaleLists.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/items/Item.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/sales/SaleConditions.h"

#include <algorithm>
#include <tuple>

namespace {

using Tab = SaleLists::Tab;
using Setting = SaleCatalog::Setting;
using Record = Shared<Data::User::Shop::SaleInfo>;

constexpr int32_t VipProduct = 5000;

Data::User::Shop& Shop() { return *Data::UserData::Instance()->mShop; }

// Returns the end of the sale for the player. If its duration exceeds the setting's period, the sale is over at once.
int64_t EndOf(const SaleSettingDatas::SaleSettingData& setting, int64_t start, int64_t now) {
    if (setting.duration == -1) return setting.endtime;
    // The duration is in hours: 48 puts the end 172800 seconds after the start. int64_t keeps the
    // product from overflowing 32 bits.
    const int64_t end = start + setting.duration * int64_t{3600};
    return setting.endtime != 0 && setting.endtime < end ? now - 1 : end;
}

// Nothing is stored here. IsStored later reads the two flags: a renewed record is always stored,
// as it replaces an older one, but a new one only if there is something to remember.
Record Begin(const SaleSettingDatas::SaleSettingData& setting, int64_t now, bool isRenewed) {
    const auto record = New<Data::User::Shop::SaleInfo>();
    record->offerid = setting.offerid;
    record->resaleid = setting.resaleid;
    record->starttime = std::max(now, setting.starttime); // the duration doesn't count before the setting's start
    record->endtime = EndOf(setting, record->starttime, now);
    record->mNew = !isRenewed;
    record->mUpdate = isRenewed;
    return record;
}

// Corrects a sale that starts in the future, because the clock was ahead. It starts now, and keeps its purchases.
// Returns whether it was corrected.
bool BringBack(const SaleSettingDatas::SaleSettingData& setting, Data::User::Shop::SaleInfo& record, int64_t now) {
    constexpr int64_t StepBack = 60; // seconds by which each response may set the clock back
    // Begin gives a sale that hasn't started yet the setting's start, so a start up to there is no
    // sign of a wrong clock.
    const int64_t latest = std::max(now, setting.starttime);
    // With latest at 10000, a start of 10060 stays and 10061 becomes 10000. The caller must set
    // endtime again, as it still follows from the old start.
    if (record.starttime <= latest + StepBack || !DateTimeUtil::IsServerTimeKnown()) return false;
    record.starttime = latest;
    return true;
}

// Returns whether so many days have passed that the sale can start again for this player.
bool IsOver(const SaleSettingDatas::SaleSettingData& setting, const Data::User::Shop::SaleInfo& record) {
    using enum SaleConditions::Type;
    const auto hasPassed = [&](SaleConditions::Type type) {
        const auto condition = SaleConditions::HaveConditionType(setting, type);
        return condition && SaleConditions::CheckCondition_Interval(*condition, record.starttime);
    };
    // ResetInterval restarts even a running sale, while Interval waits until it is sold out or out
    // of time. Both count from the start: with an Interval of 7 days, a sale sold out on day 2
    // still waits for the 7 days to pass.
    return hasPassed(ResetInterval) ||
           ((SaleItem::IsSoldOut(setting, record) || !SaleItem::IsInSaleTime(setting, record)) && hasPassed(Interval));
}

bool IsStored(const SaleItem& sale) {
    return sale.mPlayerSaleInfo->mUpdate || (sale.mPlayerSaleInfo->mNew && sale.NeedSaveSaleInfo());
}

// Returns the tab of the product, or of the first step. _tabMax if the table contains neither.
Tab TabOf(const SaleSettingDatas::SaleSettingData& setting) {
    const ShopItemDatas& products = *GetTables().mShopItemDatas;
    Shared<ShopItemDatas::ShopItemData> product = products.datas.Get(setting.shopid);
    // An offer stays in the tab of its first step, whichever step the player has reached.
    if (!product)
        if (const auto offer = products.specialofferdatas.Get(setting.specialofferid);
            offer && !offer->shopitemids.IsEmpty())
            product = products.datas.Get(offer->shopitemids[0]);
    return product ? static_cast<Tab>(product->tab) : Tab::_tabMax;
}

// Replaces placeholders in the product by the items in the sale's setting.
void FillPlaceholders(ShopItemDatas::ShopItemData& product, const SaleSettingDatas::SaleSettingData& setting) {
    using enum ShopItemDatas::Item::ItemType;
    struct {
        int32_t Placeholder;
        const List<int32_t>& Ids;
        ShopItemDatas::Item::ItemType Type;
        int Used = 0;
    } kinds[] = {{70000, setting.buildingid, Normal},
                 {100000, setting.equipid, Normal},
                 {200000, setting.mewkinid, Mewkin},
                 {300000, setting.biologyid, Biology}};
    for (const auto& item : product.items) {
        const auto kind = std::ranges::find(kinds, item->itemid, [](const auto& row) { return row.Placeholder; });
        if (kind == std::end(kinds)) continue;
        const bool isNamed = kind->Used < kind->Ids.Count();
        // Ids are handed out in order, separately for each kind. With the ids 7 and 9 for three
        // placeholders of one kind, the first two items become 7 and 9, and the third gets id 0
        // and no quantity.
        item->itemid = isNamed ? kind->Ids[kind->Used++] : 0;
        item->type = kind->Type;
        if (!isNamed) item->num = 0; // nothing is given for it
    }
}

} // namespace

bool SaleLists::HaveAlreadyUniqueItem(const SaleSettingDatas::SaleSettingData& setting) {
    const Data::UserData& data = *Data::UserData::Instance();
    const auto has = [](const List<int32_t>& ids, auto owns) { return ids.Find(owns) != nullptr; };
    return has(setting.mewkinid, [&](int32_t id) { return data.mMewkin->IsPossesionMewkin(id); }) ||
           has(setting.equipid, [&](int32_t id) { return data.mItem->HasDressUpItem(id); }) ||
           has(setting.buildingid, [&](int32_t id) { return data.mItem->HasIslandSelectBuilding(id); }) ||
           has(setting.biologyid, [&](int32_t id) { return data.EnvironmentBiology->IsPossesion(id); });
}

Record SaleLists::GetSaleInfo(const Setting& setting, int64_t now, bool ignoresChance) {
    Record record = Shop().GetSaleInfo(setting->offerid);
    if (record && BringBack(*setting, *record, now)) Data::UserData::Instance()->SaveShopData();
    // Removing the old record sends the sale through the check for new sales below, so it starts
    // again with a new record or not at all.
    if (record && IsOver(*setting, *record)) {
        Shop().RemoveSaleInfo(setting->offerid);
        record = nullptr;
    }
    if (!record) {
        if (!SaleConditions::CheckSaleConditions(*setting, ignoresChance)) return nullptr;
        record = Begin(*setting, now, false);
    } else if (record->resaleid != setting->resaleid) {
        // Another resaleid opens a new period: the record starts over, without a check of the
        // conditions, and the discount no longer counts as viewed.
        record = Begin(*setting, now, true);
        Data::UserData::Instance()->mActRecord->ForgetViewedSaleDiscount(setting->offerid);
    } else {
        if (!SaleConditions::CheckOnSaleConditions(*setting, ignoresChance)) return nullptr;
        // Computed again on each call, so a changed setting also reaches running sales: raising
        // the duration from 24 to 48 makes the end a day later. Clearing the flags keeps IsStored
        // from storing the record again.
        record->endtime = EndOf(*setting, record->starttime, now);
        record->mNew = record->mUpdate = false;
    }
    return HaveAlreadyUniqueItem(*setting) ? nullptr : record;
}

SaleLists::Sale SaleLists::CreateSaleItem(const Setting& setting, const Record& record) {
    const ShopItemDatas& products = *GetTables().mShopItemDatas;
    const auto sale = New<SaleItem>();
    sale->mSaleSetting = setting;
    sale->mPlayerSaleInfo = record;
    if (const auto product = products.datas.Get(setting->shopid)) {
        const auto own = New<ShopItemDatas::ShopItemData>(*product);
        FillPlaceholders(*own, *setting);
        sale->SetShopData(own);
        if (!own->productid.IsEmpty()) sale->SetPItem(PurchaseManager::Instance()->GetItem(own->productid));
    }
    sale->mSpecialOfferData = products.specialofferdatas.Get(setting->specialofferid);
    sale->SetSpecialOfferShopData();
    return sale;
}

SaleLists::Sale SaleLists::CreateSaleItem(const Setting& setting) {
    Record record = Shop().GetSaleInfo(setting->offerid);
    if (!record) {
        record = New<Data::User::Shop::SaleInfo>();
        record->offerid = setting->offerid;
        // CountPurchase ignores a record whose resaleid differs from the setting's, so the new one
        // needs the same.
        record->resaleid = setting->resaleid;
    }
    return CreateSaleItem(setting, record);
}

// A tab that was never built gets an empty list here, so this can't be const. The next
// CreateOnSaleDict for the tab changes the list behind the reference.
const SaleLists::Sales& SaleLists::GetSaleDict(Tab tab) { return m_Tabs.GetOrAdd(tab); }

void SaleLists::ClearOnSaleDict() {
    m_Tabs.Clear();
    m_All.Clear();
}

void SaleLists::CreateOnSaleDict() {
    for (int32_t tab = static_cast<int32_t>(Tab::None); tab < static_cast<int32_t>(Tab::_tabMax); ++tab)
        CreateOnSaleDict(static_cast<Tab>(tab));
}

void SaleLists::CreateOnSaleDict(Tab tab) {
    Sales sales = Sales::Empty(); // built separately, since conditions read the current lists
    const int64_t now = DateTimeUtil::NowSeconds();
    bool isChanged = false;
    for (const Setting& setting : m_Catalog.AllSettings()) {
        using enum SaleSettingDatas::OfferType;
        const auto type = static_cast<SaleSettingDatas::OfferType>(setting->offertype);
        if (type == SPECIAL || type == DAILY || TabOf(*setting) != tab) continue;
        const Record record = GetSaleInfo(setting, now, false);
        if (!record) continue;
        const Sale sale = CreateSaleItem(setting, record);
        if (IsStored(*sale)) {
            Shop().SetSaleInfo(record);
            isChanged = true;
        }
        sales.GetOrAdd(setting->offerid) = sale;
    }
    // Keeps the sale that the player is paying for, until the payment has ended.
    const PurchaseLog& log = PurchaseManager::Instance()->LogData;
    // TryAdd keeps a sale that the loop has already listed. Otherwise this one comes in without a
    // check of its conditions.
    if (const Setting& begun = log.BeginLogSaleSetting; begun && log.GetBeginLog() && TabOf(*begun) == tab)
        sales.TryAdd(begun->offerid, CreateSaleItem(begun));
    if (tab == Tab::SpecialOffer) isChanged |= KeepOneSpecialOffer(sales, now);
    Sales& listed = m_Tabs.GetOrAdd(tab);
    // Must come before listed is replaced: it still names the tab's old sales, and those that have
    // ended would otherwise stay in m_All.
    for (const auto& [offer, sale] : listed) m_All.Remove(offer);
    listed = sales;
    for (const auto& [offer, sale] : sales) m_All.TryAdd(offer, sale);
    if (isChanged) Data::UserData::Instance()->SaveShopData();
}

// Keeps only one special offer, the one that started first. Returns whether the player's records have changed.
bool SaleLists::KeepOneSpecialOffer(Sales& sales, int64_t now) {
    bool isChanged = false;
    auto open = List<Sale>::Empty();
    for (const auto& [offer, sale] : Sales(sales)) {
        if (sale->IsOnSale()) {
            open.Add(sale);
            continue;
        }
        sales.Remove(offer);
        // A sale that started earlier keeps its record, with its purchases and end. One that
        // starts now or later loses it, so it can begin later with its full time.
        if (sale->mPlayerSaleInfo->starttime < now) continue;
        Shop().RemoveSaleInfo(offer);
        isChanged = true;
    }
    // Tuples compare from left to right. The priority is negated so that the higher one comes
    // first: with equal starts, 5 and 2 become -5 and -2, and 5 wins. After that the lower stage
    // wins.
    const auto rank = [](const Sale& sale) {
        return std::tuple(sale->mPlayerSaleInfo->starttime, -int64_t{sale->mSaleSetting->priority},
                          sale->GetSpecialOfferClearStage());
    };
    open.Sort([&](const Sale& a, const Sale& b) { return rank(a) < rank(b); });
    // The others lose their records, so their time doesn't run while they are hidden. When they
    // begin again, their start isn't earlier than that of the offer that stays.
    for (int i = 1; i < open.Count(); ++i) {
        const int32_t offer = open[i]->mSaleSetting->offerid;
        Shop().RemoveSaleInfo(offer);
        sales.Remove(offer);
        isChanged = true;
    }
    return isChanged;
}

// Takes the sale from the lists only. The player's record stays, so CreateOnSaleDict can list the
// sale again.
void SaleLists::Remove(const Sale& sale) {
    const int32_t offer = sale->mSaleSetting->offerid;
    if (m_Tabs.GetOrAdd(sale->ShopMode()).Remove(offer)) m_All.Remove(offer);
}

// Only compares the current step of an offer. IsOnSale comes last because it can change the
// player's record, so it just runs for sales of this product.
List<SaleLists::Sale> SaleLists::GetSaleItemByShopIds(int32_t shopId, bool onSaleOnly) const {
    auto found = List<Sale>::Empty();
    for (const auto& [offer, sale] : m_All) {
        const auto product = sale->mShopData();
        if (product && product->id == shopId && (!onSaleOnly || sale->IsOnSale())) found.Add(sale);
    }
    return found;
}

SaleLists::Sale SaleLists::GetSaleItemByShopId(int32_t shopId) const {
    const List<Sale> sales = GetSaleItemByShopIds(shopId, true);
    return sales.IsEmpty() ? nullptr : sales[0];
}

SaleLists::Sale SaleLists::GetSaleItemByOfferId(int32_t offerId, bool onSaleOnly) const {
    const Sale sale = m_All.Get(offerId);
    return sale && (!onSaleOnly || sale->IsOnSale()) ? sale : nullptr;
}

// Also finds listed sales that can't be bought any more, so check IsOnSale if that matters.
SaleLists::Sale SaleLists::GetSaleItemByProductId(const Text& productId) const {
    for (const auto& [offer, sale] : m_All) {
        const auto item = sale->mPItem();
        const auto product = sale->mShopData();
        if ((item && item->StoreProductID == productId) || (product && product->productid == productId)) return sale;
    }
    return nullptr;
}

List<SaleLists::Sale> SaleLists::GetIncludeItemSaleItem(const List<int32_t>& itemIds) const {
    auto found = List<Sale>::Empty();
    for (const auto& [offer, sale] : m_All) {
        const auto product = sale->mShopData();
        if (product && itemIds.Find([&](int32_t id) { return product->CheckHaveItem(id); })) found.Add(sale);
    }
    return found;
}

// A sale replaces the one found only if its end is strictly better and it is on sale. With ends at
// 100, 200 and 300, std::less gives 100, or 200 if the first is sold out. For equal ends, the
// first in the list stays.
template <class Before>
static SaleLists::Sale FindByEnd(const SaleLists::Sales& sales, Before before) {
    SaleLists::Sale found;
    for (const auto& [offer, sale] : sales)
        if (sale->HaveEndTime() && (!found || before(sale->EndTime(), found->EndTime())) && sale->IsOnSale())
            found = sale;
    return found;
}

SaleLists::Sale SaleLists::GetFirstEndSaleItem() const { return FindByEnd(m_All, std::less<>()); }
SaleLists::Sale SaleLists::GetLastEndSaleItem() const { return FindByEnd(m_All, std::greater<>()); }

// Reads the list as it was last built, so CreateOnSaleDict must have run for Tab::Purchase.
SaleLists::Sale SaleLists::GetVipSaleItem() {
    for (const auto& [offer, sale] : GetSaleDict(Tab::Purchase)) {
        const auto product = sale->mShopData();
        if (product && product->id == VipProduct && sale->IsOnSale()) return sale;
    }
    return nullptr;
}

bool SaleLists::IsOnSale(Tab tab) {
    for (const auto& [offer, sale] : GetSaleDict(tab))
        if (sale->IsOnSale()) return true;
    return false;
}

// Returns the offer of the day. The offers of the list take turns, each for its number of days. When one has ended,
// this starts the offer whose turn it is now.
SaleLists::Sale SaleLists::GetDailySaleItem() {
    if (!m_Catalog.EnableDailySale()) return nullptr;
    const auto& days = m_Catalog.Daily()->lists;
    const int64_t now = DateTimeUtil::NowSeconds();
    const auto last = Shop().ExistDailyInfo() ? Shop().mDailyInfo : nullptr;
    const Record running = last ? Shop().GetSaleInfo(last->offerid) : nullptr;
    // A sold out offer gives null, but keeps its turn until its end.
    const auto sell = [](const Setting& setting, const Record& record) {
        const Sale sale = CreateSaleItem(setting, record);
        return sale->IsSoldOut() ? nullptr : sale;
    };
    if (running && running->endtime > now) {
        const Setting setting = m_Catalog.GetSaleSettingDataForDaily(last->offerid);
        if (setting && BringBack(*setting, *running, now)) {
            // The old end was reckoned from the wrong clock too, so the offer now ends at a change
            // of day.
            running->endtime = DateTimeUtil::GetDayChangeTime(1);
            Data::UserData::Instance()->SaveShopData();
        }
        return setting ? sell(setting, running) : nullptr;
    }

    const auto turn = New<Data::User::Shop::DailyInfo>();
    turn->num = days.Count();
    turn->index = 0;
    int64_t end = 0;
    // The turns only go on if the list still fits the last one: the same length, and the same
    // offer at the index. Otherwise they begin again at index 0.
    const bool goesOn = running && last->num == days.Count() && last->index >= 0 && last->index < days.Count() &&
                        days[last->index]->offerid == last->offerid;
    if (goesOn) {
        turn->index = last->index;
        // Walks through the turns missed meanwhile, each starting at the end of the one before.
        // For offers of 1, 2 and 1 days, with the first ended at 100000 and now at 300000, the
        // next ends are 272800 and 359200, so index 2 is due. This relies on days above 0 to get
        // past now.
        for (end = running->endtime; end <= now; end += days[turn->index]->days * int64_t{86400})
            turn->index = (turn->index + 1) % days.Count();
    }
    turn->offerid = days[turn->index]->offerid;
    const Setting setting = m_Catalog.GetSaleSettingDataForDaily(turn->offerid);
    if (!setting) return nullptr;

    const Record old = Shop().GetSaleInfo(turn->offerid);
    // Without a record, GetSaleInfo treats the offer as a new sale, so purchases from an earlier
    // turn don't count.
    Shop().RemoveSaleInfo(turn->offerid);
    const Record record = GetSaleInfo(setting, now, false);
    if (!record) {
        // The old record goes back and mDailyInfo stays as it was, so the next call works out the
        // turn again.
        if (old) Shop().SetSaleInfo(old);
        return nullptr;
    }
    // Replaces the end that Begin has set. An end from the loop keeps the rhythm of the turns: a
    // player who comes late only gets the rest of the offer's time.
    record->endtime = end != 0 ? end : DateTimeUtil::GetDayChangeTime(days[turn->index]->days);
    Shop().mDailyInfo = turn;
    // Stored whatever NeedSaveSaleInfo says, because the next call needs this record to see that
    // the turn is still running.
    Shop().SetSaleInfo(record);
    Data::UserData::Instance()->SaveShopData();
    return sell(setting, record);
}

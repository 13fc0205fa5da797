/*
 * Keeps the player's offers by id and adds up the month's spending against a limit set by age.
 * Spending is read and changed through CheckNewMonth, which drops the old sum when the month
 * differs. CheckPurchaseLimit builds on that sum and adds the price and the valid subscriptions.
 */
#include "save/shop/Shop.h"

#include "core/DateTimeUtil.h"
#include "core/hooks/ShopHooks.h"
#include "design/shop/SaleSettingDatas.h"
#include "engine/files/Log.h"
#include "engine/values/Numbers.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/shop/ShopVip.h"

namespace Data::User {
namespace {

int32_t CurrentMonth() {
    const DateTime now = DateTimeUtil::Now(true);
    // The year is part of the number, so the same month a year later counts as new.
    return now.Year() * 100 + now.Month();
}

} // namespace

DESCRIBE(Shop::SaleInfo, FIELD(offerid), FIELD(resaleid), FIELD(starttime, Anytime), FIELD(endtime, Anytime),
         FIELD(buycount), FIELD(popcount), FIELD(poptime, Past), FIELD(cancelnum), FIELD(restricttime, Anytime),
         FIELD(excludeid));
DESCRIBE(Shop::DailyInfo, FIELD(num), FIELD(index), FIELD(offerid));
DESCRIBE(Shop, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag), FIELD(age), FIELD(ageselectmonth),
         FIELD(currentmonth), FIELD(monthpurchase), FIELD(mSaleInfoDict), FIELD(mPoppedTime, Past), FIELD(mDailyInfo),
         FIELD(mVipInfoDict), FIELD(mSaleSettingDatas, Anytime));

Shop::Shop() { AfterRead(); }

void Shop::AfterRead() {
    MakeMissing(mSaleInfoDict, mDailyInfo, mVipInfoDict, mSaleSettingDatas);
    for (auto& [shopid, info] : mVipInfoDict) MakeMissing(info);
    // This needs the dictionary made above. The subscription methods use VIP() without a null
    // check and rely on this entry.
    if (!VIP()) SetVIP(New<VipInfo>());
}

int32_t Shop::SaleInfo::CurrentBuyCount() {
    // If buycount is 2 at the first call and a purchase raises it to 3, this still returns 2 until
    // ResetCurrentBuyCount.
    if (m_CurrentBuyCount == Unread) m_CurrentBuyCount = buycount;
    return m_CurrentBuyCount;
}

void Shop::SetSaleInfo(const Shared<SaleInfo>& info) {
    if (info) mSaleInfoDict.Put(info->offerid, info);
}

List<Shared<Shop::SaleInfo>> Shop::GetSaleInfoByExcludeId(int32_t excludeid) const {
    List<Shared<SaleInfo>> infos = List<Shared<SaleInfo>>::Empty();
    // 0 means no group; without this check, it would match all offers that belong to none.
    if (excludeid < 1) return infos;
    for (const auto& [offerid, info] : mSaleInfoDict)
        if (info && info->excludeid == excludeid) infos.Add(info);
    return infos;
}

bool Shop::ExistDailyInfo() const {
    return mDailyInfo && mDailyInfo->num != 0 && mDailyInfo->index != -1 && mDailyInfo->offerid != 0;
}

void Shop::SetAge(AGE selectAge) {
    age = selectAge;
    ageselectmonth = CurrentMonth();
}

void Shop::CheckNewMonth() {
    const int32_t month = CurrentMonth();
    // currentmonth starts at -1, so the first call always sets the month and begins at 0.
    if (month == currentmonth) return;
    currentmonth = month;
    monthpurchase = 0;
}

void Shop::AddPurchase(int32_t price) {
    // This must come before the addition, or the price would join last month's sum and be wiped at
    // the next check.
    CheckNewMonth();
    monthpurchase += price;
}

int32_t Shop::GetMonthPurchase() {
    CheckNewMonth();
    return monthpurchase;
}

int32_t Shop::GetPurchaseLimit() const {
    switch (age) {
        case AGE::AGE_OVER20: return -1;
        case AGE::AGE_UNDER19: return 20'000;
        default: return 5'000;
    }
}

int32_t Shop::CheckPurchaseLimit(int32_t price) {
    if (age == AGE::AGE_OVER20) return -1;
    int32_t total = GetMonthPurchase() + price;
    for (const auto& [shopid, info] : mVipInfoDict) {
        if (!info->IsValid()) continue;
        const Text& product = info->purchase->productid;
        const Nullable<double> cost = ShopHooks::StorePrice(product);
        if (cost.HasValue()) total += ToInt(cost.Value());
        else Log::Warning("The store does not list the subscription " + product + ", which counts as free");
    }
    // The total must stay below the limit. With a limit of 20,000, 15,000 spent and no
    // subscription, a price of 4,999 returns -1, while 5,000 returns 20,000.
    return total < GetPurchaseLimit() ? -1 : total;
}

} // namespace Data::User

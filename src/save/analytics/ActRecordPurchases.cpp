/*
 * Keeps the history of purchases with money and with jewels, and answers how often and how much
 * the player bought. Each purchase goes into a bounded log and into lasting totals: periods are
 * counted from the log, all time mostly from the totals. Both kinds share one dictionary of counts
 * by shop item. It also keeps track of discount dialogs, so that they don't appear too often.
 */
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/shop/ShopItemDatas.h"
#include "save/UserData.h"
#include "save/analytics/ActRecordLog.h"
#include "save/analytics/ActRecordUserSegment.h"

// What the player has bought, with money and with jewels.
namespace Data::User {

// The count stays at 32767 once it gets there.
void ActRecord::AddBuyDict(int32_t shopId) { AddCapped(mBuyDict.GetOrAdd(shopId), 1); }

void ActRecord::AddPurchaseLog(int32_t shopId, float price, float price_jp_yen) {
    AppendTo(mPurchaseLog, {DateTimeUtil::NowSeconds(), shopId, price, price_jp_yen}, mPurchaseLogMax);
    ++mPurchaseCount;
    mPurchaseAmount += price;
    AddBuyDict(shopId);
    // Comes last, because the segment is judged from the purchase log, which must already hold
    // this purchase.
    mUserSegment->JudgeSegment();
}

// The segment isn't judged here, as it depends on money and adverts but not on jewels.
void ActRecord::AddJewelConsumeLog(int32_t shopId, int32_t price) {
    AppendTo(mJewelConsumeLog, {DateTimeUtil::NowSeconds(), shopId, price}, mJewelConsumeLogMax);
    // 90 is a multiple of 30, so entries are kept for three calendar months.
    DropOlder(mJewelConsumeLog, mJewelConsumeLogPeriod);
    AddCapped(mJewelConsumeAmount, price);
    ++mJewelConsumeCount;
    AddBuyDict(shopId);
}

// Takes the count from the log that fits the item's cost type. Whatever isn't sold for money is
// looked up among the jewel purchases. An item missing from the shop table gives 0 for a period,
// though its count for all time is still found.
int32_t ActRecord::GetBuyCount(int32_t shopId, int32_t days) const {
    if (days == AllTime) return GetBuyCount(shopId);
    const Shared<ShopItemDatas> shop = GetTables().mShopItemDatas;
    const Shared<ShopItemDatas::ShopItemData> product = shop ? shop->datas.Get(shopId) : nullptr;
    if (!product) return 0;
    const bool isForMoney = product->costtype == static_cast<int32_t>(ShopItemDatas::ShopItemData::CostType::Money);
    return isForMoney ? GetPurchaseCount(shopId, days) : GetJewelConsumeCount(shopId, days);
}

int32_t ActRecord::GetPurchaseCount(int32_t shopId, int32_t days) const {
    // The dictionary doesn't separate money from jewels, so this equals GetJewelConsumeCount for
    // the same item.
    if (days == AllTime) return GetBuyCount(shopId);
    int32_t count = 0;
    ForRecent(mPurchaseLog, days, [&](const PurchaseRec& record) { count += record.mShopId == shopId; });
    return count;
}

int32_t ActRecord::GetPurchaseCount(int32_t days) const {
    // The log holds only the last 100 purchases, so it can't give the full count.
    if (days == AllTime) return mPurchaseCount;
    int32_t count = 0;
    ForRecent(mPurchaseLog, days, [&](const PurchaseRec&) { ++count; });
    return count;
}

float ActRecord::GetPurchaseAmount(int32_t days, bool isUse_JP_yen) const {
    if (days == AllTime) return mPurchaseAmount;
    float amount = 0;
    ForRecent(mPurchaseLog, days,
              [&](const PurchaseRec& record) { amount += isUse_JP_yen ? record.mPrice_JP_Yen : record.mPrice; });
    return amount;
}

// Divides by the number of purchases, not by days: 3 purchases for 12 in total give 4. With no
// purchases it returns 0 and avoids the division.
float ActRecord::GetPurchaseARPPU(int32_t days) const {
    const int32_t count = GetPurchaseCount(days);
    return count == 0 ? 0 : GetPurchaseAmount(days, false) / static_cast<float>(count);
}

float ActRecord::GetPurchaseMax(int32_t days, bool isUse_jp_yen) const {
    float most = 0;
    if (days == AllTime) return most;
    ForRecent(mPurchaseLog, days, [&](const PurchaseRec& record) {
        most = std::max(most, isUse_jp_yen ? record.mPrice_JP_Yen : record.mPrice);
    });
    return most;
}

int64_t ActRecord::GetLastPurchaseTime() const { return mPurchaseLog.IsEmpty() ? -1 : mPurchaseLog.Last().mTime; }

int32_t ActRecord::GetJewelConsumeCount(int32_t shopId, int32_t days) const {
    if (days == AllTime) return GetBuyCount(shopId);
    int32_t count = 0;
    ForRecent(mJewelConsumeLog, days, [&](const JewelConsumeRec& record) { count += record.mShopId == shopId; });
    return count;
}

int32_t ActRecord::GetJewelConsumeCount(int32_t days) const {
    if (days == AllTime) return mJewelConsumeCount;
    int32_t count = 0;
    ForRecent(mJewelConsumeLog, days, [&](const JewelConsumeRec&) { ++count; });
    return count;
}

int32_t ActRecord::GetJewelConsumeAmount(int32_t days) const {
    if (days == AllTime) return mJewelConsumeAmount;
    int32_t amount = 0;
    // Capped, so a large sum stops at the 32-bit maximum and doesn't turn negative.
    ForRecent(mJewelConsumeLog, days, [&](const JewelConsumeRec& record) { AddCapped(amount, record.mPrice); });
    return amount;
}

// The cast comes before the division, so 5 jewels in 2 purchases average 2.5, not 2.
float ActRecord::GetJewelConsumeARPPU(int32_t days) const {
    const int32_t count = GetJewelConsumeCount(days);
    return count == 0 ? 0 : static_cast<float>(GetJewelConsumeAmount(days)) / static_cast<float>(count);
}

int32_t ActRecord::GetJewelConsumeMax(int32_t days) const {
    int32_t most = 0;
    if (days == AllTime) return most;
    ForRecent(mJewelConsumeLog, days, [&](const JewelConsumeRec& record) { most = std::max(most, record.mPrice); });
    return most;
}

void ActRecord::AddViewdSaleDiscountCount(int32_t offerId) {
    ++mViewedSaleDiscountCount.GetOrAdd(offerId);
    // Closing one dialog holds back the discounts of all offers, since this time isn't kept by
    // offer.
    mExcludeTimeViewedSaleDiscount = DateTimeUtil::NowSeconds() + Define::Common::DAY_TO_SECOND;
    UserData::Instance()->SaveActRecord();
}

void ActRecord::ForgetViewedSaleDiscount(int32_t offerId) {
    // Saves only if there was a count to remove.
    if (mViewedSaleDiscountCount.Remove(offerId)) UserData::Instance()->SaveActRecord();
}

// Discounts return in the second after the stored time; the initial 0 allows them at once.
bool ActRecord::IsEnableShowSaleDiscount() const { return mExcludeTimeViewedSaleDiscount < DateTimeUtil::NowSeconds(); }

} // namespace Data::User

/*
 * Follows a subscription from purchase through renewals to its end, and works out the reward
 * tickets it has earned. Buy starts one, Update moves its end, HoldUpdate stretches it for a while
 * and Expire marks it as ended. Whether it is valid is computed at each call from these times, the
 * expired flag and the clock. The Shop methods at the end pass through to the entry that VIP()
 * returns, which must exist.
 */
#include "save/shop/ShopVip.h"

#include "core/DateTimeUtil.h"
#include "core/define/Puzzle.h"
#include "core/define/ShopItem.h"
#include "core/hooks/ShopHooks.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {
namespace {

constexpr int32_t VipProduct = static_cast<int32_t>(Define::ShopItem::ID::Vip);
constexpr int32_t VipRewardTicketTble[] = {1500, 2000, 2300, 2500}; // by period; the last number is for all later ones
constexpr float FreeTicket = -1;
constexpr int64_t HoldWithBenefits = 12 * 60 * 60, HoldStep = 60;

} // namespace

DESCRIBE(Shop::VipPurchaseInfo, FIELD(ostype), FIELD(productid), FIELD(receiptid), FIELD(purchasetime, Anytime),
         FIELD(expiretime, Anytime), FIELD(count), FIELD(isTrial), FIELD(receiptids));
DESCRIBE(Shop::VipRewardInfo, FIELD_AS(GameSpeed, "gamespeed"), FIELD_AS(Ticket, "ticket"));
DESCRIBE(Shop::VipInfo, FIELD(purchase), FIELD(record), FIELD(reward), FIELD(expired), FIELD(updated),
         FIELD(showexpiretime, Past), FIELD(showoffertime, Past), FIELD(showencouragepop), FIELD(showcheckresult));

void Shop::VipPurchaseInfo::AfterRead() { MakeMissing(receiptids); }

void Shop::VipInfo::AfterRead() {
    MakeMissing(purchase, record, reward);
    // Null entries are replaced too, since the searches through record dereference each one.
    for (Shared<VipPurchaseInfo>& earlier : record) MakeMissing(earlier);
}

// Both conditions must hold to end it: a past end without the flag still counts as valid, and so
// does the flag while the paid time is still running.
bool Shop::VipInfo::IsValid() const { return purchase->purchasetime != 0 && !(expired && IsExpired()); }
bool Shop::VipInfo::IsExpired() const { return DateTimeUtil::NowSeconds() > purchase->expiretime + updateHoldTime; }
bool Shop::VipInfo::IsTooLong() const { return purchase->expiretime - DateTimeUtil::NowSeconds() > LongestPeriod; }
// The hold must exceed 12 * 60 * 60 = 43,200 seconds; at exactly that number the benefits still
// apply.
bool Shop::VipInfo::IsUpdateHold() const { return updateHoldTime > HoldWithBenefits; }
// The hold is measured from the end of the paid period, so repeated calls replace it and don't add
// up. With an end at 1000 and the clock at 1500 it is 560, which makes the subscription last until
// 1560.
void Shop::VipInfo::HoldUpdate() { updateHoldTime = DateTimeUtil::NowSeconds() - purchase->expiretime + HoldStep; }

void Shop::VipInfo::Expire() {
    // Without this, a remaining hold would keep IsExpired false and the subscription valid despite
    // the flag.
    updateHoldTime = 0;
    expired = true;
}

void Shop::VipInfo::Buy(const Text& aProductId, const Text& aOriginalReceiptId, const Text& aReceiptId,
                        int64_t aPurchaseTime, int64_t aExpireTime, int32_t aCount, bool isTrial) {
    // The old purchase moves to the record and a new object takes its place, so that the lines
    // below don't overwrite the history. A purchase without a receipt was never used and is filled
    // in directly, which keeps blank entries out of the record.
    if (!purchase->receiptid.IsEmpty()) {
        record.Add(purchase);
        purchase = New<VipPurchaseInfo>();
    }
    purchase->ostype = CuurentOSType;
    purchase->productid = aProductId;
    purchase->receiptid = aOriginalReceiptId;
    purchase->purchasetime = aPurchaseTime;
    purchase->expiretime = aExpireTime;
    purchase->receiptids.Add(aReceiptId);
    purchase->count = aCount;
    purchase->isTrial = isTrial;
    expired = false;
    updateHoldTime = 0;
}

void Shop::VipInfo::Update(int64_t aExpireTime, int32_t aCount) {
    purchase->expiretime = aExpireTime;
    purchase->count = aCount;
    // A hold left from the last period would otherwise lengthen the new one as well.
    updateHoldTime = 0;
}

// Tries the current subscription first, then the earlier ones of this store. If none has the
// original id, the receipt is not added, but updated is false all the same.
void Shop::VipInfo::AddReceiptId(const Text& aReceiptId, const Text& aOriginalReceiptId) {
    updated = false;
    if (purchase->receiptid == aOriginalReceiptId) {
        purchase->receiptids.Add(aReceiptId);
        return;
    }
    const Shared<VipPurchaseInfo>* earlier = record.Find([&](const Shared<VipPurchaseInfo>& info) {
        return info->ostype == CuurentOSType && info->receiptid == aOriginalReceiptId;
    });
    if (earlier) (*earlier)->receiptids.Add(aReceiptId);
}

bool Shop::VipInfo::IsRecorded(const Text& aReceiptId) const {
    const auto has = [&](const Shared<VipPurchaseInfo>& info) {
        // The store must match too, so an equal id from another store does not count.
        return info->ostype == CuurentOSType && info->receiptids.Contains(aReceiptId);
    };
    return has(purchase) || record.Find(has);
}

DateTime Shop::VipInfo::PurchaseDateTime() const {
    return DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(purchase->purchasetime), true);
}
DateTime Shop::VipInfo::ExpireDateTime() const {
    return DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(purchase->expiretime), true);
}

int32_t Shop::GetVipRewardTicketNum(int32_t period) {
    // Period 1 gives 2000; period 7 is cut to the last index, 3, and gives 2500.
    return VipRewardTicketTble[std::min<size_t>(period, std::size(VipRewardTicketTble) - 1)];
}

Shared<Shop::VipInfo> Shop::VIP() const { return mVipInfoDict.Get(VipProduct); }
void Shop::SetVIP(const Shared<VipInfo>& info) { mVipInfoDict.Put(VipProduct, info); }
bool Shop::IsVipValid() const { return VIP()->IsValid(); }
bool Shop::IsVipExpired() const { return VIP()->IsExpired(); }
bool Shop::IsVipUpdateHold() const { return VIP()->IsUpdateHold(); }
// After a long hold the subscription is still valid, but its benefits stop.
bool Shop::IsVipFunctionValid() const { return IsVipValid() && !IsVipUpdateHold(); }
void Shop::ExpireVip() { VIP()->Expire(); }
Define::Puzzle::TIMESCALE Shop::GetVipGameSpeed() const { return VIP()->reward->GameSpeed; }
void Shop::SetVipGameSpeed(Define::Puzzle::TIMESCALE speed) { VIP()->reward->GameSpeed = speed; }
bool Shop::CheckVipRewardTicket() const { return VIP()->reward->Ticket < VIP()->purchase->count; }

Dict<float, int32_t> Shop::AddVipRewardTicket() {
    Dict<float, int32_t> tickets = Dict<float, int32_t>::Empty();
    const float price = ShopHooks::SubscriptionPrice();
    const Shared<VipInfo> vip = VIP();
    // Each round pays one period and raises Ticket, so a second call without a renewal returns
    // nothing. For a trial with Ticket 0, count 3 and a price of 10, it gives 1500 tickets under
    // -1, 2000 under 10 / 2000 = 0.005 and 2300 under about 0.00435.
    for (bool isFree = vip->purchase->isTrial; CheckVipRewardTicket(); isFree = false) {
        const int32_t num = GetVipRewardTicketNum(vip->reward->Ticket++);
        // Periods with the same price per ticket share a key: two later periods of 2500 add up to
        // 5000.
        tickets.GetOrAdd(isFree ? FreeTicket : price / static_cast<float>(num)) += num;
    }
    return tickets;
}

} // namespace Data::User

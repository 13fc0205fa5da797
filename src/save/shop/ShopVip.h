#pragma once

#include "engine/values/DateTime.h"
#include "save/shop/Shop.h"

namespace Data::User {

// A subscription with all its renewals. Times are Unix seconds.
struct Shop::VipPurchaseInfo {
    OSTYPE ostype = OSTYPE::OSTYPE_NONE;
    Text productid;           // the store's id of the product
    Text receiptid;           // the id of the first receipt
    int64_t purchasetime = 0; // 0 if it was never bought
    int64_t expiretime = 0;   // the end of the last paid period
    int32_t count = 0;        // paid periods
    bool isTrial = false;
    List<Text> receiptids = List<Text>::Empty(); // the ids of all receipts, including renewals

    void AfterRead();
    DESCRIBED(VipPurchaseInfo);
};

struct Shop::VipRewardInfo {
    Define::Puzzle::TIMESCALE GameSpeed{}; // the speed that the player has chosen
    int32_t Ticket = 0;                    // periods whose tickets were given
    DESCRIBED(VipRewardInfo);
};

// The player's subscription. After its end it stays valid until a check finds that it was not renewed. While the store
// can't tell, the benefits continue for 12 hours.
struct Shop::VipInfo {
    static constexpr int64_t LongestPeriod = 31 * 86'400; // seconds

    Shared<VipPurchaseInfo> purchase = New<VipPurchaseInfo>();
    // Earlier subscriptions, oldest first.
    List<Shared<VipPurchaseInfo>> record = List<Shared<VipPurchaseInfo>>::Empty();
    Shared<VipRewardInfo> reward = New<VipRewardInfo>();
    bool expired = false; // a check has found that it was not renewed
    bool updated = false;
    int64_t showexpiretime = 0; // when the player was last told about its end
    int64_t showoffertime = 0;  // when it was last offered
    bool showencouragepop = false;
    bool showcheckresult = false;
    int64_t updateHoldTime = 0; // seconds by which it is valid beyond its last period; not stored

    bool IsValid() const;
    bool IsExpired() const;
    // True if it ends later than any period does, because it was renewed while the clock was ahead.
    bool IsTooLong() const;
    void Expire();
    bool IsUpdateHold() const;
    void HoldUpdate(); // extends it until a minute from now
    void Buy(const Text& aProductId, const Text& aOriginalReceiptId, const Text& aReceiptId, int64_t aPurchaseTime,
             int64_t aExpireTime, int32_t aCount, bool isTrial);
    void Update(int64_t aExpireTime, int32_t aCount); // call it after a renewal
    void AddReceiptId(const Text& aReceiptId, const Text& aOriginalReceiptId);
    bool IsRecorded(const Text& aReceiptId) const;
    bool IsUpdateReceiptFinished() const { return updated; }

    int32_t Purchasecount() const { return purchase->count; }
    DateTime PurchaseDateTime() const; // local time, like ExpireDateTime
    DateTime ExpireDateTime() const;

    void AfterRead();
    DESCRIBED(VipInfo);
};

} // namespace Data::User

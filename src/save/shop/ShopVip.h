#pragma once

#include "engine/values/DateTime.h"
#include "save/shop/Shop.h"

namespace Data::User {

// A subscription from its purchase on, with all its renewals. Times are Unix seconds.
struct Shop::VipPurchaseInfo {
    OSTYPE ostype = OSTYPE::OSTYPE_NONE;
    Text productid;           // of the store
    Text receiptid;           // of the first purchase
    int64_t purchasetime = 0; // 0 when it was never bought
    int64_t expiretime = 0;   // of the last period paid
    int32_t count = 0;        // periods paid
    bool isTrial = false;
    List<Text> receiptids = List<Text>::Empty(); // of the purchase and its renewals

    void AfterRead();
    DESCRIBED(VipPurchaseInfo);
};

struct Shop::VipRewardInfo {
    Define::Puzzle::TIMESCALE GameSpeed{}; // as the player has set it
    int32_t Ticket = 0;                    // periods whose tickets the player has
    DESCRIBED(VipRewardInfo);
};

// What the player has of a subscription. It stays valid past its end until a check has found that it was not renewed.
// While the store can't tell, the renewal is on hold: the benefits go on for 12 hours.
struct Shop::VipInfo {
    static constexpr int64_t LongestPeriod = 31 * 86'400; // seconds

    Shared<VipPurchaseInfo> purchase = New<VipPurchaseInfo>();
    List<Shared<VipPurchaseInfo>> record = List<Shared<VipPurchaseInfo>>::Empty(); // earlier ones, the oldest first
    Shared<VipRewardInfo> reward = New<VipRewardInfo>();
    bool expired = false; // found by a check
    bool updated = false;
    int64_t showexpiretime = 0; // when the player was last told that it has ended
    int64_t showoffertime = 0;  // when it was last offered
    bool showencouragepop = false;
    bool showcheckresult = false;
    int64_t updateHoldTime = 0; // seconds after the end of the last period; not stored

    bool IsValid() const;
    bool IsExpired() const;
    bool IsTooLong() const; // it ends later than any month does: a clock was ahead when it was renewed
    void Expire();
    bool IsUpdateHold() const;
    void HoldUpdate(); // until a minute from now
    void Buy(const Text& aProductId, const Text& aOriginalReceiptId, const Text& aReceiptId, int64_t aPurchaseTime,
             int64_t aExpireTime, int32_t aCount, bool isTrial);
    void Update(int64_t aExpireTime, int32_t aCount); // it was renewed
    void AddReceiptId(const Text& aReceiptId, const Text& aOriginalReceiptId);
    bool IsRecorded(const Text& aReceiptId) const;
    bool IsUpdateReceiptFinished() const { return updated; }

    int32_t Purchasecount() const { return purchase->count; }
    DateTime PurchaseDateTime() const; // local, like the next
    DateTime ExpireDateTime() const;

    void AfterRead();
    DESCRIBED(VipInfo);
};

} // namespace Data::User

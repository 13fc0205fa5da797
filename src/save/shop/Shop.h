#pragma once

#include "save/SaveSection.h"

struct SaleSettingDatas;
namespace Define::Puzzle {
enum class TIMESCALE : int32_t;
}

namespace Data::User {

// What the player has bought, and which offers they have seen. Nothing here saves; callers save the section. Times are
// Unix seconds.
class Shop : public SaveSection {
public:
    ENUM(AGE, int32_t, AGE_UNDER15, AGE_UNDER19, AGE_OVER20);
    ENUM(OSTYPE, int32_t, OSTYPE_NONE, OSTYPE_AD, OSTYPE_IOS); // stores
    static constexpr OSTYPE CuurentOSType = OSTYPE::OSTYPE_AD;

    struct VipPurchaseInfo; // ShopVip.h
    struct VipRewardInfo;   // also there, like VipInfo
    struct VipInfo;

    // The player's record of an offer.
    struct SaleInfo {
        int32_t offerid = 0;
        int32_t resaleid = 0;  // the setting's resaleid when the offer started for the player
        int64_t starttime = 0; // for this player, like the end
        int64_t endtime = 0;
        int32_t buycount = 0;
        int32_t popcount = 0; // how often it has appeared by itself
        int64_t poptime = 0;
        int32_t cancelnum = 0;
        int64_t restricttime = 0; // not offered again before this time
        int32_t excludeid = 0;    // the group of offers that pause together; 0 for none

        // Not stored.
        bool mNew = false;    // started by the current list of sales
        bool mUpdate = false; // started again with another resaleid
        int32_t HasDoubtRestrictHour = 0;

        // Returns buycount as it was at the first call, so that the visible step of an offer in steps stays until the
        // reset.
        int32_t CurrentBuyCount();
        void ResetCurrentBuyCount() { m_CurrentBuyCount = Unread; }

    private:
        static constexpr int32_t Unread = -1;
        int32_t m_CurrentBuyCount = Unread;
        DESCRIBED(SaleInfo);
    };

    // The offer of the day, from a list that repeats.
    struct DailyInfo {
        int32_t num = 0;    // the length of the list
        int32_t index = -1; // -1 for none
        int32_t offerid = 0;
        DESCRIBED(DailyInfo);
    };

    Shop();

    Dict<int32_t, Shared<SaleInfo>> mSaleInfoDict = Dict<int32_t, Shared<SaleInfo>>::Empty(); // by offer id
    int64_t mPoppedTime = 0; // when an offer last appeared by itself
    Shared<DailyInfo> mDailyInfo = New<DailyInfo>();
    Dict<int32_t, Shared<VipInfo>> mVipInfoDict = Dict<int32_t, Shared<VipInfo>>::Empty(); // by product
    Shared<SaleSettingDatas> mSaleSettingDatas; // sales that stay when their schedule has ended

    void SetSaleInfo(const Shared<SaleInfo>& info);
    void RemoveSaleInfo(int32_t offerid) { mSaleInfoDict.Remove(offerid); }
    Shared<SaleInfo> GetSaleInfo(int32_t offerid) const { return mSaleInfoDict.Get(offerid); }
    List<Shared<SaleInfo>> GetSaleInfoByExcludeId(int32_t excludeid) const;
    bool ExistDailyInfo() const;

    // --- The monthly limit for young players, in whole units of the store's currency

    void SetAge(AGE selectAge); // the player's own answer
    AGE GetAge() const { return age; }
    int32_t GetMaltaAgeSegment() const { return ageselectmonth == 0 ? 0 : static_cast<int32_t>(age) + 1; }
    bool NeedSelectAge() const { return age != AGE::AGE_OVER20 && ageselectmonth != currentmonth; }

    void AddPurchase(int32_t price);
    int32_t GetMonthPurchase();
    int32_t GetPurchaseLimit() const; // -1 for none
    // Returns -1 if the player may pay this price, otherwise the month's total with it. Subscriptions count every
    // month.
    int32_t CheckPurchaseLimit(int32_t price);

    // --- The subscription. VIP() returns all its data.

    static int32_t MaxVipRewaedTicket() { return GetVipRewardTicketNum(INT32_MAX); }
    static int32_t GetVipRewardTicketNum(int32_t period); // periods count from 0

    Shared<VipInfo> GetVipInfo(int32_t shopid) const { return mVipInfoDict[shopid]; }
    Shared<VipInfo> VIP() const;
    void SetVIP(const Shared<VipInfo>& info);
    bool IsVipValid() const;
    bool IsVipExpired() const;
    bool IsVipUpdateHold() const;
    bool IsVipFunctionValid() const; // true while the player has its benefits
    void ExpireVip();
    Define::Puzzle::TIMESCALE GetVipGameSpeed() const;
    void SetVipGameSpeed(Define::Puzzle::TIMESCALE speed);
    bool CheckVipRewardTicket() const;
    // Marks the tickets of all paid periods as given. Returns their number by price in dollars; -1 is the price of free
    // ones.
    Dict<float, int32_t> AddVipRewardTicket();

    void AfterRead();

private:
    void CheckNewMonth();

    AGE age = AGE::AGE_UNDER15;
    // Months are numbers such as 202506, in the device's time zone.
    int32_t ageselectmonth = 0; // when the player last told their age; 0 for never
    int32_t currentmonth = -1;
    int32_t monthpurchase = 0; // what the player has spent this month, without subscriptions

    DESCRIBED(Shop);
};

} // namespace Data::User

#pragma once

#include "save/SaveSection.h"

struct SaleSettingDatas;
namespace Define::Puzzle {
enum class TIMESCALE : int32_t;
}

namespace Data::User {

// What the player has bought and been offered. Nothing here saves; callers save the section. Times are Unix seconds.
class Shop : public SaveSection {
public:
    ENUM(AGE, int32_t, AGE_UNDER15, AGE_UNDER19, AGE_OVER20);
    ENUM(OSTYPE, int32_t, OSTYPE_NONE, OSTYPE_AD, OSTYPE_IOS); // stores
    static constexpr OSTYPE CuurentOSType = OSTYPE::OSTYPE_AD;

    struct VipPurchaseInfo; // ShopVip.h
    struct VipRewardInfo;   // there too, like the next
    struct VipInfo;

    // An offer as the player has met it.
    struct SaleInfo {
        int32_t offerid = 0;
        int32_t resaleid = 0;  // of the setting when the offer began for the player
        int64_t starttime = 0; // for the player, like the end
        int64_t endtime = 0;
        int32_t buycount = 0;
        int32_t popcount = 0; // how often it has appeared by itself
        int64_t poptime = 0;
        int32_t cancelnum = 0;
        int64_t restricttime = 0; // not offered until then
        int32_t excludeid = 0;    // of the group that is held back together, 0 for none

        // Not stored.
        bool mNew = false;    // began with the present list of sales
        bool mUpdate = false; // began anew with another resale id
        int32_t HasDoubtRestrictHour = 0;

        // Of an offer in steps: as it was when first asked, so that the step on the screen stays until the reset.
        int32_t CurrentBuyCount();
        void ResetCurrentBuyCount() { m_CurrentBuyCount = Unread; }

    private:
        static constexpr int32_t Unread = -1;
        int32_t m_CurrentBuyCount = Unread;
        DESCRIBED(SaleInfo);
    };

    // The offer of the day, from a list that goes round.
    struct DailyInfo {
        int32_t num = 0;    // length of the list
        int32_t index = -1; // -1 for no offer
        int32_t offerid = 0;
        DESCRIBED(DailyInfo);
    };

    Shop();

    Dict<int32_t, Shared<SaleInfo>> mSaleInfoDict = Dict<int32_t, Shared<SaleInfo>>::Empty(); // by offer
    int64_t mPoppedTime = 0; // when an offer last appeared by itself
    Shared<DailyInfo> mDailyInfo = New<DailyInfo>();
    Dict<int32_t, Shared<VipInfo>> mVipInfoDict = Dict<int32_t, Shared<VipInfo>>::Empty(); // by product
    Shared<SaleSettingDatas> mSaleSettingDatas; // sales that outlast their schedule

    void SetSaleInfo(const Shared<SaleInfo>& info);
    void RemoveSaleInfo(int32_t offerid) { mSaleInfoDict.Remove(offerid); }
    Shared<SaleInfo> GetSaleInfo(int32_t offerid) const { return mSaleInfoDict.Get(offerid); }
    List<Shared<SaleInfo>> GetSaleInfoByExcludeId(int32_t excludeid) const;
    bool ExistDailyInfo() const;

    // --- Young players may spend only so much a month. It is told in whole units of the store's currency.

    void SetAge(AGE selectAge); // as the player says
    AGE GetAge() const { return age; }
    int32_t GetMaltaAgeSegment() const { return ageselectmonth == 0 ? 0 : static_cast<int32_t>(age) + 1; }
    bool NeedSelectAge() const { return age != AGE::AGE_OVER20 && ageselectmonth != currentmonth; }

    void AddPurchase(int32_t price);
    int32_t GetMonthPurchase();
    int32_t GetPurchaseLimit() const; // -1 for none
    // -1 when the player may buy at this price, otherwise what the month would come to. Subscriptions count each month.
    int32_t CheckPurchaseLimit(int32_t price);

    // --- The subscription, which VIP() knows all about

    static int32_t MaxVipRewaedTicket() { return GetVipRewardTicketNum(INT32_MAX); }
    static int32_t GetVipRewardTicketNum(int32_t period); // counted from 0

    Shared<VipInfo> GetVipInfo(int32_t shopid) const { return mVipInfoDict[shopid]; }
    Shared<VipInfo> VIP() const;
    void SetVIP(const Shared<VipInfo>& info);
    bool IsVipValid() const;
    bool IsVipExpired() const;
    bool IsVipUpdateHold() const;
    bool IsVipFunctionValid() const; // whether its benefits are in force
    void ExpireVip();
    Define::Puzzle::TIMESCALE GetVipGameSpeed() const;
    void SetVipGameSpeed(Define::Puzzle::TIMESCALE speed);
    bool CheckVipRewardTicket() const;
    // Marks the tickets of all paid periods as given, and tells how many there are by their price in dollars. The price
    // of free ones is -1.
    Dict<float, int32_t> AddVipRewardTicket();

    void AfterRead();

private:
    void CheckNewMonth();

    AGE age = AGE::AGE_UNDER15;
    // Months are numbers like 202506, by the device's calendar.
    int32_t ageselectmonth = 0; // when the player told the age, 0 for never
    int32_t currentmonth = -1;
    int32_t monthpurchase = 0; // without subscriptions

    DESCRIBED(Shop);
};

} // namespace Data::User

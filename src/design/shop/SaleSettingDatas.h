#pragma once

#include "core/Prelude.h"

// The sales that the server has sent to stay. The save of the shop keeps them.
struct SaleSettingDatas {
    ENUM(SaleLayoutType, int32_t, NONE, BGONLY, EQUIPMENT_LEFT);
    ENUM(OfferType, int32_t, NONE, NORMAL, SPECIAL, DAILY);
    // Groups of a test of sales.
    ENUM(ABType, int32_t, NONE, Default, A, B, C);
    // What players pay on average, from nothing to most.
    ENUM(SegmentRank, int32_t, Z, E, D, C, B, A, S, SS);
    ENUM(EventType, int32_t, None, SeasonPassES, Bingo, CoopMonsterBattleES, SearchEvent, BeginnerEvent, FashionFortune,
         SeasonPassNS, CoopMonsterBattleNS, EmergencyQuest);
    ENUM(ConditionType, int32_t, PurchaseAmount, PurchaseMax, PurchaseARPPU, PurchaseCount, BuyCount, UniqueItem,
         PurchaseFrequency, SubscriptionContinue, EventStageClear, StageClear, StarGet, LatelyStageClear, LatelyStarGet,
         ConsumeJewel, ConsumeJewelARPPU, ConsumeJewelCount, ConsumeItem, ElapsedDays, SelectCountry, SellHeartSingle,
         HeartBargain, AdPresentCountDay, AdBeforePuzzleCountDay, AdMewkinCountDay, AdPuzzleForceCountDay,
         AdFreeHeartCountDay, AdRatio, StayCity, VipBuyCount, VipExpiredDays, VipOfferPassedDays, DayPeriod,
         ExceptDayPeriod, ExceptSelectCountry, OfferLimit, ExceptOffer, ExcludeMultiCanceler, VipState,
         PurchaseARPPURank, Interval, BuyCountOffer, JewelNum, HeartNum, InterstitialCount, PurchaseSumRank,
         RocketModeEnter, IslandProgress, DayAfterLastPurchase, EventOpen, OstrelEngine_PuzzleLoseCount,
         OstrelEngine_DayOnce, ItemNum, BoosterNum, ResetInterval, ViewedSaleDiscountCount,
         IslandProgressAfterCheckTime);

    struct Condition {
        int32_t type = 0; // a ConditionType
        List<int32_t> param;
        DESCRIBED(Condition);
    };

    // How the sale stands among the notices.
    struct Info {
        Text title;
        int32_t color = 0; // a NoticePopup::ColorType
        float bannerPosY = 0;
        DESCRIBED(Info);
    };

    struct SaleSettingData {
        int32_t offerid = 0;
        int32_t shopid = 0;         // the product, or -1 for a special offer
        int32_t specialofferid = 0; // or -1 for a product
        int32_t permanent = 0;      // below 1 it goes with its schedule
        int32_t resaleid = 0;       // players start afresh with another one
        int64_t starttime = 0;      // Unix seconds, like the end; 0 for no bound
        int64_t endtime = 0;
        int32_t isdisptimeremain = 0;
        int32_t duration = 0; // hours from the first offer to a player on, or -1 for all the time
        int32_t limit = 0;    // purchases by a player, or -1
        int32_t priority = 0;
        Text titlekey;
        int32_t showno1 = 0;
        int32_t salelayout = 0; // a SaleLayoutType
        // What the placeholders of the product stand for, in order.
        List<int32_t> mewkinid, equipid, buildingid, biologyid;
        List<int32_t> abtest;  // of ABType; empty for everyone
        int32_t offertype = 0; // an OfferType
        // The percentage of players to whom it is offered, by SegmentRank and by segment of users; empty for all.
        List<int8_t> segments, newsegments;
        Text bgUrl;
        Text buildingImageUrl;
        Text bannerUrl;
        List<Shared<Condition>> conditions; // all must hold
        Shared<Info> info;

        Text LocalizeBannerUrl() const { return bannerUrl.IsEmpty() ? "" : bannerUrl; }
        bool IsABTypeNone() const { return abtest.IsEmpty(); }
        bool IsABTypeDefault() const { return IsABTypeMatch(ABType::Default); }
        bool IsABTypeA() const { return IsABTypeMatch(ABType::A); }
        bool IsABTypeB() const { return IsABTypeMatch(ABType::B); }
        bool IsABTypeC() const { return IsABTypeMatch(ABType::C); }
        // Players outside the test, of type NONE, are treated like the default group.
        bool IsABTypeMatch(ABType type) const;
        DESCRIBED(SaleSettingData);
    };

    // Whether a list by rank has something for this one.
    static bool IsFor(const List<int8_t>& segments, SegmentRank rank);

    List<Shared<SaleSettingData>> datas = List<Shared<SaleSettingData>>::Empty();
    DESCRIBED(SaleSettingDatas);
};

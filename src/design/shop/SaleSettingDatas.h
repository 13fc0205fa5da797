#pragma once

#include "core/Prelude.h"

// The sales from the server that must be remembered. They are kept in the shop's section of the save.
struct SaleSettingDatas {
    ENUM(SaleLayoutType, int32_t, NONE, BGONLY, EQUIPMENT_LEFT);
    ENUM(OfferType, int32_t, NONE, NORMAL, SPECIAL, DAILY);
    // Groups of an A/B test of sales.
    ENUM(ABType, int32_t, NONE, Default, A, B, C);
    // Ranks by a player's average spending, from none to the highest.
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

    // How the sale is shown among the notices.
    struct Info {
        Text title;
        int32_t color = 0; // a NoticePopup::ColorType
        float bannerPosY = 0;
        DESCRIBED(Info);
    };

    struct SaleSettingData {
        int32_t offerid = 0;
        int32_t shopid = 0;         // id of the product, or -1 for a special offer
        int32_t specialofferid = 0; // id of the special offer, or -1 for a product
        int32_t permanent = 0;      // below 1 if the sale ends with its schedule
        int32_t resaleid = 0;       // if it changes, the limits of each player start again
        int64_t starttime = 0;      // Unix seconds, like endtime; 0 for no limit
        int64_t endtime = 0;
        int32_t isdisptimeremain = 0;
        int32_t duration = 0; // hours after the player has first seen the offer, or -1 for no limit
        int32_t limit = 0;    // the most purchases by a player, or -1 for no limit
        int32_t priority = 0;
        Text titlekey;
        int32_t showno1 = 0;
        int32_t salelayout = 0; // a SaleLayoutType
        // The items that replace the product's placeholders, in this order.
        List<int32_t> mewkinid, equipid, buildingid, biologyid;
        List<int32_t> abtest;  // values of ABType; empty for all players
        int32_t offertype = 0; // an OfferType
        // The percentage of players who get the offer, by SegmentRank and by the new segments. Empty for all players.
        List<int8_t> segments, newsegments;
        Text bgUrl;
        Text buildingImageUrl;
        Text bannerUrl;
        List<Shared<Condition>> conditions; // all must be met
        Shared<Info> info;

        Text LocalizeBannerUrl() const { return bannerUrl.IsEmpty() ? "" : bannerUrl; }
        bool IsABTypeNone() const { return abtest.IsEmpty(); }
        bool IsABTypeDefault() const { return IsABTypeMatch(ABType::Default); }
        bool IsABTypeA() const { return IsABTypeMatch(ABType::A); }
        bool IsABTypeB() const { return IsABTypeMatch(ABType::B); }
        bool IsABTypeC() const { return IsABTypeMatch(ABType::C); }
        // True if the sale is for this group. Players outside of the test, who have the type NONE, count as the default
        // group.
        bool IsABTypeMatch(ABType type) const;
        DESCRIBED(SaleSettingData);
    };

    // True if the list has a value other than 0 for this rank.
    static bool IsFor(const List<int8_t>& segments, SegmentRank rank);

    List<Shared<SaleSettingData>> datas = List<Shared<SaleSettingData>>::Empty();
    DESCRIBED(SaleSettingDatas);
};

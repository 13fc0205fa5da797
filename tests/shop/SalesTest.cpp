#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/companions/Mewkin.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/shop/Shop.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleConditions.h"
#include "shop/sales/SaleOffers.h"
#include "shop/sales/StoreGoods.h"

namespace {

using OfferType = SaleSettingDatas::OfferType;
using About = SaleSettingDatas::ConditionType;
using Setting = SaleCatalog::Setting;
using Tab = SaleLists::Tab;

constexpr int64_t Noon = 1'800'014'400, Hour = 3600, Day = 24 * Hour; // 12:00 UTC; the day changes at 18:00

// Tests sales of a few products for jewels at different times.
struct SalesTest : GameTest {
    Ref<ShopManager> Shop = ShopManager::Instance();

    SalesTest() {
        DateTimeUtil::SetServerTime(Noon);
        Save().Load(true);
        const auto products = GetTables().mShopItemDatas = New<ShopItemDatas>();
        for (const auto& [id, tab] :
             {std::pair(1, Tab::Sale), {2, Tab::Sale}, {3, Tab::SpecialOffer}, {4, Tab::Jewel}}) {
            const auto product = products->datas.Add(id, New<ShopItemDatas::ShopItemData>());
            product->id = id;
            product->tab = static_cast<int32_t>(tab);
            product->costtype = 1;
            product->cost = 120;
            product->items = {New<ShopItemDatas::Item>(200000, 1)};
        }
        const auto steps = products->specialofferdatas.Add(7, New<ShopItemDatas::SpecialOfferItemData>());
        steps->id = 7;
        steps->shopitemids = {1, 2, 4};
    }

    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static Data::User::Shop& Records() { return *Save().mShop; }

    static Setting Make(int32_t offer, int32_t product, OfferType type = OfferType::NONE) {
        const Setting setting = New<SaleSettingDatas::SaleSettingData>();
        setting->offerid = offer;
        setting->shopid = product;
        setting->specialofferid = -1;
        setting->duration = setting->limit = -1;
        setting->offertype = static_cast<int32_t>(type);
        return setting;
    }
    static Setting With(const Setting& setting, About about, List<int32_t> parameters) {
        const auto condition = setting->conditions.Add(New<SaleSettingDatas::Condition>());
        condition->type = static_cast<int32_t>(about);
        condition->param = std::move(parameters);
        return setting;
    }
    void Plan(const List<Setting>& settings, const List<Shared<SaleSettingDaily::DailyInfo>>& daily = {}) {
        Shop->Catalog->UpdateServerSaleSettingStart();
        for (const Setting& setting : settings) Shop->Catalog->UpdateServerSaleSetting(setting, 1);
        if (!daily.IsEmpty()) {
            const auto days = New<SaleSettingDaily>();
            days->lists = daily;
            Shop->Catalog->UpdateServerDailySetting(days);
        }
        Shop->Catalog->UpdateServerSaleSettingEnd();
        Shop->Lists->CreateOnSaleDict();
    }
    static List<int32_t> Offers(const List<Shared<SaleItem>>& sales) {
        auto offers = List<int32_t>::Empty();
        for (const auto& sale : sales) offers.Add(sale->mSaleSetting->offerid);
        return offers;
    }
};

TEST_F(SalesTest, EndWithTheirTimeTheirLimitAndWhatNobodyHasTwice) {
    const Setting hours = Make(1, 1), limited = Make(2, 2), companion = Make(3, 4), tooLong = Make(4, 4);
    hours->duration = 24;
    limited->limit = 1;
    companion->mewkinid = {12};
    tooLong->duration = 24;
    tooLong->endtime = Noon + 10 * Hour;
    Plan({hours, limited, companion, tooLong});
    const auto isOnSale = [&](int32_t offer) { return Shop->Lists->GetSaleItemByOfferId(offer, true) != nullptr; };
    EXPECT_TRUE(isOnSale(1) && isOnSale(2) && isOnSale(3));
    EXPECT_FALSE(isOnSale(4)) << "its hours don't fit before its end";
    EXPECT_EQ(Shop->Lists->GetSaleItemByOfferId(3, true)->mShopData()->items[0]->itemid, 12);
    EXPECT_EQ(Shop->Lists->GetSaleItemByOfferId(1, true)->GetFormattedPrice(), "120");

    Records().GetSaleInfo(2)->buycount = 1;
    Save().mMewkin->AddPossessionMewkinIdList(12, false);
    EXPECT_FALSE(isOnSale(2) || isOnSale(3));
    DateTimeUtil::SetServerTime(Noon + Day);
    EXPECT_TRUE(isOnSale(1)) << "the last second";
    DateTimeUtil::SetServerTime(Noon + Day + 1);
    EXPECT_FALSE(isOnSale(1));
    EXPECT_EQ(Records().GetSaleInfo(1)->buycount, INT32_MAX);
    const Setting later = Make(6, 1);
    later->starttime = Noon + 2 * Day;
    later->duration = 24;
    Plan({hours, later});
    EXPECT_FALSE(isOnSale(6)) << "it has not begun";
    DateTimeUtil::SetServerTime(later->starttime);
    EXPECT_TRUE(isOnSale(6));
    hours->resaleid = 5; // a new id makes the sale available to all players again
    Shop->Lists->CreateOnSaleDict(Tab::Sale);
    EXPECT_TRUE(isOnSale(1));
}

TEST_F(SalesTest, OfferOneStepAfterTheOther) {
    const Setting setting = Make(5, -1);
    setting->specialofferid = 7;
    Plan({setting});
    const auto sale = Shop->Lists->GetSaleItemByOfferId(5, true);
    const auto record = sale->mPlayerSaleInfo;
    EXPECT_EQ(sale->mShopData()->id, 1);
    record->buycount = 1;
    EXPECT_EQ(sale->mShopData()->id, 1) << "the step on the screen stays";
    record->ResetCurrentBuyCount();
    EXPECT_EQ(sale->mShopData()->id, 2);
    record->buycount = 3;
    EXPECT_TRUE(sale->IsSoldOut());
}

TEST_F(SalesTest, ShowOneSpecialOfferAtATime) {
    const Setting late = Make(30, 3), urgent = Make(31, 3);
    late->limit = urgent->limit = 1;
    urgent->priority = 5;
    Plan({late, urgent});
    EXPECT_EQ(Shop->Lists->GetSaleDict(Tab::SpecialOffer).Count(), 1);
    EXPECT_TRUE(Shop->Lists->GetSaleItemByOfferId(31, true));
    EXPECT_FALSE(Records().GetSaleInfo(30));
}

TEST_F(SalesTest, AreForWhomTheirConditionsName) {
    Save().mItem->AddFreeJewel(10 - Save().mItem->Jewel());
    Save().mPlayer->Country = 0;
    Save().mPlayer->StartTime = Noon - 3 * Day;
    Save().mActRecord->AddPurchaseLog(2, 1.99f, 300);
    struct {
        About Of;
        List<int32_t> Parameters;
        bool Holds;
    } cases[] = {{About::PurchaseAmount, {199, -1, -1}, true},
                 {About::PurchaseAmount, {-1, 198, -1}, false},
                 {About::PurchaseMax, {-1, 199, 30}, false},
                 {About::PurchaseCount, {1, 2, 30}, true},
                 {About::PurchaseCount, {1, 1, 30}, false}, // the upper limit is exclusive
                 {About::JewelNum, {-1, 10}, false},
                 {About::JewelNum, {10, -1}, true},
                 {About::ElapsedDays, {3, 4}, true},
                 {About::SelectCountry, {0}, true},
                 {About::ExceptSelectCountry, {0}, false},
                 {About::DayPeriod, {15, 15}, true}, // both limits are inclusive here
                 {About::ExceptDayPeriod, {15, 15}, false},
                 {About::SubscriptionContinue, {}, false},
                 {About::VipExpiredDays, {0, -1}, false},
                 {About::EventOpen, {2, 1}, false},
                 {About::EventOpen, {1, 1}, true},
                 {About::StageClear, {}, false},     // no stage is cleared yet
                 {About::OfferLimit, {0, -1}, true}, // only checked when the sale appears
                 {About::VipState, {}, true}};
    for (const auto& row : cases)
        EXPECT_EQ(SaleConditions::CheckSaleConditions(*With(Make(1, 1), row.Of, row.Parameters), false), row.Holds)
            << EnumName(row.Of).Str();

    const Setting never = Make(1, 1);
    never->segments = {100, 0, 100, 100, 100, 100, 100, 100}; // excludes players who have paid up to 1.99
    EXPECT_FALSE(SaleConditions::CheckSaleConditions(*never, true));
    never->segments = {100, 1}; // missing entries of a shorter list are ignored
    EXPECT_TRUE(SaleConditions::CheckSaleConditions(*never, true));
}

TEST_F(SalesTest, LeaveWhoRefusesThemAloneForAWhile) {
    const Setting setting = With(Make(1, 1), About::ExcludeMultiCanceler, {4, 2, 6});
    Plan({setting});
    const auto goesOn = [&] { return SaleConditions::CheckOnSaleConditions(*setting, false); };
    EXPECT_TRUE(goesOn());
    for (int i = 0; i < 2; ++i) Shop->Lists->GetSaleItemByOfferId(1, false)->CountRefusal();
    EXPECT_FALSE(goesOn());
    DateTimeUtil::SetServerTime(Noon + 6 * Hour - 1);
    EXPECT_FALSE(goesOn());
    DateTimeUtil::SetServerTime(Noon + 6 * Hour);
    EXPECT_TRUE(goesOn());
}

// The weekend discount is an example.
TEST_F(SalesTest, ShowADiscountOnceInEachOfItsTurns) {
    GetTables().mShopItemDatas->datas[1]->tab = static_cast<int32_t>(Tab::SaleDiscount);
    for (int32_t turn = 1; turn <= 3; ++turn) {
        const Setting setting = With(Make(1, 1, OfferType::SPECIAL), About::ViewedSaleDiscountCount, {1});
        setting->limit = 1;
        setting->resaleid = turn;
        Plan({setting});
        EXPECT_TRUE(Shop->Offers->GetSaleDiscountItem()) << turn;
        Save().mActRecord->AddViewdSaleDiscountCount(1);
        EXPECT_FALSE(Shop->Offers->GetSaleDiscountItem()) << turn;
    }
}

TEST_F(SalesTest, TakeTurnsDayByDay) {
    const auto days = [](int32_t offer, int32_t count) {
        const auto turn = New<SaleSettingDaily::DailyInfo>();
        turn->offerid = offer;
        turn->days = count;
        return turn;
    };
    const List<Setting> offers = {Make(10, 1, OfferType::DAILY), Make(11, 2, OfferType::DAILY)};
    Plan(offers, {days(10, 1), days(11, 2)});
    const int64_t firstEnd = Noon + 6 * Hour; // 18:00, when the day changes
    const auto today = [&] {
        const auto sale = Shop->Lists->GetDailySaleItem();
        return sale ? std::pair(sale->mSaleSetting->offerid, sale->EndTime()) : std::pair(0, int64_t{0});
    };
    EXPECT_EQ(today(), std::pair(10, firstEnd));
    EXPECT_EQ(StoreGoods::On(SaleLists::Tab::Jewel).Banners[0]->mSaleSetting->offerid, 10) << "the player sees it";
    DateTimeUtil::SetServerTime(firstEnd);
    EXPECT_EQ(today(), std::pair(11, firstEnd + 2 * Day));
    DateTimeUtil::SetServerTime(firstEnd - 2); // a late response sets the clock back a little
    EXPECT_EQ(today(), std::pair(11, firstEnd + 2 * Day));
    DateTimeUtil::SetServerTime(firstEnd + 5 * Day + Day / 2);
    EXPECT_EQ(today(), std::pair(10, firstEnd + 6 * Day)) << "two turns were missed";
    Plan(offers, {days(10, 0)});
    EXPECT_EQ(today().first, 0) << "an offer of no days would go round for ever";
}

// Otherwise, the sales would be blocked for as long as the clock was ahead.
TEST_F(SalesTest, BeginNowWhenAClockThatWasAheadHasBegunThem) {
    const auto turn = New<SaleSettingDaily::DailyInfo>();
    turn->offerid = 10;
    turn->days = 1;
    const Setting ofADay = With(Make(1, 1), About::ExcludeMultiCanceler, {4, 2, 6});
    ofADay->duration = 24;
    const Setting later = Make(2, 2);
    later->starttime = Noon + 2 * Day;
    Plan({ofADay, later, Make(10, 4, OfferType::DAILY)}, {turn});
    ASSERT_TRUE(Shop->Lists->GetDailySaleItem());
    for (const int32_t offer : {1, 10}) {
        const auto record = Records().GetSaleInfo(offer);
        record->buycount = 3;
        for (int64_t* time : {&record->starttime, &record->endtime, &record->restricttime}) *time += 57 * Day;
    }
    Records().GetSaleInfo(1)->restricttime = Noon + 57 * Day;
    EXPECT_EQ(Shop->Lists->GetDailySaleItem()->EndTime(), Noon + 6 * Hour);
    EXPECT_FALSE(SaleConditions::CheckOnSaleConditions(*ofADay, false)) << "somebody who refuses them is left alone";
    EXPECT_EQ(Records().GetSaleInfo(1)->restricttime, Noon + 6 * Hour);
    Records().GetSaleInfo(1)->restricttime = 0;
    Shop->Lists->CreateOnSaleDict();
    EXPECT_EQ(Shop->Lists->GetSaleItemByOfferId(1, false)->EndTime(), Noon + Day);
    EXPECT_EQ(Records().GetSaleInfo(1)->buycount, 3);
    EXPECT_EQ(Shop->Lists->GetSaleItemByOfferId(2, false)->mPlayerSaleInfo->starttime, later->starttime);
}

TEST_F(SalesTest, AppearByThemselvesOnceADay) {
    Plan({Make(102, 1, OfferType::NORMAL), Make(101, 4, OfferType::NORMAL), Make(300, 2, OfferType::NORMAL)});
    const auto order = [](int32_t group, List<int32_t> offers) {
        const auto setting = New<SaleSettingOfferOrder>();
        setting->groupid = group;
        setting->lists = std::move(offers);
        return setting;
    };
    const auto sales = Shop->Offers->GetOfferList(OfferType::NORMAL, false);
    EXPECT_EQ(Offers(SaleOffers::SortOfferOrder({order(1, {102, 101}), order(2, {201})}, sales)),
              (List<int32_t>{102, 101, 300}));

    for (int i = 0; i < 3; ++i) { // the first offer, and new ones of the other tabs
        const auto offer = Shop->Offers->GetOfferPopupItem();
        ASSERT_TRUE(offer);
        offer->mPlayerSaleInfo->popcount = 1;
    }
    Records().mPoppedTime = Noon;
    EXPECT_FALSE(Shop->Offers->GetOfferPopupItem());
    DateTimeUtil::SetServerTime(Noon + 6 * Hour);
    EXPECT_TRUE(Shop->Offers->GetOfferPopupItem());
}

} // namespace

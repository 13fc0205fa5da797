#include "popups/shop/SaleDiscountPopup.h"

#include "../shop/MarketTest.h"
#include "design/shop/SaleSettingDatas.h"
#include "engine/ui/Button.h"
#include "save/analytics/ActRecord.h"
#include "shop/sales/SaleOffers.h"

namespace {

constexpr int32_t Discount = 110000701, Usual = 4002;
constexpr auto Special = static_cast<int32_t>(SaleSettingDatas::OfferType::SPECIAL);

struct SaleDiscountPopupTest : MarketTest {
    StartedTask<bool> Enter() {
        Plan({{.Offer = 40, .Product = Discount, .Limit = 1, .Type = Special}, {.Offer = 41, .Product = Usual}});
        const Shared<SaleItem> sale = ShopManager::Instance()->Offers->GetSaleDiscountItem();
        EXPECT_TRUE(sale);
        const auto visit = StartProcessTask(SaleDiscountPopup::Show(sale));
        AwaitDialog("SaleDiscountPopup");
        return visit;
    }
    static int32_t Views() { return Data::UserData::Instance()->mActRecord->GetViewdSaleDiscountCount(40); }
};

TEST_F(SaleDiscountPopupTest, AsksOnceBeforeThePlayerLeaves) {
    const auto visit = Enter();
    EXPECT_EQ(FindObject<Label>("Rate/TextDiscountRate")->GetText(), "-41%");
    // The second press is a hasty one.
    for (int taps = 0; taps < 2; ++taps) FindObject<Button>("SaleDiscountPopup/Close")->Click();
    AwaitDialog("CommonPopupMini");
    EXPECT_TRUE(visit.IsRunning());
    Press("CommonPopupMini/Cancel");
    AwaitDialog("SaleDiscountPopup");
    Frames(2);
    EXPECT_EQ(Views(), 0);
    PressBack();
    Await([&] { return !visit.IsRunning(); });
    EXPECT_FALSE(*visit.Result());
    EXPECT_EQ(Views(), 1);
}

TEST_F(SaleDiscountPopupTest, ClosesAfterThePurchase) {
    const int32_t before = Jewels();
    const auto visit = Enter();
    Press("SaleDiscountPopup/Buy");
    AwaitDialog("GetItemPopup");
    Press("GetItemPopup/Close");
    Await([&] { return !visit.IsRunning(); });
    EXPECT_TRUE(*visit.Result());
    EXPECT_EQ(Jewels(), before + 550);
    EXPECT_EQ(Views(), 1);
}

TEST_F(SaleDiscountPopupTest, LeavesWhilstTheStoreWaitsForTheMoney) {
    const auto visit = Enter();
    Answer = PracticeStore::Choice::PayLater;
    Press("SaleDiscountPopup/Buy");
    AwaitDialog("PurchaseErrorPopup");
    Press("PurchaseErrorPopup/Close");
    Await([&] { return !visit.IsRunning(); });
    EXPECT_EQ(Views(), 0);
}

// The home opens this dialog by itself, so a missing image must not block the player.
TEST_F(SaleDiscountPopupTest, OpensWithoutAPictureThatNeverComes) {
    Plan({{.Offer = 40, .Product = Discount, .Limit = 1, .Type = Special}});
    const Shared<SaleItem> sale = ShopManager::Instance()->Offers->GetSaleDiscountItem();
    sale->mSaleSetting->bgUrl = "http://127.0.0.1:1/gone.png";
    const auto visit = StartProcessTask(SaleDiscountPopup::Show(sale));
    AwaitDialog("NetworkErrorPopup");
    Press("NetworkErrorPopup/Retry");
    AwaitDialog("SaleDiscountPopup");
}

TEST_F(SaleDiscountPopupTest, TellsTheRateInWholePercents) {
    EXPECT_EQ(SaleDiscountPopup::RateOf(399, 999), 61);
    EXPECT_EQ(SaleDiscountPopup::RateOf(480, 1200), 60);
    EXPECT_EQ(SaleDiscountPopup::RateOf(2.4, 4), 40);
}

} // namespace

#include "HomeTest.h"
#include "assets/LocalizeManager.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/ui/Label.h"
#include "save/items/Item.h"
#include "save/shop/ShopVip.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"

namespace {

// Tests the subscription from the purchase to its end.
struct HomeSubscriptionTest : HomeTest {
    static constexpr int Month = 30 * 86400;

    // Closes all dialogs until the home rests, and returns their names.
    List<Text> GoHome() {
        List<Text> seen;
        int calm = 0;
        Await([&] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            if (front && IsFront(front->Id().Str().c_str())) {
                if (!seen.Contains(front->Id())) seen.Add(front->Id());
                PressBack();
            }
            calm = IsAtHome() ? calm + 1 : 0;
            return calm > 60; // a response of the server may open more dialogs
        });
        return seen;
    }
    List<Text> StartAnew(int64_t clockAhead = 0) {
        FinishWorkers();
        Restart();
        Server.SetClockAhead(clockAhead);
        Begin();
        Await(CanPlay);
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != HomeGame::STATE::Init; });
        return GoHome();
    }
    void ChoosePass() {
        Press("HomeGame/Frame/Header/Counters/Jewels/BuyButton");
        Await([] { return IsFront("JemStorePopup") && Scenes::Find("Sale5000"); });
        Frames(15);
        Press("Sale5000/Buy");
        Answer("SubscriptionLegalPopup", "Buy");
        Await([] { return IsFront("PracticeStorePopup"); });
        Frames(15);
    }
    // Restores the subscription in the settings. Returns the message that the player gets.
    Text Restore() {
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Option_Setting);
        Answer("OptionSettingsPopup", "VIPRecovery");
        Answer("RestoreVipConfirmPopup", "OK");
        const auto told = [] { return FindObject<Label>("CommonPopupMini/Body")->GetText(); };
        Await([&] { return IsFront("CommonPopupMini") && !told().StartsWith("Looking"); });
        const Text result = told();
        GoHome();
        return result;
    }
    // Ends the subscription in the practice store, which opens from the subscription's card.
    void EndPass() {
        Press("HomeGame/VipCheckMode/Button");
        Answer("SubscriptionLegalPopup", "Settings");
        Answer("PracticePassPopup", "OK");
        Await([] { return IsFront("CommonPopupMini"); });
        EXPECT_EQ(FindObject<Label>("CommonPopupMini/Body")->GetText(),
                  LocalizeManager::GetWording("PURCHASE_PRACTICE_PASS_ENDED"));
        GoHome();
    }
    static int32_t Tickets() { return Save().mItem->AllVipTicket(); }
};

TEST_F(HomeSubscriptionTest, BringsTicketsEachMonthUntilItEnds) {
    ComeHome();
    ChoosePass();
    Press("PracticeStorePopup/Buy");
    Await([] { return IsFront("GetItemPopup"); });
    GoHome();
    EXPECT_EQ(Tickets(), 1500);
    Press("HomeGame/VipCheckMode/Button"); // the card of the subscription
    Await([] { return IsFront("SubscriptionLegalPopup"); });
    GoHome();

    EXPECT_TRUE(StartAnew(Month + 100).Contains("LoginBonusVipPopup"));
    EXPECT_EQ(Tickets(), 3500);

    // On another device, only the store knows about the subscription.
    const auto shop = Save().mShop;
    const Text order = shop->VIP()->purchase->receiptid;
    shop->VIP()->purchase = New<Data::User::Shop::VipPurchaseInfo>();
    EXPECT_TRUE(Restore().Contains("is back"));
    EXPECT_EQ(shop->VIP()->purchase->receiptid, order);
    EXPECT_EQ(Tickets(), 3500);

    EndPass();
    StartAnew(2 * Month - 100);
    EXPECT_TRUE(Save().mShop->IsVipValid()) << "until the month is over";
    EXPECT_TRUE(StartAnew(3 * Month).Contains("CommonPopupMini")) << "the player hears of it";
    EXPECT_FALSE(Save().mShop->IsVipValid());
    EXPECT_EQ(Tickets(), 3500);
    EXPECT_FALSE(StartAnew(3 * Month).Contains("CommonPopupMini")) << "once";
    EXPECT_TRUE(Restore().Contains("found no"));
    EXPECT_TRUE(Save().mShop->GetSaleInfo(3008)) << "somebody misses him";
}

// A subscription that was renewed with a wrong date must end on the right day. Otherwise it would run until that date,
// and the account couldn't be deleted before.
TEST_F(HomeSubscriptionTest, EndsOnItsDayAlthoughTheClockWasAheadOnce) {
    ComeHome();
    ChoosePass();
    Press("PracticeStorePopup/Buy");
    Await([] { return IsFront("GetItemPopup"); });
    GoHome();
    const int64_t end = Save().mShop->VIP()->purchase->expiretime;
    StartAnew(3650 * 86400LL);
    EXPECT_GT(Save().mShop->VIP()->purchase->expiretime, end + 100 * Month);
    StartAnew();
    EXPECT_EQ(Save().mShop->VIP()->purchase->expiretime, end);
    EndPass();
    StartAnew(40 * 86400);
    EXPECT_FALSE(Save().mShop->IsVipValid());
}

TEST_F(HomeSubscriptionTest, ComesAlsoWhenTheGameEndedOrTheMoneyCameLater) {
    ComeHome();
    for (const bool isLater : {true, false}) {
        ChoosePass();
        Press(isLater ? "PracticeStorePopup/PayLater" : "PracticeStorePopup/Buy");
        if (isLater) {
            GoHome();
        } else { // the payment is complete, but the game is ended before it knows
            const Text file = Folders::Data() + "/practice-store.json";
            Await([&] { return Files::Exists(file) && Files::ReadText(file).Contains(R"("IsDone":false)"); });
        }
        EXPECT_FALSE(Save().mShop->IsVipValid());
        EXPECT_TRUE(StartAnew().Contains("PurchaseRestoreNoticePopup"));
        EXPECT_TRUE(Save().mShop->IsVipValid());
        EXPECT_EQ(Tickets(), isLater ? 1500 : 3500) << "the months go on";
        // Ends this subscription, so that the next one can begin.
        Save().mShop->VIP()->purchase = New<Data::User::Shop::VipPurchaseInfo>();
    }
}

// The payments may run as a separate service, which can fail alone.
TEST_F(HomeSubscriptionTest, NeverKeepsAnybodyFromPlayingWhileThePaymentsAreAway) {
    const Fault away{.Path = "/payment/", .Count = 1000, .Status = 500};
    ComeHome(1001002); // before the player gets presents
    ChoosePass();
    Press("PracticeStorePopup/Buy");
    Await([] { return IsFront("GetItemPopup"); });
    GoHome();
    const auto isOver = StartProcessTask([]() -> Task<> {
        const Ref<ShopManager> shop = ShopManager::Instance();
        co_await shop->Buying->PurchaseShopItem(shop->Lists->GetSaleItemByShopId(4002));
    }());
    Await([] { return IsFront("PracticeStorePopup"); });
    Frames(15);
    Server.Add(away);
    Press("PracticeStorePopup/Buy");
    Answer("PurchaseErrorPopup", "Retry"); // a dialog of the shop
    Await([] { return IsFront("PurchaseErrorPopup"); });

    const int32_t before = Save().mItem->PaidJewel();
    EXPECT_EQ(StartAnew(Month + 100), List<Text>()) << "a month is over, and jewels are on their way";
    EXPECT_TRUE(Save().mShop->IsVipValid());
    Server.EndFaults();
    EXPECT_TRUE(StartAnew(Month + 100).Contains("PurchaseRestoreNoticePopup"));
    EXPECT_EQ(Save().mItem->PaidJewel(), before + 550);
    EXPECT_EQ(Tickets(), 3500);
}

} // namespace

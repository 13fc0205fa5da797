#include "PurchasesTest.h"

#include "engine/files/WriteCut.h"
#include "save/analytics/ActRecord.h"
#include "shop/SubscriptionTickets.h"

namespace {

TEST_F(PurchasesTest, GivesWhatWasPaidForOnce) {
    const int32_t before = Jewels();
    EXPECT_TRUE(Buy(Jewels55));
    EXPECT_EQ(Jewels(), before + 550);
    EXPECT_TRUE(Buy(Jewels55));
    EXPECT_EQ(Jewels(), before + 1100);
    EXPECT_TRUE(Link().LogData.Logs.IsEmpty()) << "the server has heard of both";
    EXPECT_EQ(Buying().IsRemainTransaction(), "");
    EXPECT_FALSE(Wait(Buying().Restore()));
}

// Interrupts the game at different moments. In the end, the player must have everything they have paid for.
TEST_F(PurchasesTest, LosesNothingAndGivesNothingTwiceWhereverTheGameEnds) {
    constexpr int32_t Step = 1000; // counted like jewels, to recognise the step
    const struct {
        int32_t Product, Worth;
        Shared<SaleItem> (*Offer)();
        int32_t (*Owned)();
    } kinds[] = {
        {Jewels55, 550, [] { return SaleOf(Jewels55); }, &Jewels},
        {Vip, 1,
         [] {
             Save().mShop->VIP()->purchase->expiretime = 0; // subscribers can't buy it again
             Save().mShop->ExpireVip();
             return SaleOf(Vip);
         },
         [] { return Save().mShop->VIP()->record.Count() + Save().mShop->VIP()->purchase->receiptids.Count(); }},
        {Jewels32, 320 + Step, // the second step of an offer
         [] {
             const auto setting = SellSteps();
             const auto record = New<Data::User::Shop::SaleInfo>();
             record->offerid = setting->offerid;
             record->buycount = 1;
             Save().mShop->SetSaleInfo(record);
             Save().SaveShopData();
             return SaleLists::CreateSaleItem(setting);
         },
         [] { return Jewels() + Step * Save().mShop->GetSaleInfo(SellSteps()->offerid)->buycount; }}};
    for (const auto& kind : kinds) {
        bool isWhole = false;
        for (int32_t changes = kind.Product == Vip ? 1 : 0; !isWhole; changes += 11) {
            const auto sale = kind.Offer();
            const int32_t before = kind.Owned(), orders = SoldOrders();
            FinishWorkers();
            {
                const WriteCut cut(changes);
                const auto buying = Buying().PurchaseShopItem(sale);
                for (int i = 0; i < 100 && buying.IsRunning(); ++i) {
                    Frames();
                    std::this_thread::sleep_for(std::chrono::milliseconds(2));
                }
                FinishWorkers();
                isWhole = !WriteCut::WasReached();
            }
            StartAnew();
            const bool wasPaid = SoldOrders() > orders;
            const int32_t afterStart = kind.Owned();
            const Text product = GetTables().mShopItemDatas->datas[kind.Product]->productid;
            while (!Buying().IsRemainTransaction(product).IsEmpty()) ASSERT_TRUE(Wait(Buying().Restore()));
            Wait(Buying().GetTierInfo());
            const int32_t got = kind.Owned() - before;
            EXPECT_TRUE(got == 0 || got == kind.Worth) << product.View() << ", cut off after " << changes;
            if (wasPaid || afterStart != before || isWhole)
                EXPECT_EQ(got, kind.Worth) << product.View() << ", cut off after " << changes;
            if (::testing::Test::HasFailure()) return;
        }
    }
    ExpectError("Interrupted system call");
}

TEST_F(PurchasesTest, EndsWithoutGoodsOnlyWhenNothingIsOwed) {
    const int32_t before = Jewels();
    const auto buying = [&] { return Buying().PurchaseShopItem(SaleOf(Jewels55)); };

    Answer = Choice::Refuse;
    auto refused = buying();
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(refused));
    EXPECT_FALSE(Link().LogData.GetBeginLog());

    // If the server can't be reached, the purchase stays open and is delivered later.
    Answer = Choice::Buy;
    Server.Add({.Path = "receipt/verify", .Count = 2, .Status = 500});
    auto late = buying();
    AnswerDialog("Retry");
    Frames(20);
    Await([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    PressBack(); // the back key can only try again
    EXPECT_TRUE(Wait(late));
    EXPECT_EQ(Jewels(), before + 550);

    // If the player pays later, nothing else can be bought until the payment is complete.
    Answer = Choice::PayLater;
    auto deferred = buying();
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(deferred));
    auto second = buying();
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(second));
    EXPECT_EQ(Jewels(), before + 550);
    StartAnew();
    EXPECT_TRUE(Wait(Buying().Restore()));
    EXPECT_EQ(Jewels(), before + 1100);
}

// Includes other devices and a second subscription.
TEST_F(PurchasesTest, KeepsSubscriptionsAsLongAsTheyArePaid) {
    constexpr int Month = 30 * 86400;
    const auto vip = [] { return Save().mShop->VIP(); };
    ASSERT_TRUE(Buy(Vip));
    EXPECT_EQ(SubscriptionTickets::GiveDue(), 1500);
    const Text order = vip()->purchase->receiptid;

    const auto setClock = [&](int seconds) {
        Server.SetClockAhead(seconds);
        StartAnew();
    };
    setClock(Month + 100);
    const Text sameMonth = Format(R"("Status":1,"Count":1,"ExpiryAt":{0})", vip()->purchase->expiretime);
    Server.Add({.Path = "subscription", .Body = R"({"ServerTime":1,)" + sameMonth + "}"});
    EXPECT_TRUE(Wait(Buying().UpdateSubscription()));
    EXPECT_GT(vip()->updateHoldTime, 0) << "the store still waits for the money";
    EXPECT_TRUE(Wait(Buying().UpdateSubscription()));
    EXPECT_EQ(vip()->updateHoldTime, 0);
    EXPECT_EQ(SubscriptionTickets::GiveDue(), 2000);
    Server.Add({.Path = "subscription", .Status = 400, .Body = R"({"Code":1})"});
    EXPECT_TRUE(Wait(Buying().UpdateSubscription())) << "nobody loses it because the server is away";
    Server.EndFaults();

    vip()->purchase = New<Data::User::Shop::VipPurchaseInfo>(); // as on a new device
    EXPECT_TRUE(Wait(Buying().RestoreSubscription()));
    EXPECT_FALSE(Link().isConnectingStore()) << "touches would be held back for ever";
    EXPECT_EQ(vip()->purchase->receiptid, order);
    EXPECT_EQ(SubscriptionTickets::GiveDue(), 0);

    Server.EndSubscription(order);
    setClock(3 * Month);
    EXPECT_FALSE(Wait(Buying().UpdateSubscription()));
    Save().mShop->ExpireVip();
    EXPECT_FALSE(Save().mShop->IsVipValid());
    EXPECT_FALSE(Wait(Buying().RestoreSubscription()));
    ASSERT_TRUE(Buy(Vip));
    EXPECT_TRUE(Save().mShop->IsVipValid());
    EXPECT_EQ(SubscriptionTickets::GiveDue(), 2300) << "the months go on";
}

// Some stores also report each renewed month as a separate purchase.
TEST_F(PurchasesTest, CountsARenewedMonthOnce) {
    ASSERT_TRUE(Buy(Vip));
    const auto vip = Save().mShop->VIP();
    const Text renewal = vip->purchase->receiptid + "..0";
    const PracticeStore::Order order{.ProductId = vip->purchase->productid, .OrderId = renewal, .Receipt = ""};
    Files::Write(Folders::Data() + "/practice-store.json", Json::Write(List<PracticeStore::Order>{order}).View());
    StartAnew();
    const int32_t before = Save().mActRecord->GetPurchaseCount(-1);
    EXPECT_TRUE(Wait(Buying().UpdateSubscription()));
    EXPECT_TRUE(Save().mShop->VIP()->IsRecorded(renewal));
    EXPECT_EQ(Save().mActRecord->GetPurchaseCount(-1), before);
}

TEST_F(PurchasesTest, GivesTouchesBackWhenTheStoreNeverAnswers) {
    struct : PaymentStore::Listener { // receives the events instead of the game
        void OnInitialized() override {}
        void OnInitializeFailed(const Text&, const Text&) override {}
        void ProcessPurchase(const Shared<PaymentStore::Product>&) override {}
        void OnPurchaseFailed(const Text&, const Text&) override {}
        void OnRestored(bool) override {}
    } silence;
    PaymentStore::Current()->Initialize({}, &silence);
    Frames(5);
    EXPECT_FALSE(Wait(Buying().RestoreSubscription()));
    EXPECT_FALSE(Link().isConnectingStore());
}

} // namespace

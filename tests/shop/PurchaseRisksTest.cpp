#include "PurchasesTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "save/SaveFiles.h"
#include "save/companions/Mewkin.h"
#include "server/ApiRequest.h"

namespace {

constexpr int32_t Rescue = 110000604, Companion = 12;
constexpr const char* Verify = "receipt/verify";

// Tests what can go wrong between a payment and the delivery of the product.
struct PurchaseRisksTest : PurchasesTest {
    // The server refuses to judge the next receipts.
    void Undecided(int count) {
        Server.Add({.Path = Verify, .Count = count, .Status = 400, .Body = R"({"Code":20000})"});
    }
    // Buys a product that is paid but not delivered.
    void PayInVain(const Shared<SaleItem>& sale, int32_t open = 1) {
        Undecided(1);
        auto buying = Buying().PurchaseShopItem(sale);
        AnswerDialog("Cancel");
        EXPECT_FALSE(Wait(buying));
        EXPECT_EQ(SoldOrders(), open);
    }
    static void SellCompanion() { // an item that is defined by its sale
        GetTables().mShopItemDatas->datas[Rescue]->items = {New<ShopItemDatas::Item>(200000, 1)};
    }
    static bool HasCompanion() { return Save().mMewkin->IsPossesionMewkin(Companion); }
    void ExpectRestored(int32_t jewels) {
        const int32_t before = Jewels();
        EXPECT_TRUE(Wait(Buying().Restore()));
        EXPECT_EQ(Jewels(), before + jewels);
        EXPECT_EQ(SoldOrders(), 0);
        EXPECT_FALSE(Wait(Buying().Restore()));
        EXPECT_EQ(Jewels(), before + jewels);
    }
};

TEST_F(PurchaseRisksTest, BringsTheGoodsOfTheSaleThatWasPaidFor) {
    SellCompanion();
    const auto setting = SettingOf(Rescue);
    setting->mewkinid = {Companion};
    PayInVain(SaleLists::CreateSaleItem(setting));
    // The player buys something else, while the first purchase still can't be delivered.
    Undecided(1);
    auto buying = Buying().PurchaseShopItem(SaleOf(Jewels55));
    AnswerDialog("Cancel");
    EXPECT_TRUE(Wait(buying));
    StartAnew();
    SellCompanion();
    EXPECT_FALSE(HasCompanion());
    ExpectRestored(0);
    EXPECT_TRUE(HasCompanion());
}

TEST_F(PurchaseRisksTest, BringsTheStepThatWasPaidForAlthoughTheOfferBeganAnew) {
    const auto sale = SaleLists::CreateSaleItem(SellSteps());
    sale->mPlayerSaleInfo->buycount = 1;
    PayInVain(sale);
    StartAnew();
    SellSteps();
    ExpectRestored(320);
}

TEST_F(PurchaseRisksTest, SellsEachStepOfAnOfferOnce) {
    const auto sale = SaleLists::CreateSaleItem(SellSteps());
    int32_t expected = Jewels();
    for (const int32_t jewels : {100, 320}) {
        EXPECT_TRUE(Wait(Buying().PurchaseShopItem(sale)));
        EXPECT_EQ(Jewels(), expected += jewels);
        sale->mPlayerSaleInfo->ResetCurrentBuyCount(); // as the dialog does before the next step
    }
    auto another = Buying().PurchaseShopItem(sale);
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(another));
    EXPECT_EQ(Jewels(), expected);
}

TEST_F(PurchaseRisksTest, DoesNotTakeMoneyTwiceForWhatIsOnItsWay) {
    const int32_t before = Jewels();
    PayInVain(SaleOf(Jewels55));
    Answer = Choice::Refuse; // the store would refuse a new purchase
    EXPECT_TRUE(Buy(Jewels55));
    EXPECT_EQ(Jewels(), before + 550);
}

TEST_F(PurchaseRisksTest, KeepsPurchasesOfAnotherPlayerForThatOne) {
    const int32_t before = Jewels();
    PayInVain(SaleOf(Jewels55));
    EXPECT_EQ(Wait(Buying().CheckTransaction("tavro.jewel.55")), Purchases::Fate::Owed);
    LogIn("ben");
    auto looking = Buying().Restore();
    AnswerDialog("Cancel");
    EXPECT_FALSE(Wait(looking));
    EXPECT_EQ(Jewels(), before);
    LogIn("ann");
    ExpectRestored(550);
}

// The earlier player may never complete the payment, and their save is no longer on this device.
TEST_F(PurchaseRisksTest, SellsToTheNextPlayerWhileAnEarlierOnePaysLater) {
    Save().mPlayer->FriendCode = "first";
    Answer = Choice::PayLater;
    auto later = Buying().PurchaseShopItem(SaleOf(Jewels55));
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(later));
    EXPECT_TRUE(Buying().IsWaitingForMoney());
    Answer = Choice::Buy;
    Save().mPlayer->FriendCode = "second";
    EXPECT_FALSE(Buying().IsWaitingForMoney());
    const int32_t before = Jewels();
    EXPECT_TRUE(Buy(Jewels10));
    EXPECT_EQ(Jewels(), before + 100);
    EXPECT_TRUE(Save().SavePlayerData());
    StartAnew(); // the payment is complete now
    EXPECT_TRUE(Buy(Jewels10));
    EXPECT_EQ(SoldOrders(), 1) << "it stays open for the other one";
}

// The player doesn't have to wait for another player's order, and their own one must be found behind it.
TEST_F(PurchaseRisksTest, LooksPastPurchasesOfAnotherPlayer) {
    Save().mPlayer->FriendCode = "ann";
    PayInVain(SaleOf(Jewels10));
    EXPECT_EQ(Wait(Buying().CheckTransaction("tavro.jewel.10")), Purchases::Fate::Owed);
    LogIn("ben");
    Save().mPlayer->FriendCode = "ben";
    PayInVain(SaleOf(Jewels55), 2);
    Link().LogData.BeginLog->StoreProductID = ""; // as if something else had been bought since then
    EXPECT_EQ(Buying().IsRemainTransaction(), "tavro.jewel.10");
    EXPECT_EQ(Wait(Buying().CheckTransaction("tavro.jewel.10")), Purchases::Fate::Unknown);
    EXPECT_EQ(Buying().IsRemainTransaction(), "tavro.jewel.55");
}

// These products are delivered in their own dialogs, which the home opens. Buying jewels must not deliver them.
TEST_F(PurchaseRisksTest, LeavesToTheHomeWhatHasItsOwnDialog) {
    constexpr int32_t Box = 110000405, Saved = 450, TooFew = 30;
    const auto fill = [](int32_t jewels) {
        Save().mItem->AddItem(Define::Item::Id::JewelBox, jewels - Save().mItem->JewelBox(), 1);
    };
    fill(Saved);
    Answer = Choice::PayLater;
    auto later = Buying().PurchaseShopItem(SaleOf(Box));
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(later));
    EXPECT_TRUE(Save().SaveItemData());
    StartAnew(); // the payment is complete now
    Answer = Choice::Buy;
    const int32_t before = Jewels();
    EXPECT_TRUE(Buy(Jewels10));
    EXPECT_EQ(Jewels(), before + 100);
    fill(TooFew); // as if another save had been moved to this device
    EXPECT_EQ(Buying().IsRemainTransaction(), "");
    fill(Saved);
    EXPECT_EQ(Buying().IsRemainTransaction(), "tavro.jewelbox");
    ExpectRestored(Saved);
}

// The payment for one run of a sale may arrive during the next run.
TEST_F(PurchaseRisksTest, CountsAPurchaseInItsOwnTurnOfTheSale) {
    const auto setting = SettingOf(Jewels55);
    setting->limit = 1;
    PayInVain(SaleLists::CreateSaleItem(setting));
    const auto next = New<SaleSettingDatas::SaleSettingData>(*setting);
    next->resaleid = 1;
    Save().mShop->SetSaleInfo(SaleLists::GetSaleInfo(next, DateTimeUtil::NowSeconds(), false));
    ExpectRestored(550);
    EXPECT_TRUE(SaleLists::CreateSaleItem(next)->IsOnSale());
}

TEST_F(PurchaseRisksTest, BringsPurchasesWhateverTheClockSays) {
    for (const int days : {400, 1}) {
        PayInVain(SaleOf(Jewels55));
        Server.SetClockAhead(days * 86400);
        StartAnew();
        ExpectRestored(550);
    }
}

TEST_F(PurchaseRisksTest, SellsNoMoreThanThePlayerIsAllowed) {
    const int32_t before = Jewels();
    const auto setting = SettingOf(Jewels55);
    setting->limit = 1;
    Save().mShop->SetSaleInfo(SaleLists::GetSaleInfo(setting, DateTimeUtil::NowSeconds(), false));
    const auto first = Buying().PurchaseShopItem(SaleLists::CreateSaleItem(setting));
    auto second = Buying().PurchaseShopItem(SaleLists::CreateSaleItem(setting)); // a tap on another screen
    AnswerDialog("Close");
    EXPECT_TRUE(*first.Result());
    EXPECT_FALSE(Wait(second));
    EXPECT_EQ(Jewels(), before + 550);
}

TEST_F(PurchaseRisksTest, BringsWhatWasBoughtInTheLastSecondOfASale) {
    const int32_t before = Jewels();
    const auto setting = SettingOf(Jewels55);
    setting->limit = 3;
    setting->endtime = DateTimeUtil::NowSeconds() + 600;
    const auto record = SaleLists::GetSaleInfo(setting, DateTimeUtil::NowSeconds(), false);
    const auto sale = SaleLists::CreateSaleItem(setting, record);
    DateTimeUtil::SetServerTime(setting->endtime);
    EXPECT_TRUE(sale->IsOnSale());
    dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [&](auto) -> Task<Choice> {
        DateTimeUtil::SetServerTime(setting->endtime + 60);
        EXPECT_FALSE(sale->IsOnSale());
        co_return Choice::Buy;
    };
    EXPECT_TRUE(Wait(Buying().PurchaseShopItem(sale)));
    EXPECT_EQ(Jewels(), before + 550);
    auto late = Buying().PurchaseShopItem(sale);
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(late));
    EXPECT_EQ(Jewels(), before + 550);
}

// The game checks by itself whether payments are possible again.
TEST_F(PurchaseRisksTest, WaitsForAQuestionThatIsOnItsWay) {
    Server.Add({.Path = "/payment", .Count = 1, .Delay = 0.3f});
    EXPECT_TRUE(tavro_App_API::ApiRequest::GetPaymentUserExist("ann", {}, {}, {.Mute = true}));
    EXPECT_TRUE(Wait(Buying().CheckUser(true)));
}

// After several attempts the player may give up, and still gets the product later.
TEST_F(PurchaseRisksTest, KeepsWhatNoServerHasJudged) {
    constexpr int TriesBefore = 5;
    const Fault faults[] = {{.Path = Verify, .Count = TriesBefore + 1, .Status = 500},
                            {.Path = Verify, .Count = TriesBefore + 1, .Body = "{}"},
                            {.Path = Verify, .Count = TriesBefore + 1, .Status = 400, .Body = R"({"Code":7})"}};
    for (const Fault& fault : faults) {
        Server.Add(fault);
        auto buying = Buying().PurchaseShopItem(SaleOf(Jewels55));
        for (int i = 0; i < TriesBefore; ++i) AnswerDialog("Retry");
        AnswerDialog("Cancel");
        EXPECT_FALSE(Wait(buying));
        StartAnew();
        ExpectRestored(550);
    }
}

// The player buys something else while a step of an offer is pending.
TEST_F(PurchaseRisksTest, ShowsWhatComesInPassingAndGoesOnWithItsOffer) {
    const int32_t before = Jewels();
    const auto setting = SellSteps();
    Save().mShop->SetSaleInfo(SaleLists::GetSaleInfo(setting, DateTimeUtil::NowSeconds(), false));
    const auto offer = SaleLists::CreateSaleItem(setting); // as the dialog holds it
    PayInVain(offer);
    auto buying = Buying().PurchaseShopItem(SaleOf(Jewels55));
    Await([&] {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        return front && front->Id() == "GetItemPopup" && front->IsPlayable();
    });
    EXPECT_EQ(Jewels(), before + 100);
    Press("GetItemPopup/Close");
    EXPECT_TRUE(Wait(buying));
    EXPECT_EQ(Jewels(), before + 650);
    EXPECT_EQ(offer->mShopData()->id, Jewels32);
    EXPECT_TRUE(Wait(Buying().PurchaseShopItem(offer)));
    EXPECT_EQ(Jewels(), before + 970);
}

TEST_F(PurchaseRisksTest, BringsASubscriptionThatWasForgotten) {
    PayInVain(SaleOf(Vip));
    Undecided(1);
    auto buying = Buying().PurchaseShopItem(SaleOf(Jewels55));
    AnswerDialog("Cancel");
    EXPECT_TRUE(Wait(buying));
    StartAnew();
    EXPECT_EQ(Buying().IsRemainTransaction(), "");
    EXPECT_TRUE(Buying().IsSubscriptionOpen());
    Server.Add({.Path = Verify, .Count = 1, .Status = 500});
    EXPECT_FALSE(Wait(Buying().UpdateSubscription())) << "and nobody was asked anything";
    EXPECT_TRUE(Wait(Buying().UpdateSubscription()));
    EXPECT_TRUE(Save().mShop->IsVipValid());
    EXPECT_FALSE(Buying().IsSubscriptionOpen());
}

// The store may remember a subscription of an earlier player, which must not prevent a new one.
TEST_F(PurchaseRisksTest, SellsAPassAlthoughTheStoreRemembersThatOfAnotherPlayer) {
    ASSERT_TRUE(Buy(Vip));
    LogIn("ben");
    Save().mShop->VIP()->purchase = New<Data::User::Shop::VipPurchaseInfo>();
    auto looking = Buying().RestoreSubscription();
    AnswerDialog("Cancel");
    EXPECT_FALSE(Wait(looking));
    EXPECT_TRUE(Buy(Vip));
    EXPECT_TRUE(Save().mShop->IsVipValid());
}

// The player may have paid, so the message must not say that nothing was bought.
TEST_F(PurchaseRisksTest, SaysThatAReceiptWhichCannotBeReadIsNotConfirmedYet) {
    dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [](auto product) -> Task<Choice> {
        const auto paid = New<PaymentStore::Product>(*product);
        paid->Receipt = "?";
        Link().ProcessPurchase(paid);
        co_return Choice::Refuse;
    };
    auto buying = Buying().PurchaseShopItem(SaleOf(Jewels55));
    AnswerDialog("Close");
    EXPECT_EQ(FindObject<Label>("PurchaseErrorPopup/Title")->GetText(), "Not confirmed yet");
    EXPECT_FALSE(Wait(buying));
    EXPECT_TRUE(Link().LogData.GetBeginLog()) << "it may be found again";
}

TEST_F(PurchaseRisksTest, ForgetsWhatWasNeverPaid) {
    dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [](auto) -> Task<Choice> {
        co_await Until([] { return false; }); // the game is ended while the store's window is open
        co_return Choice::Refuse;
    };
    const auto buying = Buying().PurchaseShopItem(SaleOf(Jewels55));
    Await([] { return static_cast<bool>(Link().LogData.GetBeginLog()); });
    Frames(5);
    StartAnew();
    EXPECT_FALSE(Link().LogData.GetBeginLog());
    EXPECT_TRUE(Buy(Jewels55));
}

// The record of a purchase must not be saved if the product isn't.
TEST_F(PurchaseRisksTest, LosesNothingWhenTheDiskRefusesForAMoment) {
    ExpectError("The save: ");
    const int32_t before = Jewels();
    const Text journal = Files::Join(Folders::Data(), Data::SaveFiles::Journal);
    ShopManager::Instance()->OnBuyShopItem.Append(Process, [&] {
        FinishWorkers();
        Files::Delete(journal);
        Files::MakeFolder(journal); // blocks the journal's path
    });
    EXPECT_TRUE(Buy(Jewels55));
    EXPECT_EQ(SoldOrders(), 1);
    Files::DeleteTree(journal);
    EXPECT_TRUE(Save().SavePlayerData());
    StartAnew();
    EXPECT_EQ(Jewels(), before);
    ExpectRestored(550);
}

// The server's responses may be late, missing or lost.
TEST_F(PurchaseRisksTest, BringsEachPurchaseOnceHoweverTheServerAnswers) {
    const struct {
        Fault What;
        bool Asks; // the player is asked, and tries again
    } cases[] = {{{.Path = Verify, .Status = 500}, true},
                 {{.Path = Verify, .Body = "{}"}, true},
                 {{.Path = Verify, .Body = "null"}, true},
                 {{.Path = Verify, .Status = 400, .Body = R"({"Code":37})"}, true},
                 {{.Path = Verify, .Drop = true}, true},
                 {{.Path = Verify, .Delay = 0.5f}, false},
                 {{.Path = "receipt/ack", .Drop = true}, false},
                 {{.Path = "receipt/ack", .Status = 500}, false}};
    for (const auto& row : cases) {
        const int32_t before = Jewels();
        Server.Add(row.What);
        auto buying = Buying().PurchaseShopItem(SaleOf(Jewels55));
        if (row.Asks) AnswerDialog("Retry");
        EXPECT_TRUE(Wait(buying));
        EXPECT_EQ(Jewels(), before + 550);
        StartAnew();
        EXPECT_EQ(Jewels(), before + 550);
        Buying().Open();
        Await([] { return !Buying().IsBusy() && Link().LogData.Logs.IsEmpty(); });
        EXPECT_EQ(SoldOrders(), 0);
        EXPECT_FALSE(Wait(Buying().Restore()));
    }
}

} // namespace

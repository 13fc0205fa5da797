#include "PurchasesTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "save/SaveFiles.h"
#include "save/companions/Mewkin.h"
#include "server/ApiRequest.h"

namespace {

constexpr int32_t Rescue = 110000604, Companion = 12;
constexpr const char* Verify = "receipt/verify";

// What may come between a player's money and what it was paid for.
struct PurchaseRisksTest : PurchasesTest {
    // The server can't judge the next receipts.
    void Undecided(int count) {
        Server.Add({.Path = Verify, .Count = count, .Status = 400, .Body = R"({"Code":20000})"});
    }
    // Paid for, and not brought.
    void PayInVain(const Shared<SaleItem>& sale, int32_t open = 1) {
        Undecided(1);
        auto buying = Buying().PurchaseShopItem(sale);
        AnswerDialog("Cancel");
        EXPECT_FALSE(Wait(buying));
        EXPECT_EQ(SoldOrders(), open);
    }
    static void SellCompanion() { // a thing whose kind its sale names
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
    // Something else is bought, while the first purchase still can't be brought.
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
        sale->mPlayerSaleInfo->ResetCurrentBuyCount(); // as the dialog does when it goes on
    }
    auto another = Buying().PurchaseShopItem(sale);
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(another));
    EXPECT_EQ(Jewels(), expected);
}

TEST_F(PurchaseRisksTest, DoesNotTakeMoneyTwiceForWhatIsOnItsWay) {
    const int32_t before = Jewels();
    PayInVain(SaleOf(Jewels55));
    Answer = Choice::Refuse; // nobody is asked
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

// His money may never come, and his game has left this device.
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
    StartAnew(); // the money has come
    EXPECT_TRUE(Buy(Jewels10));
    EXPECT_EQ(SoldOrders(), 1) << "it stays open for the other one";
}

// An order of somebody else is no reason to wait, and one's own comes after it.
TEST_F(PurchaseRisksTest, LooksPastPurchasesOfAnotherPlayer) {
    Save().mPlayer->FriendCode = "ann";
    PayInVain(SaleOf(Jewels10));
    EXPECT_EQ(Wait(Buying().CheckTransaction("tavro.jewel.10")), Purchases::Fate::Owed);
    LogIn("ben");
    Save().mPlayer->FriendCode = "ben";
    PayInVain(SaleOf(Jewels55), 2);
    Link().LogData.BeginLog->StoreProductID = ""; // something else was bought since then
    EXPECT_EQ(Buying().IsRemainTransaction(), "tavro.jewel.10");
    EXPECT_EQ(Wait(Buying().CheckTransaction("tavro.jewel.10")), Purchases::Fate::Unknown);
    EXPECT_EQ(Buying().IsRemainTransaction(), "tavro.jewel.55");
}

// These have dialogs of their own, to which the home leads. Jewels that are bought meanwhile must not bring them.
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
    StartAnew(); // the money has come
    Answer = Choice::Buy;
    const int32_t before = Jewels();
    EXPECT_TRUE(Buy(Jewels10));
    EXPECT_EQ(Jewels(), before + 100);
    fill(TooFew); // as in another game that has moved to this device
    EXPECT_EQ(Buying().IsRemainTransaction(), "");
    fill(Saved);
    EXPECT_EQ(Buying().IsRemainTransaction(), "tavro.jewelbox");
    ExpectRestored(Saved);
}

// The money for the last turn of a sale may come during the next one.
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

// The game asks by itself whether payments are possible again.
TEST_F(PurchaseRisksTest, WaitsForAQuestionThatIsOnItsWay) {
    Server.Add({.Path = "/payment", .Count = 1, .Delay = 0.3f});
    EXPECT_TRUE(tavro_App_API::ApiRequest::GetPaymentUserExist("ann", {}, {}, {.Mute = true}));
    EXPECT_TRUE(Wait(Buying().CheckUser(true)));
}

// Whoever has tried often enough may go on, and loses nothing.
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

// Something else is bought while a step of an offer is still on its way.
TEST_F(PurchaseRisksTest, ShowsWhatComesInPassingAndGoesOnWithItsOffer) {
    const int32_t before = Jewels();
    const auto setting = SellSteps();
    Save().mShop->SetSaleInfo(SaleLists::GetSaleInfo(setting, DateTimeUtil::NowSeconds(), false));
    const auto offer = SaleLists::CreateSaleItem(setting); // as its dialog has it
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

// Who looks for a pass here finds that of an earlier player, which must not be in the way of a new one.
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

// The money may be gone: the player must not read that nothing was bought.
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
        co_await Until([] { return false; }); // the game ends at the store's sheet
        co_return Choice::Refuse;
    };
    const auto buying = Buying().PurchaseShopItem(SaleOf(Jewels55));
    Await([] { return static_cast<bool>(Link().LogData.GetBeginLog()); });
    Frames(5);
    StartAnew();
    EXPECT_FALSE(Link().LogData.GetBeginLog());
    EXPECT_TRUE(Buy(Jewels55));
}

// The record of purchases must not tell of goods that no file holds.
TEST_F(PurchaseRisksTest, LosesNothingWhenTheDiskRefusesForAMoment) {
    ExpectError("The save: ");
    const int32_t before = Jewels();
    const Text journal = Files::Join(Folders::Data(), Data::SaveFiles::Journal);
    ShopManager::Instance()->OnBuyShopItem.Append(Process, [&] {
        FinishWorkers();
        Files::Delete(journal);
        Files::MakeFolder(journal); // in the way
    });
    EXPECT_TRUE(Buy(Jewels55));
    EXPECT_EQ(SoldOrders(), 1);
    Files::DeleteTree(journal);
    EXPECT_TRUE(Save().SavePlayerData());
    StartAnew();
    EXPECT_EQ(Jewels(), before);
    ExpectRestored(550);
}

// The server's answers come late, never, or are lost on their way.
TEST_F(PurchaseRisksTest, BringsEachPurchaseOnceHoweverTheServerAnswers) {
    const struct {
        Fault What;
        bool Asks; // the player tries again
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

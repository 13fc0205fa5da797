#include "PurchasesTest.h"
#include "core/DateTimeUtil.h"
#include "save/SaveFiles.h"
#include "save/companions/Mewkin.h"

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
    void PayInVain(const Shared<SaleItem>& sale) {
        Undecided(1);
        auto buying = Buying().PurchaseShopItem(sale);
        AnswerDialog("Cancel");
        EXPECT_FALSE(Wait(buying));
        EXPECT_EQ(SoldOrders(), 1);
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
    ExpectRestored(32);
}

TEST_F(PurchaseRisksTest, SellsEachStepOfAnOfferOnce) {
    const auto sale = SaleLists::CreateSaleItem(SellSteps());
    int32_t expected = Jewels();
    for (const int32_t jewels : {10, 32}) {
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
    EXPECT_EQ(Jewels(), before + 55);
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
    ExpectRestored(55);
}

TEST_F(PurchaseRisksTest, BringsPurchasesWhateverTheClockSays) {
    for (const int days : {400, 1}) {
        PayInVain(SaleOf(Jewels55));
        Server.SetClockAhead(days * 86400);
        StartAnew();
        ExpectRestored(55);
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
    EXPECT_EQ(Jewels(), before + 55);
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
    EXPECT_EQ(Jewels(), before + 55);
    auto late = Buying().PurchaseShopItem(sale);
    AnswerDialog("Close");
    EXPECT_FALSE(Wait(late));
    EXPECT_EQ(Jewels(), before + 55);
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
    ExpectRestored(55);
}

// The server's answers come late, never, or are lost on their way.
TEST_F(PurchaseRisksTest, BringsEachPurchaseOnceHoweverTheServerAnswers) {
    const struct {
        Fault What;
        bool Asks; // the player tries again
    } cases[] = {{{.Path = Verify, .Status = 500}, true},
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
        EXPECT_EQ(Jewels(), before + 55);
        StartAnew();
        EXPECT_EQ(Jewels(), before + 55);
        Buying().Open();
        Await([] { return !Buying().IsBusy() && Link().LogData.Logs.IsEmpty(); });
        EXPECT_EQ(SoldOrders(), 0);
        EXPECT_FALSE(Wait(Buying().Restore()));
    }
}

} // namespace

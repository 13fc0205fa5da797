#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "core/hooks/ShopHooks.h"
#include "design/DesignTables.h"
#include "design/shop/ShopItemDatas.h"
#include "popups/HeartsWithALevel.h"
#include "popups/items/LoseHeartPopup.h"
#include "popups/items/LoseTicketSubQuestPopup.h"
#include "popups/shop/BuyBoosterPopup.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"
#include "ui/PopupTest.h"

namespace {

using Define::Item::BoosterId;

struct SellingPopupsTest : PopupTest {
    Data::User::Item& Items = LoadItems();
    StartedTask<bool> Shown{Task<bool>()};

    SellingPopupsTest() {
        DateTimeUtil::SetServerTime(1'750'000'000);
        Items.OldestLifeUseTime = DateTimeUtil::Now();
        Items.NormalLifeCount = Items.mTicket = 0;
    }
    // Waits until the manager has loaded the save.
    Data::User::Item& LoadItems() {
        RunUntil([] { return UserDataManager::Instance()->IsInitilized; });
        return *Data::UserData::Instance()->mItem;
    }
    void SetJewels(int32_t num) { Items.AddFreeJewel(num - Items.Jewel()); }
    void Show(Task<bool> dialog) {
        Shown = StartProcessTask(std::move(dialog));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    }
    bool Answer() {
        RunUntil([&] { return !Shown.IsRunning(); });
        return *Shown.Result();
    }
};

TEST_F(SellingPopupsTest, SellABoosterOnce) {
    SetJewels(30);
    Show(BuyBoosterPopup::Show(BoosterId::BoosterBoomerang, PopupManager::CloseType::Back));
    Press("BuyBoosterPopup/Buy");
    EXPECT_EQ(Items.Jewel(), 0);
    EXPECT_TRUE(Answer());
    EXPECT_EQ(Items.GetBooster(BoosterId::BoosterBoomerang), 3);
    EXPECT_FALSE(Manager->CurrentPopup());
}

TEST_F(SellingPopupsTest, TellWhoHasTooFewJewels) {
    SetJewels(29);
    Show(BuyBoosterPopup::Show(BoosterId::BoosterBoomerang, PopupManager::CloseType::Back));
    Press("BuyBoosterPopup/Buy");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable(); });
    Press("CommonPopupMini/Close");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "BuyBoosterPopup" && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(Items.Jewel(), 29);

    // If there is a jewel store, the player returns from it with enough jewels.
    ShopHooks::HasJewelStore = [] { return true; };
    ShopHooks::OpenJewelStore = [&](Define::ActionLog::CHARGE_LIST_TYPE, const Callback<>& closed) {
        SetJewels(30);
        closed();
    };
    Press("BuyBoosterPopup/Buy");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable(); });
    Press("CommonPopupMini/Shop");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "BuyBoosterPopup" && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(Items.Jewel(), 30) << "nothing is bought by itself";
    Press("BuyBoosterPopup/Buy");
    EXPECT_TRUE(Answer());
}

// A player who has received the item in the store, together with the jewels, isn't asked to buy it.
TEST_F(SellingPopupsTest, CloseWhenTheStoreHasGivenIt) {
    ShopHooks::HasJewelStore = [] { return true; };
    ShopHooks::OpenJewelStore = [&](Define::ActionLog::CHARGE_LIST_TYPE, const Callback<>& closed) {
        Items.AddFreeBooster(static_cast<int32_t>(Define::Item::Id::FreeBoosterBoomerang), 1, 0);
        Items.AddLifeCount(1);
        closed();
    };
    SetJewels(0);
    for (const bool isHeart : {false, true}) {
        Items.NormalLifeCount = 0;
        if (isHeart) Show(LoseHeartPopup::Show());
        else Show(BuyBoosterPopup::Show(BoosterId::BoosterBoomerang, PopupManager::CloseType::Back));
        Press(isHeart ? "LoseHeartPopup/Buy" : "BuyBoosterPopup/Buy");
        RunUntil([&] {
            return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable();
        });
        Press("CommonPopupMini/Shop");
        EXPECT_FALSE(Answer()) << "nothing was bought";
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
}

// A player without a winning streak can get a level of it with the hearts, if the shop offers that.
TEST_F(SellingPopupsTest, SellHeartsWithALevelOfWinsInARow) {
    const auto row = OfferHeartsWithALevel();
    const struct {
        const char* What;
        int32_t Level;
        bool IsOffered;
    } cases[] = {{"", 0, true}, {"there is a level to lose", 2, false}, {"it is sold once", 0, false}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.What);
        row->mLevel = each.Level;
        Items.NormalLifeCount = 0;
        SetJewels(GetTables().mShopItemDatas->datas[1002]->cost);
        Show(LoseHeartPopup::Show());
        Frames(3);
        EXPECT_EQ(FindObject("PowerUp")->IsActive(), each.IsOffered);
        Press("LoseHeartPopup/Buy");
        EXPECT_TRUE(Answer());
        EXPECT_EQ(row->mLevel, each.IsOffered ? 2 : each.Level);
        EXPECT_GT(Items.LifeCount(), 0);
    }
}

// If the event ends while the dialog is open, the hearts are still sold alone at their normal price.
TEST_F(SellingPopupsTest, SellHeartsAloneOnceTheStreakIsOver) {
    OfferHeartsWithALevel();
    SetJewels(100);
    Show(LoseHeartPopup::Show());
    ScheduleManager::Instance()->mCurrentSchedule_PowerUp->InvalidAt = DateTimeUtil::NowSeconds() - 1;
    Press("LoseHeartPopup/Buy");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(Items.Jewel(), 100);
    Press("CommonPopupMini/OK");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "LoseHeartPopup" && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_FALSE(FindObject("PowerUp")->IsActive());
    Press("LoseHeartPopup/Buy");
    EXPECT_TRUE(Answer());
    EXPECT_EQ(Items.Jewel(), 85);
    EXPECT_EQ(Items.LifeCount(), 5);
}

TEST_F(SellingPopupsTest, AnswerWhenThereIsNothingToSell) {
    Shown = StartProcessTask(BuyBoosterPopup::Show(12345, PopupManager::CloseType::Back));
    EXPECT_FALSE(Answer());
    Show(BuyBoosterPopup::Show(BuyBoosterPopup::ChargeNow, PopupManager::CloseType::Back));
    Press("BuyBoosterPopup/Close");
    EXPECT_FALSE(Answer());
}

TEST_F(SellingPopupsTest, SellHeartsToWhoHasNone) {
    SetJewels(15);
    Show(LoseHeartPopup::Show());
    Press("LoseHeartPopup/Buy");
    EXPECT_TRUE(Answer());
    EXPECT_EQ(Items.LifeCount(), 5);
    EXPECT_EQ(Items.Jewel(), 0);

    Items.NormalLifeCount = 0;
    Items.OldestLifeUseTime = DateTimeUtil::Now();
    Show(LoseHeartPopup::Show());
    Items.AddLifeCount(1); // a heart has refilled meanwhile
    Frames();
    Press("LoseHeartPopup/Quest");
    EXPECT_TRUE(Answer());
    Show(LoseHeartPopup::Show());
    Press("LoseHeartPopup/Close");
    EXPECT_FALSE(Answer());
}

TEST_F(SellingPopupsTest, SellTickets) {
    SetJewels(10);
    Items.NextTicketRecoverTime = DateTimeUtil::GetNextDayChangeTime();
    Show(LoseTicketSubQuestPopup::Show());
    Press("LoseTicketSubQuestPopup/Buy");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(Items.Ticket(), 1);
    Press("CommonPopupMini/OK");
    EXPECT_TRUE(Answer());
}

TEST_F(SellingPopupsTest, SellNoTicketWhenTheNewDayBringsSome) {
    Items.NextTicketRecoverTime = DateTimeUtil::GetNextDayChangeTime();
    Show(LoseTicketSubQuestPopup::Show());
    EXPECT_TRUE(FindObject("LoseTicketSubQuestPopup/Buy")->IsActive());
    DateTimeUtil::SetServerTime(1'750'000'000 + 86400);
    Frames(2);
    EXPECT_FALSE(FindObject("LoseTicketSubQuestPopup/Buy")->IsActive());
    EXPECT_EQ(Items.Ticket(), 5);
    Press("LoseTicketSubQuestPopup/Quest");
    EXPECT_TRUE(Answer());
}

} // namespace

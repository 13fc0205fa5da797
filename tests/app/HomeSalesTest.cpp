#include "home/shop/HomeSales.h"

#include "HomeTest.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/values/Rect.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeButton.h"
#include "island/IslandManager.h"
#include "island/NextProgressMarkers.h"
#include "island/NextProgressUI3DController.h"
#include "popups/shop/SpecialOfferPopup.h"
#include "save/analytics/ActRecord.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleCatalog.h"
#include "shop/sales/SaleLists.h"
#include "shop/store/PracticeStore.h"

namespace {

using S = HomeGame::STATE;
using Tab = SaleLists::Tab;

// A player who has reached a certain stage, with the sales calendar of the local server.
struct HomeSalesTest : HomeTest {
    void ComeAfter(int32_t lastStage) {
        ComeHome(lastStage + 1);
        const Ref<ShopManager> shop = ShopManager::Instance();
        Await([&] { return shop->Buying->IsCompleteGetTierInfo(); });
        dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [](auto) -> Task<PracticeStore::Choice> {
            co_return PracticeStore::Choice::Buy;
        };
        Save().mPlayer->mLatestClearStageID = lastStage;
        shop->Lists->CreateOnSaleDict();
    }
    void AwaitDialog(const char* id) {
        Await([=] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            return front && front->Id() == id && front->IsPlayable();
        });
    }
};

TEST_F(HomeSalesTest, ShowWhatIsNewOnceAndStayBehindTheirButtons) {
    ComeAfter(1001030);
    HomeGame::Instance()->ChangeState(S::Enter);
    AwaitDialog("SpecialOfferPopup");
    EXPECT_TRUE(Save().mShop->GetSaleInfo(3001)->popcount > 0) << "a basket for beginners";
    GoBackHome();
    const int64_t shown = Save().mShop->mPoppedTime;
    HomeGame::Instance()->ChangeState(S::Enter);
    Frames(30);
    GoBackHome();
    EXPECT_EQ(Save().mShop->mPoppedTime, shown) << "once a day";
    Save().mShop->mPoppedTime = 0; // as if it was the next day
    HomeGame::Instance()->ChangeState(S::Enter);
    Frames(30);
    GoBackHome();
    EXPECT_EQ(Save().mShop->GetSaleInfo(3001)->popcount, 1) << "it has its button";

    const int32_t before = Save().mItem->PaidJewel();
    Frames(60);
    Press("Offer/Button");
    AwaitDialog("SpecialOfferPopup");
    Press("Step1/Buy");
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(Save().mItem->PaidJewel(), before + 150);
    GoBackHome();
}

// After the weekend sale, no other offer is shown during this visit.
TEST_F(HomeSalesTest, OfferNothingElseAfterADiscount) {
    ComeAfter(1001030);
    const Ref<ShopManager> shop = ShopManager::Instance();
    shop->Catalog->UpdateServerSaleSettingStart();
    for (const auto& [offer, product, type] : {std::tuple(3003, 110000701, 2), {4002, 4002, 0}, {9000, 110000610, 1}}) {
        const auto setting = New<SaleSettingDatas::SaleSettingData>();
        setting->offerid = offer;
        setting->shopid = product;
        setting->specialofferid = setting->duration = -1;
        setting->limit = type == 0 ? -1 : 1;
        setting->offertype = type;
        shop->Catalog->UpdateServerSaleSetting(setting, 1);
    }
    shop->Catalog->UpdateServerSaleSettingEnd();
    shop->Lists->CreateOnSaleDict();
    Save().mActRecord->mExcludeTimeViewedSaleDiscount = 0;
    HomeGame::Instance()->ChangeState(S::Enter);
    AwaitDialog("SaleDiscountPopup");
    GoBackHome(); // the back key also confirms the question whether to leave
    EXPECT_FALSE(Save().mActRecord->IsEnableShowSaleDiscount()) << "for a day";
    EXPECT_EQ(Save().mShop->GetSaleInfo(9000)->popcount, 0) << "in this visit";
}

TEST_F(HomeSalesTest, BringADiscountThatWasPaidForAfterItsEnd) {
    ComeAfter(1001004);
    const Ref<ShopManager> shop = ShopManager::Instance();
    shop->Catalog->ClearServerSaleSetting();
    shop->Lists->CreateOnSaleDict();
    const int32_t before = Save().mItem->PaidJewel();
    PaymentStore::Current()->Buy("tavro.jewel.55.sale"); // a purchase that the game has not started
    Await([&] { return !shop->Buying->IsRemainTransaction(Tab::SaleDiscount).IsEmpty(); });
    HomeGame::Instance()->ChangeState(S::Enter);
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(Save().mItem->PaidJewel(), before + 550);
    GoBackHome();
}

// A pending payment of the player stops offers. Orders of a previous player on the same device don't.
TEST_F(HomeSalesTest, OfferNothingWhileMoneyIsAwaitedButLookPastTheOrdersOfOthers) {
    ComeAfter(1001030);
    const auto isOffered = [this] {
        HomeGame::Instance()->ChangeState(S::Enter);
        Frames(60);
        const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
        return front && front->Id() == "SpecialOfferPopup";
    };
    PracticeStore& store = dynamic_cast<PracticeStore&>(*PaymentStore::Current());
    store.Ask = [](auto) -> Task<PracticeStore::Choice> { co_return PracticeStore::Choice::PayLater; };
    const Ref<ShopManager> shop = ShopManager::Instance();
    const auto buying = StartProcessTask(shop->Buying->PurchaseShopItem(shop->Lists->GetSaleItemByShopId(4002)));
    AwaitDialog("PurchaseErrorPopup");
    GoBackHome();
    EXPECT_FALSE(isOffered());
    GoBackHome();

    Save().mPlayer->FriendCode = "another";
    store.Ask = [](auto) -> Task<PracticeStore::Choice> { co_return PracticeStore::Choice::Buy; };
    Server.Add({.Path = "transaction", .Body = R"({"ServerTime":1,"Status":4})"});
    store.Buy("tavro.jewel.10");
    Await([&] { return !shop->Buying->IsRemainTransaction().IsEmpty(); });
    HomeGame::Instance()->ChangeState(S::Enter);
    AwaitDialog("SpecialOfferPopup");
    GoBackHome();
}

// The taps that continue the lesson must not reach the store: they could buy something or close it.
TEST_F(HomeSalesTest, ExplainTheStoreWhileItKeepsStill) {
    using Lesson = Define::IslandTutorialData::Id;
    ComeAfter(1001030);
    Save().mPlayer->IslandTutorialFlag.Off(static_cast<int32_t>(Lesson::Shop2));
    HomeGame::Instance()->ChangeState(S::Shop);
    Await([] { return static_cast<bool>(TutorialUIManager::Instance()->mTutorialWindow); });
    Await([&] {
        const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
        EXPECT_TRUE(front && front->Id() == "JemStorePopup");
        if (TutorialUIManager::Instance()->mTutorialWindow) {
            TouchDown("JemStorePopup/Frame/Close");
            TouchUp();
        }
        Frames(15);
        return IsFront("JemStorePopup");
    });
    EXPECT_TRUE(Save().mPlayer->IslandTutorialFlag.IsOn(static_cast<int32_t>(Lesson::Shop2)));
    GoBackHome();
}

// The buttons of all sales must fit in windows of all shapes, and so must the open mark of the next task.
TEST_F(HomeSalesTest, LeaveTheOtherButtonsOfTheHomeFree) {
    ComeAfter(1001064);
    constexpr int32_t LongTask = 63;
    const Ref<Transform> north = SceneObject::Create("North")->GetTransform(); // stands beside the upper buttons
    constexpr std::pair<int, int> Windows[] = {{1280, 720}, {960, 720}, {1920, 820}, {720, 1280}, {540, 1200}};
    for (const auto& [width, height] : Windows) {
        Screen::Get().Width = width;
        Screen::Get().Height = height;
        NextProgressMarkers& marks = *IslandManager::Instance()->Markers;
        marks.UpdateProgressUI();
        Frames(5);
        const Ref<NextProgressUI3DController> mark = marks.NextProgressUI3DList[0];
        marks.FocusProgressUI(mark);
        north->SetPosition(mark->Target->Position() + Vector3(0, 0, 6));
        mark->InitProgressUI(LongTask, north);
        mark->ToOpen();
        Frames(60);
        List<Ref<SceneObject>> all{FindObject("HomeGame/Frame/Footer/RightBottom/Normal"),
                                   mark->GetTransform()->Find("Block")->GetSceneObject()};
        for (const Ref<HomeButton>& each : FindObject("HomeGame/Frame")->GetComponents<HomeButton>(Search::Below))
            if (each->GetSceneObject()->IsActiveInHierarchy()) all.Add(each->GetSceneObject());
        EXPECT_GE(all.Count(), 12);
        const auto areaOf = [&](const Ref<SceneObject>& of) {
            constexpr float Edge = 6; // pixels by which neighbouring areas may overlap
            const Ref<Canvas> canvas = of->GetComponent<Canvas>(Search::Above);
            const Rect area = of->GetRect()->GetRect();
            return Rect::Between(canvas->ToScreen(of->GetRect()->ToWorld(Vector3(area.Min() + Vector2(Edge, Edge)))),
                                 canvas->ToScreen(of->GetRect()->ToWorld(Vector3(area.Max() - Vector2(Edge, Edge)))));
        };
        for (int i = 0; i < all.Count(); ++i) {
            const Rect area = areaOf(all[i]);
            const std::string where =
                all[i]->Path().Str() + " at " + std::to_string(width) + " x " + std::to_string(height);
            EXPECT_TRUE(area.x >= 0 && area.y >= 0 && area.Max().x <= float(width) && area.Max().y <= float(height))
                << where;
            for (int k = 0; k < i; ++k)
                EXPECT_FALSE(area.Overlaps(areaOf(all[k]))) << where << ", " << all[k]->Path().Str();
        }
    }
}

// The lesson leads to the jewel box, where another one explains it.
TEST_F(HomeSalesTest, TeachWhatTheJewelBoxIs) {
    using Lesson = Define::IslandTutorialData::Id;
    ComeAfter(1001030);
    Save().mPlayer->IslandTutorialFlag.Off(static_cast<int32_t>(Lesson::Cashbox));
    Frames(60);
    TutorialUIManager::Instance()->RequestTutorial(Lesson::Cashbox);
    Await([] { return static_cast<bool>(TutorialUIManager::Instance()->mTutorialWindow); });
    Await([&] {
        if (!PopupManager::Instance()->CurrentPopup()) {
            TouchDown("HomeGame/Frame/Header/Right/JemBox");
            TouchUp();
        }
        Frames(15);
        return IsFront("JemBoxHelpPopup");
    });
    GoBackHome();
    EXPECT_TRUE(Save().mPlayer->IslandTutorialFlag.IsOn(static_cast<int32_t>(Lesson::Cashbox)));
}

} // namespace

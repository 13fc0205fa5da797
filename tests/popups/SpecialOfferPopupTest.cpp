#include "popups/shop/SpecialOfferPopup.h"

#include "../shop/MarketTest.h"
#include "characters/CompanionPicture.h"
#include "design/DesignTables.h"
#include "design/island/IslandSelectBuildingData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/shop/Shop.h"

namespace {

using Tab = SalePopup::Tab;

constexpr int32_t FirstStep = 110000801, Rescue = 110000604, Rescue2 = 110000605;

struct SpecialOfferPopupTest : MarketTest {
    StartedTask<List<int32_t>> Enter(Tab tab) {
        const auto visit = StartProcessTask(SpecialOfferPopup::Show(tab, {}));
        AwaitDialog("SpecialOfferPopup");
        return visit;
    }
    static bool HasStep(const char* part) { return FindObject(part)->IsActiveInHierarchy(); }
};

TEST_F(SpecialOfferPopupTest, SellsOneStepAfterTheOtherAndStaysOpen) {
    Plan({{.Offer = 20, .Steps = 1}});
    const int32_t before = Jewels();
    const auto visit = Enter(Tab::SpecialOffer);
    for (const auto& [step, jewels] : {std::pair(1, 150), {2, 600}, {3, 1400}}) {
        const Text buy = Format("Step{0}/Buy", step);
        EXPECT_ANY_THROW(Press(Format("Step{0}/Buy", step + 1).Str())) << "it is locked";
        Press(buy.Str());
        AwaitDialog("GetItemPopup");
        EXPECT_EQ(Jewels(), before + jewels);
        Press("GetItemPopup/Close");
        AwaitDialog("SpecialOfferPopup");
        Await([&] { return HasStep(Format("Step{0}/Done", step).Str().c_str()); });
        if (step < 3) Await([&] { return HasStep(Format("Step{0}/Buy", step + 1).Str().c_str()); });
    }
    Press("SpecialOfferPopup/Close");
    Await([&] { return !visit.IsRunning(); });
    EXPECT_EQ(*visit.Result(), (List<int32_t>{FirstStep, FirstStep + 1, FirstStep + 2}));
    EXPECT_FALSE(ShopManager::Instance()->Lists->IsOnSale(Tab::SpecialOffer)) << "all of it was bought";
}

TEST_F(SpecialOfferPopupTest, GoesOnAtTheStepThatThePlayerHasReached) {
    Plan({{.Offer = 20, .Steps = 1}});
    const auto first = Enter(Tab::SpecialOffer);
    Press("Step1/Buy");
    AwaitDialog("GetItemPopup");
    Press("GetItemPopup/Close");
    AwaitDialog("SpecialOfferPopup");
    Await([&] { return HasStep("Step2/Buy"); });
    Answer = PracticeStore::Choice::PayLater;
    Press("Step2/Buy");
    AwaitDialog("PurchaseErrorPopup");
    Press("PurchaseErrorPopup/Close");
    AwaitDialog("SpecialOfferPopup");
    EXPECT_TRUE(HasStep("Step2/Buy"));
    Press("SpecialOfferPopup/Close");
    Await([&] { return !first.IsRunning(); });

    StartAnew(); // the payment arrives meanwhile
    Plan({{.Offer = 20, .Steps = 1}});
    const int32_t before = Jewels();
    const auto second = StartProcessTask(SpecialOfferPopup::Show(Tab::SpecialOffer, {}));
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(Jewels(), before + 450);
    Press("GetItemPopup/Close");
    AwaitDialog("SpecialOfferPopup");
    Await([&] { return HasStep("Step3/Buy"); });
    EXPECT_TRUE(HasStep("Step2/Done"));
    Press("SpecialOfferPopup/Close");
    Await([&] { return !second.IsRunning(); });
    EXPECT_EQ(*second.Result(), List<int32_t>{FirstStep + 1}) << "and that is what the player was shown";
}

TEST_F(SpecialOfferPopupTest, TellsThatAnOfferIsOverAndShowsWhatIsLeft) {
    Plan({{.Offer = 20, .Steps = 1}});
    const auto visit = Enter(Tab::SpecialOffer);
    ShopManager::Instance()->Lists->GetSaleItemByOfferId(20, true)->ForceSoldOut();
    Press("Step1/Buy");
    AwaitDialog("PurchaseErrorPopup");
    EXPECT_EQ(FindObject<Label>("PurchaseErrorPopup/Title")->GetText(), "It is over");
    Press("PurchaseErrorPopup/Close");
    AwaitDialog("SpecialOfferPopup");
    Frames(2);
    EXPECT_TRUE(FindObject("SpecialOfferPopup/Empty")->IsActiveInHierarchy());
    Press("SpecialOfferPopup/Close");
    Await([&] { return !visit.IsRunning(); });
}

TEST_F(SpecialOfferPopupTest, ShowsSalesOnPagesAndClosesWhenOneWasBought) {
    Plan({{.Offer = 30, .Product = Rescue, .Limit = 1, .Priority = 1},
          {.Offer = 31, .Product = Rescue2, .Limit = 3, .Priority = 2}});
    const auto visit = Enter(Tab::Sale);
    EXPECT_EQ(FindObject<Label>("Sale31/LimitNum/LimitNumText")->GetText(), "3 left");
    EXPECT_ANY_THROW(Press("Sale30/Buy")) << "it is on the second page";
    Drag("SpecialOfferPopup/Pages", {-500, 0});
    Frames(80);
    Press("SpecialOfferPopup/Before");
    Frames(80);
    Press("SpecialOfferPopup/After");
    Frames(80);
    Press("Sale30/Buy");
    AwaitDialog("GetItemPopup");
    Press("GetItemPopup/Close");
    Await([&] { return !visit.IsRunning(); });
    EXPECT_EQ(*visit.Result(), List<int32_t>{Rescue});
    EXPECT_EQ(SalePopup::OnSale(Tab::Sale).Count(), 1) << "that one was to be had once";
}

// A companion can only be bought once.
TEST_F(SpecialOfferPopupTest, ShowsCompanionsAlive) {
    GetTables().mShopItemDatas->datas[Rescue]->items.Add(New<ShopItemDatas::Item>(200000, 1));
    Plan({{.Offer = 30, .Product = Rescue, .Companion = 12}});
    const auto visit = Enter(Tab::Sale);
    const Ref<SceneObject> view = FindObject("Sale30/Companion");
    Await([&] { return view->GetComponent<CompanionPicture>(Search::Below)->HasArrived(); });
    EXPECT_EQ(FindObject<Label>("Sale30/LimitNum/LimitNumText")->GetText(), "Once only");
    Press("Sale30/Buy");
    AwaitDialog("GetItemPopup");
    EXPECT_TRUE(Data::UserData::Instance()->mMewkin->IsPossesionMewkin(12));
    Press("GetItemPopup/Close");
    Await([&] { return !visit.IsRunning(); });
    EXPECT_TRUE(SalePopup::OnSale(Tab::Sale).IsEmpty());
}

TEST_F(SpecialOfferPopupTest, ShowsBuildingsLargeAndBuildsThem) {
    constexpr int32_t Building = 70003;
    GetTables().mShopItemDatas->datas[Rescue]->items.Add(New<ShopItemDatas::Item>(70000, 1));
    Plan({{.Offer = 30, .Product = Rescue, .Building = Building}});
    const auto visit = Enter(Tab::Sale);
    Press("Sale30/BuildingInfo");
    AwaitDialog("SaleBuildingDetailsPopup");
    PressBack();
    AwaitDialog("SpecialOfferPopup");
    Press("Sale30/Buy");
    AwaitDialog("GetItemPopup");
    const auto design = GetTables().IslandSelectBuildingMasterData->GetInfoFromMasterId(Building);
    EXPECT_EQ(Data::UserData::Instance()->mIsland->GetSelectionPerSectionDic(design->sectionid, design->indexselection),
              design->choiceid);
}

// The offer can be bought without its image.
TEST_F(SpecialOfferPopupTest, AsksOnceForPicturesThatDidNotCome) {
    Plan({{.Offer = 30, .Product = Rescue, .Picture = Server.Address() + "/pictures/none.png"}});
    const auto visit = StartProcessTask(SpecialOfferPopup::Show(Tab::Sale, {}));
    AwaitDialog("NetworkErrorPopup");
    EXPECT_EQ(Manager->GetActivePopupCount(), 1);
    Press("NetworkErrorPopup/Retry");
    AwaitDialog("SpecialOfferPopup");
    Press("Sale30/Buy");
    AwaitDialog("GetItemPopup");
}

// A player with too few jewels is led to the jewel store, and can buy the offer afterwards.
TEST_F(SpecialOfferPopupTest, SellsForJewelsToo) {
    const auto product = GetTables().mShopItemDatas->datas[Rescue];
    product->costtype = static_cast<int32_t>(SaleItem::Product::CostType::Jewels);
    product->cost = 40;
    product->productid = "";
    Plan({{.Offer = 30, .Product = Rescue, .Limit = 1}, {.Offer = 31, .Product = 4002}});
    const auto visit = Enter(Tab::Sale);
    Press("Sale30/Buy");
    AwaitDialog("JewelShortagePopup");
    Press("JewelShortagePopup/OK");
    AwaitDialog("JemStorePopup");
    Press("Sale31/Buy");
    AwaitDialog("GetItemPopup");
    Press("GetItemPopup/Close");
    AwaitDialog("SpecialOfferPopup");
    EXPECT_EQ(UserDataManager::Instance()->DisplayJewel(), Data::UserData::Instance()->mItem->Jewel());
    const int32_t before = Jewels();
    Press("Sale30/Buy");
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(Jewels(), before - 40 + 400);
    Press("GetItemPopup/Close");
    Await([&] { return !visit.IsRunning(); });
}

} // namespace

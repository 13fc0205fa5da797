#include "HomeTest.h"
#include "app/InterstitialAdvert.h"
#include "core/define/Ad.h"
#include "core/define/Mewkin.h"
#include "design/DesignTables.h"
#include "design/events/InterstitialManifest.h"
#include "home/shop/HomeOffers.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/stage/StageChance.h"
#include "puzzle/stage/StageFlow.h"
#include "save/analytics/ActRecordInterstitial.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/shop/Ad.h"
#include "shop/ShopManager.h"
#include "shop/adverts/VideoAdsManager.h"
#include "shop/sales/SaleCatalog.h"

namespace {

// Tests the adverts as the local server plans them.
struct AdvertsRoadTest : HomeTest {
    void Reach(const char* popup) {
        Await([&] { return IsFront(popup); });
    }
    static void Sell(int32_t product) {
        SaleCatalog& catalog = *ShopManager::Instance()->Catalog;
        const auto sale = New<SaleSettingDatas::SaleSettingData>();
        sale->offerid = sale->shopid = product;
        sale->specialofferid = sale->duration = sale->limit = -1;
        sale->offertype = static_cast<int32_t>(SaleSettingDatas::OfferType::SPECIAL);
        catalog.UpdateServerSaleSettingStart();
        catalog.UpdateServerSaleSetting(sale, 1);
        catalog.UpdateServerSaleSettingEnd();
    }
    void BackToButtons() {
        GoBackHome();
        Frames(30); // the buttons slide in
    }
    void Watch() {
        Answer("AdMovieChancePopup", "Panel/Buttons/OK");
        Reach("AdvertPicturePopup");
        Await([] { return !IsFront("AdvertPicturePopup"); });
    }
};

TEST_F(AdvertsRoadTest, ACatOnTheIslandHasJewelsForAFilm) {
    ComeHome();
    for (const char* key : {"S0000_18", "S0002_03"}) Save().mIsland->GetInfoPerIsland(0)->AddProgressKey(key);
    ASSERT_TRUE(HomeOffers::HasOffer(Define::Mewkin::ADMOV_ID));
    const int32_t before = Save().mItem->Jewel();
    bool hasGone = false;
    ASSERT_TRUE(HomeOffers::ShowOffer(Define::Mewkin::ADMOV_ID, {Process, [&](bool goes) { hasGone = goes; }}));
    Watch();
    Reach("GetItemPopup");
    GoBackHome();
    EXPECT_TRUE(hasGone);
    EXPECT_EQ(Save().mItem->Jewel(), before + 50);
    EXPECT_FALSE(HomeOffers::HasOffer(Define::Mewkin::ADMOV_ID)) << "once a day";
}

// This needs rules in a table that the local server doesn't have, so the test sets them.
TEST_F(AdvertsRoadTest, AStageMayWaitForAFilm) {
    constexpr const char* Play = "HomeGame/Frame/Footer/RightBottom/Normal";
    ComeHome();
    Sell(Define::Ad::FORCE_UNPAID_SHOPID);
    Press(Play);
    Reach("StagePlayPopup");
    BackToButtons();

    GetTables().mInterstitialManifest =
        New<InterstitialManifest>(InterstitialManifest{.DaysOfJudgeNewUserPlay = -1,
                                                       .DaysOfJudgeReturnFromLastLogin = 1'000'000,
                                                       .HoursOfPeriodExcludeAfterAdsViewed = 2,
                                                       .NumOfJudgeOpenLotteryRate = 101});
    Press(Play);
    Reach("AdMovieChancePopup");
    BackToButtons();
    Press(Play);
    Watch();
    Reach("StagePlayPopup");
    BackToButtons();
    Press(Play);
    Reach("StagePlayPopup"); // no advert for the next two hours
}

// The advert is offered to a player who tries a stage again.
TEST_F(AdvertsRoadTest, AStageBeginsWithABoosterForAFilm) {
    ComeHome(1001012);
    Sell(Define::Ad::BOOSTER_SHOPID);
    Save().mPlayer->mLastStageID = Save().mPlayer->mCurrentStageID;
    Save().mPlayer->mStatsPlayCnt = 2;
    StageChance::Current().IsLottery = true; // prevents a random prize for winning at the first try
    Press("HomeGame/Frame/Footer/RightBottom/Normal");
    Answer("StagePlayPopup", "Start/Play");
    Watch();
    Await([] { return Scenes::FindAll<PuzzleGame>()[0]->Flow->IsPuzzlePlaying(); });
    EXPECT_TRUE(GetPuzzleLog().moviebonus);
}

// The player can't close an advert between two screens, so it closes by itself.
TEST_F(AdvertsRoadTest, AFilmBetweenTwoScreensLiesOverThem) {
    ComeHome();
    Sell(Define::Ad::INTERSTITIAL_SHOPID);
    const Ref<VideoAdsManager> adverts = VideoAdsManager::Instance();
    Await([&] { return adverts->IsInitilized(); });
    adverts->AdRequestAll();
    Await([] { return IsEnableInterstitial(); });
    PlayInterstitial();
    Reach("AdvertPicturePopup");
    EXPECT_TRUE(Scenes::Find("UIRoot/FrontCanvas/PopupManager/AdvertPicturePopup"));
    Await(IsAtHome);
    Await([] { return Save().mAd->GetViewCountDay_Interstitial() == 1; });
    EXPECT_TRUE(Scenes::Find("UIRoot/NormalCanvas/PopupManager"));
}

TEST_F(AdvertsRoadTest, WhoHasNoHeartPlaysForAFilm) {
    ComeHome();
    Save().mItem->SubLifeCount(Save().mItem->LifeCount());
    Press("HomeGame/Frame/Footer/RightBottom/Normal");
    Answer("StagePlayPopup", "Start/HeartChance");
    Watch();
    Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() == HomeGame::STATE::GoToPuzzle; });
}

} // namespace

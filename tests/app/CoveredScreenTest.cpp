#include "HomeTest.h"
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "engine/frame/FrameLoop.h"
#include "events/ScheduleManager.h"
#include "save/events/EventSaves.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/store/PracticeStore.h"
#include "social/FriendManager.h"
#include "ui/dialogs/MaintenancePopup.h"

namespace {

using S = HomeGame::STATE;

// If the screen is covered, it must not wait for a dialog below the cover: the game would hang.
struct CoveredScreenTest : HomeTest {
    static constexpr int Long = 600; // frames in which all delayed dialogs have appeared

    static int Dialogs() { return PopupManager::Instance()->GetActivePopupCount(); }
    static bool IsStartingOver() { return !GameStateManager::Instance() || !GameStateManager::Instance()->mUIRoot; }
    // Prepares a player who already knows the event, so that its page opens without lessons.
    void ComeHomeDuring(const char* event) {
        if (event) GoTo(event);
        ComeHome(1001100);
        for (int32_t lesson = 0; lesson < 200; ++lesson) Save().mPlayer->IslandTutorialFlag.On(lesson);
        using Seen = Data::User::IEventSave::FlagBit;
        for (const auto& [id, save] : Save().mEventSaves->mSaves)
            for (const Seen flag : {Seen::WatchedStartPopup, Seen::MatchingComplete, Seen::MatchingDataSet})
                save->Set(flag);
    }
    // Lets the next call of this path end the session, so that the game logs in again, with "login" as the response.
    void EndSession(const char* path, Fault login) {
        login.Path = "/login";
        Server.Add(login);
        Server.Add({.Path = path, .Status = 401, .Body = R"({"Code":7})"});
        Save().mPlayer->LatestLoginTime = 0;
    }
};

struct Page {
    const char *Event, *Path;
    S Opens;
};
struct EventPageTest : CoveredScreenTest, testing::WithParamInterface<Page> {};

TEST_P(EventPageTest, AsksOnceWhetherToTryAgain) {
    ComeHomeDuring(GetParam().Event);
    EndSession(GetParam().Path, {.Status = 500});
    HomeGame::Instance()->ChangeState(GetParam().Opens);
    Await([] { return IsFront("NetworkErrorPopup"); });
    const int dialogs = Dialogs();
    Frames(Long);
    EXPECT_EQ(Dialogs(), dialogs);
    Press("NetworkErrorPopup/Panel/Buttons/Retry");
    GoBackHome();
}

// The title logs in once more and finds the player, as if the server had forgotten them for a moment only.
TEST_P(EventPageTest, LeadsAForgottenPlayerToTheTitle) {
    ComeHomeDuring(GetParam().Event);
    EndSession(GetParam().Path, {.Body = R"({"FriendID":"new","IsNew":true,"SessionID":"x","SupportID":"abc"})"});
    HomeGame::Instance()->ChangeState(GetParam().Opens);
    Await(IsStartingOver);
    Await(CanPlay);
}

constexpr Page Pages[] = {{"SearchEvent", "/search-event", S::SearchEvent},
                          {"CoopMonsterBattle", "/raid/", S::CoopMonsterBattleES},
                          {"CoopMonsterBattleNS", "/raid/", S::CoopMonsterBattleNS},
                          {"SP_Ranking", "/competition/", S::ShowEventSpRankingPop},
                          {"Snoutle_Race", "/competition-race/", S::ShowEventGrunbelRacePop},
                          {"EatingContest", "/competition/", S::ShowDialogEatingContestPop}};
INSTANTIATE_TEST_SUITE_P(Of, EventPageTest, testing::ValuesIn(Pages),
                         [](const auto& info) { return info.param.Event; });

TEST_F(CoveredScreenTest, StartsOverWhateverNoticeIsOpen) {
    ComeHome();
    StartProcessTask(MaintenancePopup::LeadToTitle());
    Await([] { return IsFront("GotoTitleMaintenancePopup"); });
    GameStateTransition::Restart();
    Await(IsStartingOver);
    Await(CanPlay);
}

// The program quits, and downloads everything again at the next start.
TEST_F(CoveredScreenTest, DeletesTheDownloadsWhateverNoticeIsOpen) {
    ComeHome();
    StartProcessTask(MaintenancePopup::LeadToTitle());
    Await([] { return IsFront("GotoTitleMaintenancePopup"); });
    GameStateTransition::RestartWithoutDownloads();
    LocalServerTest::Await([] { return FrameLoop::HasQuit(); });
}

// The game checks by itself whether the player may pay. Here the player buys something before the response arrives.
TEST_F(CoveredScreenTest, TellsOnceThatNothingCanBeBought) {
    ComeHome();
    const Ref<ShopManager> shop = ShopManager::Instance();
    Await([&] { return shop->Buying->IsCompleteGetTierInfo() && !shop->Buying->IsBusy(); });
    Server.Add({.Path = "/user/exist", .Count = 2, .Status = 503, .Body = R"({"Code":11})", .Delay = 0.5f});
    const auto asked = shop->Buying->CheckUser(false);
    const auto bought = shop->Buying->PurchaseShopItem(shop->Buying->GetRestoreSaleItem("tavro.jewel.55"));
    Await([] { return IsFront("CommonPopupMini"); });
    Frames(Long);
    Press("CommonPopupMini/Panel/Buttons/OK");
    Await([&] { return !bought.IsRunning(); });
    EXPECT_FALSE(*bought.Result());
    Frames(Long);
    EXPECT_EQ(Dialogs(), 0);
}

TEST_F(CoveredScreenTest, ShowsThatTheStoreIsBeingAsked) {
    ComeHome();
    const Ref<ShopManager> shop = ShopManager::Instance();
    Await([&] { return shop->Buying->IsCompleteGetTierInfo() && !shop->Buying->IsBusy(); });
    dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [](auto) -> Task<PracticeStore::Choice> {
        co_return PracticeStore::Choice::Buy;
    };
    Server.Add({.Path = "/practice-store", .Delay = 0.3f});
    const auto bought = shop->Buying->PurchaseShopItem(shop->Buying->GetRestoreSaleItem("tavro.jewel.55"));
    bool isShown = false;
    Await([&] {
        const Ref<SceneObject> sign = Scenes::Find("UIRoot/FrontCanvas/ConnectingPanel/blockBackObject");
        isShown |= sign && sign->IsActiveInHierarchy();
        return !bought.IsRunning();
    });
    EXPECT_TRUE(*bought.Result());
    EXPECT_TRUE(isShown);
}

TEST_F(CoveredScreenTest, FindsFriendsWhoWereMissedAtTheTitle) {
    Server.Add({.Path = "/friends", .Status = 500, .Body = "{}"});
    ComeHome();
    Await([] { return FriendManager::Instance()->LastGetFriendsRequestSuccess; });
    EXPECT_TRUE(Server.Heard().Find([](const auto& request) { return request.Path.Contains("/friends"); }));
}

// A player who comes from the island has already logged in.
TEST_F(CoveredScreenTest, OffersToPlayOfflineAtTheTitle) {
    ComeHome();
    Save().mPlayer->CanOfflineMode = true;
    Device::Get().FixedReachability = Network::None;
    GameStateManager::Instance()->SetNextGameState(State::Title);
    Answer("NetworkErrorPopup", "Retry");
    Answer("OfflineWarningPopup", "Cancel");
    Await(CanPlay);
    EXPECT_TRUE(GetService().OfflineMode);
}

// The loading screen covers the home until the title is loaded.
TEST_F(CoveredScreenTest, LetsThePlayerAskAgainForATitleThatIsMissing) {
    constexpr const char* Root = "TitleSceneRoot";
    ComeHome();
    const auto& catalog = AddressablePseudo::Instance()->Catalog(AddressablePseudo::CatalogType::BuiltIn);
    const auto whole = catalog->AddressMap;
    catalog->AddressMap.Remove(Root);
    ResManager::Instance()->RemoveAddressableCache(Root);
    GameStateManager::Instance()->SetNextGameState(State::Title);
    LocalServerTest::Await([] {
        const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
        return front && front->Id() == "NetworkErrorPopup" && front->IsPlayable();
    });
    Frames(Long);
    catalog->AddressMap = whole;
    Press("NetworkErrorPopup/Panel/Buttons/Retry");
    Await(CanPlay);
}

} // namespace

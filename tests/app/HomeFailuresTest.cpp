/*
 * Brings the complete game to an idle home once, then builds the home anew while an asset, a
 * design table or the server fails. The fixture's constructor does the clean start, so each test
 * begins at home. BuildAnew requests the puzzle state again, and Play shows that the home still
 * takes input by opening and leaving a stage dialog. What Lose removes isn't put back, so the
 * order of cases matters.
 */
#include "TitleTest.h"
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "events/ScheduleManager.h"
#include "home/HomeGame.h"
#include "island/IslandManager.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "social/FriendManager.h"

namespace {

// Loads the home in the complete game while something is missing or broken.
struct HomeFailuresTest : TitleTest {
    using Flag = Define::OtherFlag::Id;
    static Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
    // The home must exist before it can be asked whether it is busy, so the order of these
    // conditions matters.
    static bool IsAtHome() { return IsIn(State::Puzzle) && HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    HomeFailuresTest() {
        Begin();
        Await(CanPlay);
        KnowIsland();
        ThePlayer().SetCurrentStageID(1001004);
        Press("DefaultCanvas/TitleScreen/Play");
        Download();
        Await(IsAtHome);
    }
    static void BuildAnew() { GameStateManager::Instance()->SetNextGameState(State::Puzzle); }
    void Play() {
        Frames(30); // the buttons slide in
        Press("HomeGame/Frame/Footer/RightBottom/Normal");
        Await([] { return IsFront("StagePlayPopup") && !FindObject<StagePlayPopup>("StagePlayPopup")->IsBusy(); });
        Frames(30);
        PressBack();
        Await(IsAtHome);
    }
    static void Lose(const char* address) {
        using Kind = AddressablePseudo::CatalogType;
        // The address may be in more than one catalog, and a catalog may be null. The cache is
        // cleared as well, because an asset that was loaded earlier could still come from there.
        for (const Kind kind : {Kind::External, Kind::BuiltIn, Kind::Font})
            if (const auto& catalog = AddressablePseudo::Instance()->Catalog(kind)) catalog->AddressMap.Remove(address);
        ResManager::Instance()->RemoveAddressableCache(address);
    }
};

// If a part is missing that the player can do without, everything else must still work.
TEST_F(HomeFailuresTest, ComesUpWithoutItsParts) {
    constexpr struct {
        const char* Missing;
        void (*Break)();
    } Cases[] = {
        {"the marks over the island", [] { Lose("BLTIN_NextProgressUI3D_template"); }},
        {"the steps of the island", [] { GetTables().IslandMasterData = nullptr; }},
        {"all design tables", [] { GetTables() = {}; }},
        {"the island", [] { Lose("HomeRoot"); }},
    };
    // The losses add up: when the last case runs, the marks and the tables have been taken away as
    // well as the island.
    for (const auto& [missing, breakIt] : Cases) {
        SCOPED_TRACE(missing);
        breakIt();
        BuildAnew();
        Await(IsAtHome);
        Play();
    }
    EXPECT_FALSE(IslandManager::HasInstance());

    // The home itself can't be done without. Here the player gets a message and returns to the
    // title.
    Lose("HomeGame");
    BuildAnew();
    Answer("CommonPopupMini", "Panel/Buttons/OK");
    Await(CanPlay);
}

// The player doesn't have to wait for a failing server. The game repeats the missed calls the next time.
TEST_F(HomeFailuresTest, ComesUpWhateverTheServerSays) {
    const Fault cases[] = {
        {.Path = "/api/", .Count = 100, .Status = 500, .Body = "{}"},
        {.Path = "/api/", .Count = 100, .Status = 200, .Body = R"({"broken":)"},
        {.Path = "/api/", .Count = 100, .Drop = true},
    };
    for (const Fault& fault : cases) {
        SCOPED_TRACE(fault.Status);
        // The flag stands for calls that are still owed. It must stay on through each failing
        // visit, and goes off after the visit with a working server below.
        ThePlayer().OtherFlag.On(Flag::OfflineAPIRequest);
        Server.Add(fault);
        BuildAnew();
        Await(IsAtHome);
        Await([] { return ThePlayer().OtherFlag.IsOn(Flag::OfflineAPIRequest); });
        Play();
        Server.EndFaults();
    }
    // A new log-in clears the schedules.
    ScheduleManager::Instance()->ClearResponce();
    // Earlier visits may have called this path too, so only a higher count proves a repeated call.
    const int told = Heard("/me/island");
    BuildAnew();
    Await(IsAtHome);
    Await([&] { return Heard("/me/island") > told && !ThePlayer().OtherFlag.IsOn(Flag::OfflineAPIRequest); });
    Await([] { return !ScheduleManager::Instance()->NeedUpdate(); });
}

// The session has ended, and the server refuses the new log-in because of maintenance.
TEST_F(HomeFailuresTest, LeadToTheTitleWhenTheNewLoginIsRefused) {
    ThePlayer().LatestLoginTime = 0;
    // This fault is added first but met second: the 401 for the friends makes the game log in
    // again, and that log-in gets the 503.
    Server.Add({.Path = "/login", .Status = 503, .Body = R"({"Code":10})"});
    Server.Add({.Path = "/friends", .Status = 401, .Body = R"({"Code":42})"});
    StartProcessTask(FriendManager::Instance()->GetFriendList());
    Answer("GotoTitleMaintenancePopup", "Buttons/OK");
    Await([] { return !GameStateManager::Instance() || !GameStateManager::Instance()->mUIRoot; });
    Await(CanPlay);
}

} // namespace

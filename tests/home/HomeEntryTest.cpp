#include "home/HomeEntry.h"

#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "home/HomeHud.h"
#include "home/HomePause.h"
#include "home/HomeRequests.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "session/LoginBonusState.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "ui/PopupTest.h"

namespace {

using S = HomeGame::STATE;
using Flag = Define::OtherFlag::Id;

Data::UserData& Save() { return *Data::UserData::Instance(); }

struct HomeEntryTest : PopupTest {
    HomeEntryTest() {
        for (const Flag flag : {Flag::FirstCharactorMake, Flag::EncountScorvane, Flag::InputName})
            Save().mPlayer->OtherFlag.On(flag);
        IslandHooks::CanMakeProgress = [] { return false; };
    }
    S Next() {
        return Home->Entry->FindNext([](S state) { return state != S::Enter; }); // without what happens on the way
    }
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();
};

// Each of them comes before all that were asked for earlier.
TEST_F(HomeEntryTest, BeginsWithTheMostUrgent) {
    const struct {
        S First;
        void (*Ask)(HomeRequests& requests);
    } cases[] = {
        {S::Idle, [](HomeRequests&) {}},
        {S::NeedUpdateGoToTitle, [](HomeRequests& requests) { requests.m_IsOverflowStartUpTime = true; }},
        {S::MirelSection, [](HomeRequests&) { Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0002_08"); }},
        {S::SeasonPassES, [](HomeRequests& requests) { requests.SeasonPassESResultPopupRequest = true; }},
        {S::ShowDialogOpenNewStage, [](HomeRequests& requests) { requests.m_PossibleNewStageId = 5; }},
        {S::ShowMasterRankingResultPop,
         [](HomeRequests& requests) { requests.MasterRankingResultPopupRequest = true; }},
        {S::Notice, [](HomeRequests&) { Save().mPlayer->HasShowNoticePopup = true; }},
        {S::ShowLostItems, [](HomeRequests& requests) { requests.m_LostItems.GetOrAdd(1) = 1; }},
        {S::PutLoginBonusAct, [](HomeRequests&) { GetLoginBonus().mLoginBonusReceivedRequest = true; }},
        {S::MaintenanceGoToTitle, [](HomeRequests&) { GetService().RequestMaintenancePopup = true; }},
        {S::ShowAppUpdate, [](HomeRequests&) { GetService().RequestAppUpdatePopup = true; }},
        {S::ForceDownLoad,
         [](HomeRequests&) {
             GetTables().mSettingManifest = New<SettingManifest>(); // the server is there
             Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
         }},
        {S::Idle, [](HomeRequests&) { IslandHooks::CanMakeProgress = [] { return true; }; }}, // for the first step
        {S::StoryInputName, [](HomeRequests&) { Save().mPlayer->OtherFlag.Off(Flag::InputName); }},
        {S::EncountScorvane, [](HomeRequests&) { Save().mPlayer->OtherFlag.Off(Flag::EncountScorvane); }},
        {S::DressUpMenuFirstPopup, [](HomeRequests&) { Save().mPlayer->OtherFlag.Off(Flag::FirstCharactorMake); }},
    };
    for (const auto& row : cases) {
        row.Ask(*Home->Requests);
        EXPECT_EQ(Next(), row.First) << "in place of " << EnumName(row.First).Str();
    }
}

// Whoever waits for header and footer goes on where they may not show.
TEST_F(HomeEntryTest, AnswersAlsoWithoutAHeader) {
    int answers = 0;
    for (const int32_t place : {0, 1}) {
        GetStageContext().PushStagePlayLocation = place;
        Home->Hud->ShowHeaderFooter({Process, [&] { ++answers; }});
        Frames(1);
        EXPECT_EQ(answers, place + 1);
    }
}

// What nobody can show yet does not stand in the way, and waits.
TEST_F(HomeEntryTest, PassesOverWhatCannotBeShown) {
    Home->Requests->BingoResultPopupRequest = Home->Requests->SeasonPassNSResultPopupRequest = true;
    const auto canShow = [](S state) { return state != S::Enter && state != S::Bingo; };
    EXPECT_EQ(Home->Entry->FindNext(canShow), S::SeasonPassNS);
    EXPECT_EQ(Next(), S::Bingo);
    EXPECT_EQ(Next(), S::Idle);
}

// A screen may open over another one, and may lead elsewhere.
TEST_F(HomeEntryTest, WaitsForAllThatIsOpen) {
    auto below = std::make_unique<HomePause>(*Home), above = std::make_unique<HomePause>(*Home);
    above.reset();
    EXPECT_EQ(Home->State(), S::Wait);
    below.reset();
    EXPECT_EQ(Home->State(), S::Enter);

    above = std::make_unique<HomePause>(*Home);
    Home->ChangeState(S::ComingSoon);
    above.reset();
    EXPECT_EQ(Home->State(), S::ComingSoon);
}

// What fails at home is left out from then on, and the player can always act in the end.
TEST_F(HomeEntryTest, ComesToRestWhateverFails) {
    Save().mPlayer->HasShowNoticePopup = true;
    ASSERT_EQ(Next(), S::Notice);
    Home->Entry->PassOver(S::Notice);
    EXPECT_EQ(Next(), S::Idle);

    ExpectError("no advert");
    Home->Entry->mOnEnterCB.Set(Process, [] { throw Error(ErrorKind::Io, "no advert"); });
    Home->ChangeState(S::Enter);
    RunUntil([&] { return Home->State() == S::Idle; });
}

} // namespace

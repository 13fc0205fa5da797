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
#include "social/FriendManager.h"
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
        // Skips the steps that show nothing, which are listed as S::Enter.
        return Home->Entry->FindNext([](S state) { return state != S::Enter; });
    }
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();
};

// Requests one state after another. Each of them must come before all earlier ones.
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
             GetTables().mSettingManifest = New<SettingManifest>(); // as if the server had sent its settings
             Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
         }},
        // The first step of the island can be done.
        {S::Idle, [](HomeRequests&) { IslandHooks::CanMakeProgress = [] { return true; }; }},
        {S::StoryInputName, [](HomeRequests&) { Save().mPlayer->OtherFlag.Off(Flag::InputName); }},
        {S::EncountScorvane, [](HomeRequests&) { Save().mPlayer->OtherFlag.Off(Flag::EncountScorvane); }},
        {S::DressUpMenuFirstPopup, [](HomeRequests&) { Save().mPlayer->OtherFlag.Off(Flag::FirstCharactorMake); }},
    };
    for (const auto& row : cases) {
        row.Ask(*Home->Requests);
        EXPECT_EQ(Next(), row.First) << "in place of " << EnumName(row.First).Str();
    }
}

// The callback is called even where header and footer aren't shown.
TEST_F(HomeEntryTest, AnswersAlsoWithoutAHeader) {
    int answers = 0;
    for (const int32_t place : {0, 1}) {
        GetStageContext().PushStagePlayLocation = place;
        Home->Hud->ShowHeaderFooter({Process, [&] { ++answers; }});
        Frames(1);
        EXPECT_EQ(answers, place + 1);
    }
}

// A state that can't be shown yet is skipped and stays requested.
TEST_F(HomeEntryTest, PassesOverWhatCannotBeShown) {
    Home->Requests->BingoResultPopupRequest = Home->Requests->SeasonPassNSResultPopupRequest = true;
    const auto canShow = [](S state) { return state != S::Enter && state != S::Bingo; };
    EXPECT_EQ(Home->Entry->FindNext(canShow), S::SeasonPassNS);
    EXPECT_EQ(Next(), S::Bingo);
    EXPECT_EQ(Next(), S::Idle);
}

// A screen may open above another one, and may lead to another state.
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

// A state that fails is skipped from then on, so that the player can always continue.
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

// Some dialogs lead to the title, even during a visit. Nothing can be saved as long as the visit lasts.
TEST_F(HomeEntryTest, AVisitEndsWithTheHome) {
    FriendManager::Instance()->IsFriendMode = true;
    Destroy(Home->GetSceneObject());
    Frames(2);
    EXPECT_FALSE(FriendManager::IsVisiting());
}

} // namespace

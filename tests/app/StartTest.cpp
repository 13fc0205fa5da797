/*
 * Takes the game through its start to the title and into the states behind it, and checks what the
 * player is told when a load stalls, files are missing or the disk is full. A typical test begins
 * the game, waits until the title is playable, then presses buttons or sets the next state
 * directly. Conditions that concern the start itself, such as a reduced package or little free
 * space, are set before the game begins.
 */
#include "TitleTest.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStage.h"
#include "engine/async/Strands.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/platform/Desktop.h"
#include "home/HomeGame.h"
#include "popups/player/SupportIDPopup.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"
#include "server/ServerHooks.h"
#include "session/LoadWatch.h"
#include "session/StageContext.h"

#include <filesystem>

namespace {

struct StartTest : TitleTest {};

TEST_F(StartTest, LeadsToTheTitleAndToPlay) {
    // The second round runs on what the first has left on the device, so the download is expected
    // only in the first.
    for (const bool isNew : {true, false}) {
        SCOPED_TRACE(isNew);
        Begin();
        Await(CanPlay);
        EXPECT_TRUE(GetTables().mShopItemDatas);
        EXPECT_FALSE(GetService().OfflineMode);
        Press("DefaultCanvas/TitleScreen/Play");
        if (isNew) Download();
        Await([] { return IsIn(State::Puzzle); });
        EXPECT_TRUE(Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::IsInitScheduleSetting))
            << "who has played may go on without the server";
        Restart();
    }
}

TEST_F(StartTest, TellsTheServerHowFarThePlayerHasCome) {
    Begin();
    Await(CanPlay);
    const Data::User::ActiionLogSaves& logs = *Data::UserData::Instance()->mActionLogSaves;
    EXPECT_TRUE(logs.CheckSentStep(Define::ActionLog::TutorialPlace::First, 110));
    Await([&] { return logs.mActionLogCertaintySendList.IsEmpty() && logs.mActionLogList.IsEmpty(); });
}

// The game waits for an answer while the screen is covered, so the dialog must be in front of the cover.
TEST_F(StartTest, AsksAboutALostConnectionBetweenTwoStates) {
    Begin();
    Await(CanPlay);
    GameStateManager::Instance()->SetNextGameState(State::Puzzle);
    // Two frames let the change of state get under way, so the error arrives between the title and
    // the puzzle.
    Frames(2);
    bool triesAgain = false;
    ServerHooks::ShowErrorDialog(
        FailedDialogType::Retry, 0, "", [&] { triesAgain = true; }, [] {});
    Frames(200);
    // After 200 frames the change must still be pending, because only the player's answer may let
    // it continue.
    EXPECT_TRUE(GameStateManager::Instance()->IsBusy());
    Press("NetworkErrorPopup/Panel/Buttons/Retry");
    EXPECT_TRUE(triesAgain);
    RunUntil([] { return IsIn(State::Puzzle); });
}

// The dialog belongs to the old state and must be closed with it.
TEST_F(StartTest, LeavesNoDialogOverTheNextState) {
    Begin();
    Await(CanPlay);
    using Flag = Define::OtherFlag::Id; // without these flags, a new player would be led into the first stage
    for (const Flag flag : {Flag::PlayedFirstPuzzle, Flag::FirstCharactorMake, Flag::EncountScorvane, Flag::InputName})
        Data::UserData::Instance()->mPlayer->OtherFlag.On(flag);
    GameStateManager::Instance()->SetNextGameState(State::Puzzle);
    Frames(2);
    // The dialog is opened while the state is already changing, so it belongs to the title
    // although the island appears next.
    StartProcessTask(SupportIDPopup::Show(PopupManager::CloseType::Back));
    Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() == HomeGame::STATE::Idle; });
    EXPECT_EQ(PopupManager::Instance()->GetActivePopupCount(), 0);
}

TEST_F(StartTest, OffersAWayOutOfALoadThatDoesNotEnd) {
    Begin();
    Await(CanPlay);
    KnowIsland();
    GameStateManager::Instance()->SetNextGameState(State::Puzzle);
    // Waits until the watch has begun to count, so that the time passed next falls into the load
    // it observes.
    Await([] { return GetLoadWatch().ResearchBugCounter > 0; });
    Frames(1, 61);
    EXPECT_EQ(GetLoadWatch().ResearchBugSendLogCounter, 1) << "the player is asked";
    Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() == HomeGame::STATE::Idle; });
    Frames(30);
    // The question must vanish without an answer once the load has finished.
    EXPECT_FALSE(IsFront("CommonPopup")) << "it has come to an end after all";

    Time::PassRealSeconds(500); // time on the island
    FrameLoop::RequestPause(true);
    Frames();
    Text told;
    // Keeps the body of the last matching record if the list holds several.
    for (const auto& record : Data::UserData::Instance()->mActionLogSaves->mActionLogList)
        if (record->flag_name == "play_sessions") told = record->flag_body;
    EXPECT_TRUE(told.Contains("\"map_time\":5")) << told.View();
}

// If its own files are missing, the game can't open a dialog, so the desktop shows a message.
struct Missing {
    const char *Files, *Error; // the expected log entry, null for none
};
struct IncompleteGameTest : TitleTest, testing::WithParamInterface<Missing> {};

TEST_P(IncompleteGameTest, EndsWithAWord) {
    // Files are deleted from a copy, because the other tests need the whole package.
    const Text whole = Folders::Package(), part = Folders::Temporary() + "/content";
    std::filesystem::copy(whole.Str(), part.Str(), std::filesystem::copy_options::recursive);
    for (const Text& file : Files::FindFiles(part + "/assets/aa/Google", GetParam().Files)) Files::Delete(file);
    Folders::UsePackage(part);
    ScriptedDesktop& desktop = Desktop::Use<ScriptedDesktop>();
    if (GetParam().Error) ExpectError(GetParam().Error);
    Begin();
    LocalServerTest::Await([&] { return FrameLoop::HasQuit(); });
    // The folder setting outlives this game, so it is put back before the next test begins.
    Folders::UsePackage(whole);
    EXPECT_TRUE(desktop.Told.Contains("install"));
}
// An entry with one string leaves Error null, as for "title_*", and then no log entry is
// announced. The file patterns are searched below assets/aa/Google of the copy.
INSTANTIATE_TEST_SUITE_P(Without, IncompleteGameTest,
                         testing::Values(Missing{"title_*"}, Missing{"fonts_*", "there is no Font"},
                                         Missing{"wording_*"}, Missing{"catalog.bytes", "no catalog of its assets"}));

TEST_F(StartTest, EndsWithAWordOnAFullDisk) {
    Device::Get().FixedFreeSpace = 20'000'000;
    const ScriptedDesktop& desktop = Desktop::Use<ScriptedDesktop>();
    Begin();
    LocalServerTest::Await([] { return FrameLoop::HasQuit(); });
    // The message must mention the data folder too, so that the player knows which disk to clear.
    EXPECT_TRUE(desktop.Told.Contains("room") && desktop.Told.Contains(Folders::Data())) << desktop.Told.View();
}

TEST_F(StartTest, BeginsFromTheSceneOfAnyState) {
    Application::Start("DownloadScene");
    Await(CanPlay);
}

TEST_F(StartTest, EndsToFetchTheGameDataAgain) {
    Begin();
    Await(CanPlay);
    // Opens the dialog directly instead of waiting for a real timeout. Its OK ends the game, and
    // the next start must reach the title again.
    GetLoadWatch().OpenPopupAllDataDelete(LoadWatch::eLoadTimeoutType::TitleToIsland);
    Answer("CommonPopup", "OK");
    Await([] { return FrameLoop::HasQuit(); });
    Restart();
    Begin();
    Await(CanPlay);
}

// Restarting must neither leak objects nor leave routines behind.
TEST_F(StartTest, StartsOverAgainAndAgain) {
    int routines = 0, updated = 0;
    Begin();
    Await(CanPlay);
    for (int i = 0; i < 4; ++i) {
        GameStateTransition::Restart();
        // The old title may still count as playable right after the request, so its root must be
        // gone before the new title is awaited.
        Await([] { return !GameStateManager::Instance()->mUIRoot; });
        Await(CanPlay);
        Frames(100);
        Await([] { // waits until all requests of the start have finished or failed
            return !Strands::Describe().Find([](const Strands::Waiting& wait) { return wait.Age < 1; });
        });
        // The reference is taken after the first restart, and the three further rounds must not
        // raise it. Anything left behind by each round would add up to three extra by the end.
        if (i == 0) {
            routines = Strands::Count();
            updated = Lifecycle::UpdatedCount();
        }
    }
    Await([&] { return Strands::Count() <= routines; }); // images and adverts may still be loading
    // Updated objects must match exactly, while the routines above may also be fewer than at the
    // reference.
    EXPECT_EQ(Lifecycle::UpdatedCount(), updated);
}

} // namespace

/*
 * Runs the game up to the title screen and checks its terms, menu, downloads and layout. A test
 * calls Begin, waits for a condition and then presses buttons by their path in the scene. The
 * inherited Await accepts terms and skips stories on the way, but it tests its own condition
 * first, so a test that waits for such a dialog still gets to handle it. Saved data outlasts
 * Restart, which lets tests check what a second start does with an earlier download.
 */
#include "TitleTest.h"
#include "app/title/GameStateTitle.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/MasterDataLoader.h"

namespace {

using Define::Common::DownloadResourceMode;
using Flag = Define::OtherFlag::Id;

constexpr const char* Play = "DefaultCanvas/TitleScreen/Play";

// The save is fetched anew on each call, so no reference to a player is kept across a Restart.
struct TitleScreenTest : TitleTest {
    static Data::User::Player& Player() { return *Data::UserData::Instance()->mPlayer; }
};

TEST_F(TitleScreenTest, AsksAgainForTermsThatWereRefused) {
    constexpr const char* Terms = "SetUpTermsOfServicePopup";
    Begin();
    Await([] { return IsFront(Terms); });
    // Two rounds show that a refusal isn't remembered as an answer: after each one, Play has to
    // bring the terms back.
    for (int refusals = 0; refusals < 2; ++refusals) {
        Input::PressKey(Key::Back);
        Frames(60);
        Press(Play);
        // This plain wait presses nothing, unlike the Await of TitleTest. The press on Play alone
        // has to bring the terms back.
        LocalServerTest::Await([] { return IsFront(Terms); });
        EXPECT_EQ(Player().mTermsOfServiceVersion, 0);
    }
    // Reading the document must lead back to the terms without accepting them, as Answer below
    // needs that dialog in front again.
    Press("SetUpTermsOfServicePopup/Panel/Documents/ShowTOS");
    RunUntil([] { return IsFront("WebViewPopup"); });
    Frames(15);
    Press("WebViewPopup/Panel/Close");
    Answer(Terms, "Panel/Buttons/Agree");
    Frames(60);
    EXPECT_EQ(Player().mTermsOfServiceVersion, 1);
    Press(Play);
    // With the terms accepted, the same button now leads to the question about downloads.
    Await([] { return IsFront("AssetsDLPopup"); });
}

TEST_F(TitleScreenTest, LeadsToItsMenu) {
    // The copied support ID is read back from the clipboard of this desktop below.
    Desktop::Use<ScriptedDesktop>();
    Begin();
    Await(CanPlay);
    Press("DefaultCanvas/TitleScreen/Footer/Option");
    // Answer waits until its dialog is in front. So each dialog closed below must uncover the one
    // that opened it, or the next Answer waits in vain.
    Answer("TitleMenuPopup", "SupportId");
    Answer("SupportIDPopup", "Panel/Buttons/Copy");
    Answer("CommonPopupMini", "Panel/Buttons/OK");
    EXPECT_EQ(Desktop::Get().Clipboard(), Player().SupportID);
    Answer("SupportIDPopup", "Panel/Close");
    Answer("TitleMenuPopup", "Info");
    Answer("OptionTermsPopup", "RightsNotation");
    Answer("WebViewPopup", "Panel/Close");
    Answer("OptionTermsPopup", "Panel/Close");
    Server.Add({.Path = "/schedules/announce", .Status = 500, .Body = "{}"}); // the notices open without this response
    Answer("TitleMenuPopup", "Notice");
    Answer("MenuNoticePopup", "Panel/Close");
    Answer("TitleMenuPopup", "Save");
    Answer("DataTransferPopup", "Panel/Close");
    Answer("TitleMenuPopup", "Panel/Close"); // the menu is visible again
    Frames(60);
    Press(Play);
    Await([] { return IsFront("AssetsDLPopup"); });
}

TEST_F(TitleScreenTest, PlaysWithWhatWasDownloaded) {
    Begin();
    Await(CanPlay);
    // The catalog must be there before Play is pressed, as it tells what there is to download.
    EXPECT_TRUE(AddressablePseudo::Instance()->HasExternalCatalog());
    Press(Play);
    Download();
    Await([] { return IsIn(State::Puzzle); });
    // A new start has to find the finished download through saved data alone. Await has no way
    // past the download dialog, so the game would stay at the title if it asked again.
    Restart();
    Begin();
    Await(CanPlay);
    Press(Play); // all downloads are complete now, so the game uses the downloaded tables
    Await([] { return IsIn(State::Puzzle); });
    EXPECT_TRUE(MasterDataLoader::IsRemoteDataLoaded);
    EXPECT_EQ(Player().DLResMode, DownloadResourceMode::Full);
    // Unlike Restart above, this goes back to the title within the running game, so Begin isn't
    // called again.
    GameStateTransition::Restart();
    Await(CanPlay);
    // The flag is static and would otherwise keep its value from the play before.
    EXPECT_FALSE(MasterDataLoader::IsRemoteDataLoaded);
}

// Another download may be running when the game asks, and also when the player answers.
TEST_F(TitleScreenTest, DownloadsWhatItHasAskedFor) {
    Begin();
    Await(CanPlay);
    Press(Play);
    // Stands for a download that some other part of the game requests in the background.
    const auto loadFonts = [] {
        DownloadManager::instance->RequestDownload(DownloadManager::Mode::BACK,
                                                   AddressablePseudo::Instance()->FontDownloadLabels);
    };
    Await([] { return IsFront("AssetsDLPopup"); });
    // First case: the other download runs and ends while the question is open. Its end must not
    // pass for the end of the game's own download, so the DL button has to stay.
    loadFonts();
    Await([] { return !DownloadManager::instance->IsBusy(); });
    Frames(30);
    EXPECT_TRUE(FindObject("AssetsDLPopup/Panel/Buttons/DL")->IsActiveInHierarchy())
        << "the game itself is still missing";
    loadFonts();
    // Second case: the other download must really be running when Download presses the button, or
    // the test would not cover the overlap.
    Await([] { return DownloadManager::instance->IsDownloading(); });
    Download();
    // The size is worked out anew, so that the result below reflects what is missing after the
    // download. A result of 0 means that the player's request was carried out despite the other
    // one.
    AddressablePseudo::Instance()->ClearDownloadSize();
    const auto missing = StartProcessTask(AddressablePseudo::Instance()->GetDownloadSizeAsync({"dl_other"}));
    RunUntil([&] { return !missing.IsRunning(); });
    EXPECT_EQ(*missing.Result(), 0);
}

TEST_F(TitleScreenTest, DownloadsWhileThePlayerPlays) {
    Begin();
    Await(CanPlay);
    Press(Play);
    Answer("AssetsDLPopup", "Panel/Buttons/ChoiceDlPlaying");
    Await([] { return IsIn(State::Puzzle); });
    // The download may still be running when the puzzle opens, so the mode is awaited and not
    // expected at once. It ends as Compact here, while the download from the dialog's DL button
    // gives Full.
    Await([] { return Player().DLResMode == DownloadResourceMode::Compact; });

    Restart();
    Begin();
    Await(CanPlay);
    Press(Play); // the finished download isn't offered again
    Await([] { return IsIn(State::Puzzle); });
}

// The background must fill the window, and the buttons must lie within it.
TEST_F(TitleScreenTest, FitsWindowsOfAllShapes) {
    Begin();
    Await(CanPlay);
    for (const auto& [width, height] : {std::pair(1280, 720), {1900, 535}, {600, 1000}, {700, 700}, {640, 360}}) {
        Screen::Get().Width = width;
        Screen::Get().Height = height;
        // The layout needs some frames to follow the new window size before it is measured.
        Frames(3);
        const Rect window{0, 0, static_cast<float>(width), static_cast<float>(height)};
        // Turns two opposite corners into world coordinates, so that objects with different
        // parents can be compared with each other and with the window. This holds only for
        // rectangles that aren't rotated.
        const auto area = [](const char* path) {
            const RectTransform* rect = FindObject(path)->GetTransform()->AsRect();
            const Rect own = rect->GetRect();
            const Vector3 low = rect->ToWorld({own.x, own.y, 0}), high = rect->ToWorld({own.Max().x, own.Max().y, 0});
            return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
        };
        const Rect island = area("DefaultCanvas/Island"), logo = area("DefaultCanvas/TitleScreen/Logo"),
                   play = area(Play), option = area("DefaultCanvas/TitleScreen/Footer/Option"),
                   banners = area("DefaultCanvas/TitleScreen/Banners");
        SCOPED_TRACE(width);
        // Half a unit is allowed for rounding. In the window of 1280 by 720, the island must start
        // at 0.5 or less and reach at least 1279.5 and 719.5. It may extend beyond the window.
        EXPECT_LE(island.x, 0.5f);
        EXPECT_LE(island.y, 0.5f);
        EXPECT_GE(island.Max().x, window.width - 0.5f);
        EXPECT_GE(island.Max().y, window.height - 0.5f);
        EXPECT_GT(logo.y, play.Max().y);
        // Being clear of Play in one direction is enough to avoid an overlap, so the banners may
        // lie beside it in wide windows and above it in tall ones.
        EXPECT_TRUE(banners.x > play.Max().x || banners.y > play.Max().y);
        for (const Rect& part : {logo, play, option, banners}) {
            // With two opposite corners inside the window, the whole part is inside.
            EXPECT_TRUE(window.Contains({part.x, part.y})) << part.x;
            EXPECT_TRUE(window.Contains(part.Max())) << part.Max().x;
        }
    }
}

// Required downloads keep the player at the title, optional ones don't.
TEST_F(TitleScreenTest, LetsPlayersDoWithoutOptionalDownloads) {
    Begin();
    Await(CanPlay);
    const Ref<GameStateTitle> title = GameStateManager::Instance()->GetGameState<GameStateTitle>();
    // Only the first row lets the player go on after closing the dialog: its download is verified
    // and the catalog hasn't changed, so just the full download is missing. A changed catalog or
    // an unverified download makes the update required, even in Full mode.
    constexpr struct {
        DownloadResourceMode Mode;
        bool IsVerified, HasChanged, MayPlay;
        const char* Question;
    } Cases[] = {
        {DownloadResourceMode::Compact, true, false, true, "RESOURCEDL_NEED_FULL"},
        {DownloadResourceMode::Compact, true, true, false, "RESOURCEDL_NEED_UPDATE"},
        {DownloadResourceMode::Compact, false, false, false, "RESOURCEDL_NEED_UPDATE"},
        {DownloadResourceMode::Full, false, false, false, "RESOURCEDL_NEED_UPDATE"},
    };
    for (const auto& [mode, isVerified, hasChanged, mayPlay, question] : Cases) {
        // The cases share one running game, so every value that differs between them is set again
        // each time.
        Player().DLResMode = mode;
        Player().OtherFlag.Set(Flag::VerifyDownloadResource, isVerified);
        Player().CatalogChanged = AddressablePseudo::Instance()->HasUpdatableCatalog = hasChanged;
        // The check waits for the player's answer, so it runs as a task while the test handles the
        // dialog.
        const Task<bool> check = StartTask(Ref<Object>(title), title->CheckDownloadRoutine());
        Await([] { return IsFront("AssetsDLPopup"); });
        const Text shown = FindObject("AssetsDLPopup/Panel/Message")->GetComponent<Label>()->GetText();
        // Only the beginning is compared, so the rest of the message may differ from the stored
        // wording.
        EXPECT_TRUE(shown.StartsWith(LocalizeManager::GetWording(question).Slice16(0, 10))) << shown.View();
        Answer("AssetsDLPopup", "Panel/Close");
        Await([&] { return !check.IsRunning(); });
        EXPECT_EQ(*check.Result(), mayPlay);
        // Closing the dialog must not change which download the player has.
        EXPECT_EQ(Player().DLResMode, mode);
    }
}

} // namespace

/*
 * Drives the download manager with a scripted server, network and clock, and checks whom it tells,
 * when it tries again and how it ends. In Mode::NORMAL a failure is put to the player through
 * ShowDownloadError, and a success is complete only after the design tables have loaded. In
 * Mode::BACK it repeats by itself after growing pauses and leaves the tables alone. The fixture
 * collects completions, errors, progress and analytics records, which the tests compare and empty
 * step by step.
 */
#include "assets/DownloadManager.h"

#include "assets/AssetHooks.h"
#include "assets/AssetTest.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "engine/files/Files.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"

namespace {

using Define::Common::DownloadResourceMode;
using Define::OtherFlag::Id;
using Mode = DownloadManager::Mode;

// Offers version 7 with "a" and "b" for the first download and "f" for the fonts. Each test begins
// with a started layer, a new manager and an empty log.
struct DownloadManagerTest : AssetTest {
    DownloadManagerTest() {
        PublishVersion(7, {{"a", {"A"}}, {"b", {"B"}}, {"f", {"F"}, {"dl_font_EAJ"}}});
        StartAgain();
    }
    // The labels are set after Start and before the manager exists, so that it finds them in
    // place. The log is cleared last, after one frame, to keep records of the start out of the
    // tests.
    void StartAgain() {
        Start();
        Layer().FirstDownloadLabels = {"dl_other"};
        Layer().FontDownloadLabels = {"dl_font_EAJ"};
        Manager = SceneObject::Create("downloads")->AddComponent<DownloadManager>();
        AssetHooks::SendActionLog = [this](const AssetHooks::DownloadRecord& record) { Log.Add(record); };
        Frames(1);
        Log.Clear();
    }
    // Sets Completed back but not Errors, which therefore adds up over the requests of a test.
    void Request(Mode mode = Mode::NORMAL, const List<Text>& labels = {"dl_other"}) {
        Completed = 0;
        Manager->RequestDownload(mode, labels,
                                 {{Manager, [this] { ++Completed; }},
                                  {Manager, [this](float progress) { Heard.Add(progress); }},
                                  {Manager, [this](std::exception_ptr) { ++Errors; }}});
    }
    void AwaitIdle() {
        RunUntil([this] { return !Manager->IsBusy(); }, 100000);
    }
    // Returns the kinds of the analytics records since the last call, such as " start error finish".
    Text Kinds() {
        Text kinds = "";
        for (const AssetHooks::DownloadRecord& record : std::exchange(Log, {}))
            kinds += Text(record.Kind).Replace("download_", " ");
        return kinds;
    }
    // Returned by value, yet writing to a field changes the player, because the fields refer to
    // the player's own data.
    static AssetHooks::PlayerFields Player() { return AssetHooks::Player(); }

    Ref<DownloadManager> Manager;
    int Completed = 0, Errors = 0;
    // Held back by a test to decide itself when the tables have loaded.
    Callback<> CallbackOfTables;
    List<float> Heard;
    List<AssetHooks::DownloadRecord> Log;
};

TEST_F(DownloadManagerTest, InTheFrontItEndsWithNewDesignTables) {
    int tables = 0;
    AssetHooks::StartLoadRemoteMasterDatas = [&](Callback<> loaded, Callback<>) {
        ++tables;
        CallbackOfTables = loaded;
    };
    // Set so that the test can see a finished download clear it.
    Player().CatalogChanged = true;
    Request();
    RunUntil([&] { return tables > 0; });
    // The bundles are complete, but the request is not: the manager stays busy and reports no
    // completion until the tables have called back.
    EXPECT_EQ(Manager->GetProgress(), 1);
    EXPECT_EQ(Heard.Last(), 1);
    EXPECT_TRUE(Manager->IsBusy());
    EXPECT_EQ(Completed, 0);
    CallbackOfTables();
    EXPECT_EQ(Completed, 1);
    EXPECT_FALSE(Manager->IsBusy());
    EXPECT_TRUE(Player().OtherFlag.IsOn(Id::FirstResourceDownloaded));
    EXPECT_FALSE(Player().CatalogChanged || Screen::Get().StaysOn);
    EXPECT_EQ(Player().BundleVersion, 7);
    ASSERT_EQ(Log.Count(), 2);
    EXPECT_EQ(Log[0].type, 1);
    EXPECT_EQ(Log[0].size, Log[1].size);
    EXPECT_GT(Log[0].size, 0);
    EXPECT_EQ(Kinds(), " start finish");

    // Nothing is left to fetch, so this checks just the ending: the count of table loads stays at
    // 1, and the record has type 2 instead of 1.
    Request(Mode::BACK);
    AwaitIdle();
    EXPECT_EQ(tables, 1);
    EXPECT_EQ(Log.Last().type, 2);
    EXPECT_EQ(Log.Last().pop_seg, 0);
}

TEST_F(DownloadManagerTest, TablesThatCannotBeReadAreFetchedAgain) {
    int tables = 0, questions = 0;
    AssetHooks::StartLoadRemoteMasterDatas = [&](Callback<> loaded, Callback<> failed) {
        if (++tables > 1) return loaded();
        // Makes the first load of the tables fail together with a bundle that is gone. The
        // remembered size must be cleared too, or the retry could believe that nothing is missing.
        Layer().DeleteRemoteAssetInDevice("A");
        Layer().ClearDownloadSize();
        failed();
    };
    AssetHooks::ShowDownloadError = [&](const Text&, const Text&, Callback<> retry, Callback<>) {
        ++questions;
        // Answers at once, from inside the question. One retry fetches "a" again and loads the
        // tables a second time, which makes two loads, one question and one completion.
        retry();
    };
    Request();
    AwaitIdle();
    EXPECT_EQ(tables, 2);
    EXPECT_EQ(questions, 1);
    EXPECT_EQ(Completed, 1);
    EXPECT_TRUE(Layer().IsDownloaded("a"));
}

TEST_F(DownloadManagerTest, InTheFrontThePlayerDecidesAfterAFailure) {
    Callback<> retry, cancel;
    AssetHooks::ShowDownloadError = [&](const Text&, const Text&, Callback<> onRetry, Callback<> onCancel) {
        retry = onRetry;
        cancel = onCancel;
    };
    // "a" can be loaded and "b" cannot, so the first attempt makes some progress before it fails.
    Web.On("/b_", {.Status = 500});
    Request();
    RunUntil([&] { return static_cast<bool>(retry); }, 10000);
    EXPECT_EQ(Errors, 1);
    EXPECT_TRUE(Player().OtherFlag.IsOn(Id::FirstResourceDownloadCoercion));
    EXPECT_FALSE(Player().OtherFlag.IsOn(Id::CompleteDownloadResource));
    const float reached = Manager->GetProgress();
    EXPECT_GT(reached, 0.4f);
    EXPECT_EQ(Kinds(), " start error");

    // The variable is emptied before the call, so that the wait below ends with a new question and
    // not with the old one.
    std::exchange(retry, {})();
    RunUntil([&] { return static_cast<bool>(retry); }, 10000);
    // A retry must not let the progress bar jump back.
    EXPECT_GE(Manager->GetProgress(), reached);
    EXPECT_EQ(Kinds(), " start error") << "less was left than before";
    std::exchange(retry, {})();
    RunUntil([&] { return static_cast<bool>(retry); }, 10000);
    // An attempt is recorded only when the amount left differs from the last one. The first retry
    // had "a" behind it and was recorded; this one begins where that one ended.
    EXPECT_EQ(Kinds(), "") << "nothing has changed";

    cancel();
    EXPECT_FALSE(Manager->IsBusy() || Screen::Get().StaysOn);
    // After a cancel the manager must not come back by itself, as it would in the back.
    Frames(100);
    EXPECT_FALSE(Manager->IsBusy());
}

TEST_F(DownloadManagerTest, InTheBackItTriesAgainLessAndLessOften) {
    Device::Get().FixedReachability = Network::None;
    Request(Mode::BACK);
    // Ten minutes in steps of a second. With the growing pauses they hold 9 to 19 failed attempts,
    // where a fixed short pause would give far more. The analytics get one start and one error for
    // all of them.
    for (int i = 0; i < 600; ++i) Frames(1, 1);
    EXPECT_GT(Errors, 8);
    EXPECT_LT(Errors, 20);
    EXPECT_EQ(Kinds(), " start error");
    EXPECT_FALSE(Screen::Get().StaysOn) << "all night";
    Device::Get().FixedReachability = Network::Local;
    // Longer than the longest pause of a minute, so an attempt with the network back must fall
    // within it.
    for (int i = 0; i < 70; ++i) Frames(1, 1);
    EXPECT_EQ(Completed, 1);
}

TEST_F(DownloadManagerTest, NobodyLooksOnWhileItRests) {
    Device::Get().FixedReachability = Network::None;
    Request(Mode::BACK);
    // Until the pause between two attempts has grown to a minute.
    for (int before = -1; before != Errors || Errors < 7;) {
        before = Errors;
        for (int i = 0; i < 10; ++i) Frames(1, 1);
    }
    Device::Get().FixedReachability = Network::Local;
    // Coming to the front ends the pause: the download is complete within ten seconds and does not
    // wait out the rest of the minute.
    Manager->ChangeMode(Mode::NORMAL);
    for (int i = 0; i < 10; ++i) Frames(1, 1);
    EXPECT_EQ(Completed, 1);
}

TEST_F(DownloadManagerTest, ADamagedBundleIsFetchedLessAndLessOften) {
    const Text file = Files::FindFiles(Server + "/Google/0/000007", "b_*")[0];
    // The length stays the same, so the damage shows in the content and not in the size.
    Files::Write(file, std::string(Files::Size(file), 'x'));
    Requests();
    Request(Mode::BACK);
    for (int i = 0; i < 600; ++i) Frames(1, 1);
    int fetches = 0;
    // Adds one for each request for "b". A bundle that arrives damaged is a failure like any other
    // and must not be fetched in a tight loop.
    for (const Text& name : Requests()) fetches += name == "b";
    EXPECT_GT(fetches, 5);
    EXPECT_LT(fetches, 20);
}

TEST_F(DownloadManagerTest, CanBeBroughtToTheFrontAndDisposed) {
    // May be called with no request running.
    Manager->DisposeDownload();
    Web.On("/b_", {.Seconds = 10});
    Request(Mode::BACK);
    RunUntil([&] { return Manager->IsDownloading(); });
    // One download at a time in the back and five in the front; the switch takes effect on the
    // running request.
    EXPECT_EQ(Layer().DownloadThreadCount, 1);
    Kinds();
    // Changing to the current mode leaves no record.
    Manager->ChangeMode(Mode::BACK);
    EXPECT_EQ(Kinds(), "");
    Manager->ChangeMode(Mode::NORMAL);
    EXPECT_EQ(Layer().DownloadThreadCount, 5);
    EXPECT_EQ(Log[0].pop_seg, 0) << "as it was";
    EXPECT_EQ(Kinds(), " switch");

    Manager->DisposeDownload();
    EXPECT_FALSE(Manager->IsBusy());
    // Long enough for the answer of ten seconds to arrive. A disposed request must not go on, and
    // it tells its caller neither of success nor of failure.
    Frames(2000);
    EXPECT_FALSE(Manager->IsBusy() || Layer().IsExistDownloadThread());
    EXPECT_EQ(Completed + Errors, 0);

    // A new request replaces the running one.
    Request(Mode::BACK);
    RunUntil([&] { return Manager->IsDownloading(); });
    // The caller of the replaced request hears no error, and its "b" is not fetched on the side.
    Request(Mode::NORMAL, {"dl_font_EAJ"});
    AwaitIdle();
    EXPECT_EQ(Errors, 0);
    EXPECT_TRUE(Layer().IsDownloaded("f"));
    EXPECT_FALSE(Layer().IsDownloaded("b"));
}

TEST_F(DownloadManagerTest, TheFirstStartFetchesFontsAndThenTheRest) {
    int fonts = 0, failures = 0;
    const auto requestFonts = [&] {
        Manager->FontDownloadRequest({Manager, [&] { ++fonts; }}, {Manager, [&] { ++failures; }});
    };
    requestFonts();
    // The mode is Font while fonts are loading. When they are done, the manager must keep a
    // decision made in the meantime, as the next line plays it.
    EXPECT_EQ(Player().DLResMode, DownloadResourceMode::Font);
    Player().DLResMode = DownloadResourceMode::Yet; // as if the player had decided about the rest meanwhile
    RunUntil([&] { return fonts > 0; });
    EXPECT_TRUE(Player().OtherFlag.IsOn(Id::FontDownloaded));
    EXPECT_FALSE(Player().OtherFlag.IsOn(Id::FirstResourceDownloaded));
    EXPECT_EQ(Player().DLResMode, DownloadResourceMode::Yet);
    // The fonts are already there, so this request has nothing to fetch. It must still call back
    // and leave the mode at Yet, since the first download depends on it.
    requestFonts();
    RunUntil([&] { return fonts > 1; });
    EXPECT_EQ(Player().DLResMode, DownloadResourceMode::Yet) << "or the rest would never come";

    Manager->RequestFirstDownload();
    RunUntil([&] { return Player().DLResMode == DownloadResourceMode::Compact; });
    EXPECT_TRUE(Player().CanOfflineMode && Layer().IsDownloaded("b"));
    // With the mode at Compact the first download is over, and a further request starts nothing.
    Manager->RequestFirstDownload();
    Frames(5);
    EXPECT_FALSE(Manager->IsBusy());

    Device::Get().FixedReachability = Network::None;
    requestFonts();
    // No frame has passed: without a network the failure is reported within the call.
    EXPECT_EQ(failures, 1);
}

TEST_F(DownloadManagerTest, FontsThatAreDisposedHaveFailed) {
    Web.On("/f_", {.Seconds = 100});
    int fonts = 0, failures = 0;
    Manager->FontDownloadRequest({Manager, [&] { ++fonts; }}, {Manager, [&] { ++failures; }});
    RunUntil([&] { return Manager->IsDownloading(); });
    Manager->DisposeDownload();
    Frames(2);
    // Unlike an ordinary request, a disposed font request does report a failure, and the mode
    // returns to Yet so that it can be asked for again.
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(fonts, 0);
    EXPECT_EQ(Player().DLResMode, DownloadResourceMode::Yet);
}

TEST_F(DownloadManagerTest, WantsTwiceTheSpace) {
    EXPECT_TRUE(DownloadManager::IsEnoughStorageCapacity(0));
    EXPECT_TRUE(DownloadManager::IsEnoughStorageCapacity(1));
    // For a free space F this asks for F / 2 + 4,000,000 and so needs F + 8,000,000. The margin
    // keeps the result steady if other programs free some space during the test.
    EXPECT_FALSE(DownloadManager::IsEnoughStorageCapacity(Files::FreeSpace(OnDevice("")) / 2 + 4'000'000));
}

} // namespace

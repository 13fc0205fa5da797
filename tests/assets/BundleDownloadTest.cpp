/*
 * Runs whole downloads by label against the scripted server and checks progress, order of
 * requests, retries, errors and what is on the device afterwards. The fixture collects a
 * download's values, its error and its end in one record, and the tests let frames pass until the
 * end is noted. Start takes in the published catalogs, so publishing comes first; deleting the
 * Remote folder afterwards makes the fetched bundles missing again. The last test cuts an update
 * at one file change after another and demands a full recovery.
 */
#include "assets/AssetHooks.h"
#include "assets/AssetTest.h"
#include "core/define/OtherFlag.h"
#include "engine/files/Files.h"
#include "engine/files/WriteCut.h"
#include "engine/platform/Device.h"

namespace {

struct BundleDownloadTest : AssetTest {
    // Bytes that still have to be fetched for these labels; 0 once all of them are on the device.
    int64_t Missing(const List<Text>& labels = {"dl_other"}) { return Complete(Layer().GetDownloadSizeAsync(labels)); }
};

TEST_F(BundleDownloadTest, FetchesWhatIsMissingAndTellsItsProgress) {
    List<Source> sources;
    for (int i = 0; i < 10; ++i) sources.Add({"b" + std::to_string(i), {"N" + std::to_string(i)}});
    PublishVersion(1, sources);
    // "font" carries the default label and is fetched with the ten others, which makes 11 requests
    // below; "other" has a different label and must stay away.
    Publish(Server + "/Google/Font5", {{"font", {"Font"}}, {"other", {"Other"}, {"else"}}});
    Start();
    const int64_t size = Missing();
    EXPECT_GT(size, 0);
    Requests();
    const Heard heard = Download();
    EXPECT_EQ(heard.Error, Text());
    for (int i = 1; i < heard.Values.Count(); ++i) EXPECT_GE(heard.Values[i], heard.Values[i - 1]);
    EXPECT_EQ(heard.Values.Last(), 1);
    EXPECT_NEAR(heard.Values[heard.Values.Count() - 2], 0.998f, 1e-4f);
    EXPECT_EQ(Requests().Count(), 11);
    EXPECT_TRUE(AssetHooks::Player().OtherFlag.IsOn(Define::OtherFlag::Id::CompleteDownloadResource));
    EXPECT_TRUE(Files::Exists(OnDevice("aa/resv.tmp")) && Files::Exists(OnDevice("aa/resc.tmp")));
    EXPECT_EQ(Missing(), 0);
    EXPECT_TRUE(Layer().IsDownloaded("b3"));

    EXPECT_EQ(Download().Values, (List<float>{1}));
    EXPECT_EQ(Requests(), List<Text>::Empty());
}

TEST_F(BundleDownloadTest, OneWorkerGoesInOrderAndOneOfManyFromTheEnd) {
    PublishVersion(1, {{"a", {"A"}}, {"b", {"B"}}, {"c", {"C"}}, {"d", {"D"}}});
    for (const int workers : {1, 5}) {
        Start();
        Files::DeleteTree(OnDevice("aa/Google/Remote"));
        Requests();
        Layer().DownloadThreadCount = workers;
        Download();
        // With five workers one of them starts at the end of the list, so d is requested first and
        // the rest follow in order.
        EXPECT_EQ(Requests(), workers == 1 ? (List<Text>{"a", "b", "c", "d"}) : (List<Text>{"d", "a", "b", "c"}));
    }
}

TEST_F(BundleDownloadTest, AnotherOneIsRefusedUntilTheFirstAnswer) {
    PublishVersion(1, {{"a", {"A"}}, {"b", {"B"}}});
    Start();
    Layer().DownloadThreadCount = 1;
    const Shared<Heard> first = BeginDownload();
    EXPECT_TRUE(Layer().IsBusy() && Layer().IsExistDownloadThread());
    const Heard second = Download();
    EXPECT_EQ(second.Error, "[AAP] download is execute.");
    // Being busy ends before the listener is told of the end, so waiting for one must not be taken
    // for waiting for the other.
    RunUntil([&] { return !Layer().IsBusy(); });
    EXPECT_FALSE(first->IsOver);
    RunUntil([&] { return first->IsOver; });
    EXPECT_EQ(first->Error, Text());
}

TEST_F(BundleDownloadTest, AfterFivePassesItGivesUp) {
    PublishVersion(1, {{"a", {"A"}}, {"b", {"B"}}});
    const struct {
        const char* Name;
        ScriptedAnswer Answer;
    } cases[] = {{"too short", {.Body = "x"}},
                 {"an error page", {.Status = 404, .Body = "no"}},
                 {"no connection", {.Dropped = true}},
                 {"no end", {.Seconds = ScriptedAnswer::Never}}};
    for (const auto& each : cases) {
        Start();
        Files::DeleteTree(OnDevice("aa/Google/Remote"));
        Web.On("/a_", each.Answer);
        Requests();
        EXPECT_EQ(Download().Error, "FileDownloadException, because of: LimitOverOfRetry") << each.Name;
        int tries = 0;
        for (const WebCall& call : Web.Calls()) {
            if (!call.Address.Contains("/a_")) continue;
            // The timeout grows with each try: 30, 90, 150, 210 and 270 for the five passes.
            EXPECT_EQ(call.Timeout, 30 + 60 * tries++) << each.Name;
        }
        EXPECT_EQ(tries, 5) << each.Name;
        EXPECT_FALSE(Layer().IsBusy() || Layer().IsExistDownloadThread()) << each.Name;
        EXPECT_TRUE(Layer().IsDownloaded("b")) << each.Name;
        // This file is there after a complete download, as the first test shows, so it must be
        // absent as long as a is missing.
        EXPECT_FALSE(Files::Exists(OnDevice("aa/resv.tmp"))) << each.Name;
    }
}

TEST_F(BundleDownloadTest, ABundleThatIsNoneEndsIt) {
    PublishVersion(1, {{"a", {"A"}}, {"b", {"B"}}});
    Start();
    const Text file = Files::FindFiles(Server + "/Google/0/000001", "a_*")[0];
    const Bytes content = Files::Read(file);
    // Same length but no bundle: the size fits, so the failure comes from the content and ends the
    // download with another error than the used-up retries do.
    Files::Write(file, std::string(content.Count(), 'x'));
    EXPECT_EQ(Download().Error, "FileException, because of: fileWriteError");
    EXPECT_FALSE(Layer().IsDownloaded("a"));
    Files::Write(file, content);
    EXPECT_EQ(Download().Error, Text());
    EXPECT_EQ(Read("A"), "A");
}

TEST_F(BundleDownloadTest, BearsAShortLossOfTheNetwork) {
    PublishVersion(1, {{"a", {"A"}}, {"b", {"B"}}});
    for (const bool isShort : {true, false}) {
        Start();
        Files::DeleteTree(OnDevice("aa/Google/Remote"));
        Layer().DownloadThreadCount = 1;
        const Shared<Heard> heard = BeginDownload();
        Device::Get().FixedReachability = Network::None;
        // These are 40 frames of 0.1 each, which a running download has to bear without ending. It
        // fails only if the network stays away after that.
        Frames(40, 0.1f);
        EXPECT_FALSE(heard->IsOver);
        if (isShort) Device::Get().FixedReachability = Network::Local;
        RunUntil([&] { return heard->IsOver; });
        EXPECT_EQ(heard->Error, isShort ? Text() : Text("ConnectionException, because of: NotReachableError"));
        EXPECT_FALSE(Layer().IsBusy());
    }
}

TEST_F(BundleDownloadTest, EndsWithItsListener) {
    PublishVersion(1, {{"a", {"A"}}, {"b", {"B"}}, {"c", {"C"}}});
    Start();
    // b never arrives, so the download cannot finish by itself, and the silence checked below must
    // come from the listener's end.
    Web.On("/b_", {.Seconds = ScriptedAnswer::Never});
    for (const bool disposes : {true, false}) {
        auto owner = std::make_unique<Object>();
        int values = 0;
        const Subscription heard =
            Layer().DownloadDependenciesAsObservable({"dl_other"}).Subscribe(owner.get(), [&] { ++values; });
        RunUntil([&] { return values > 0; });
        // A listener can go in two ways: its subscription is given up, or the object it is bound
        // to is destroyed.
        if (disposes) heard.Dispose();
        else owner = nullptr;
        values = 0;
        Frames(3);
        EXPECT_EQ(values, 0);
        EXPECT_FALSE(Layer().IsBusy() || Layer().IsExistDownloadThread());
        Files::DeleteTree(OnDevice("aa/Google/Remote"));
    }
}

TEST_F(BundleDownloadTest, KeepsWhatLoadsAddToTheListMeanwhile) {
    PublishVersion(1, {{"a", {"A"}}, {"b", {"B"}}, {"other", {"Other"}, {"else"}}});
    Start();
    Layer().DownloadThreadCount = 1;
    const Shared<Heard> heard = BeginDownload();
    // Other is not among the labels being downloaded, so its bundle is added in between. If the
    // download then wrote back an older list, this bundle would count as missing at the end.
    Read("Other");
    RunUntil([&] { return heard->IsOver; });
    EXPECT_EQ(Missing({"dl_other", "else"}), 0);
}

// Interrupts an update at each change of a file, and checks that the next start recovers.
TEST_F(BundleDownloadTest, RecoversFromAnEndAtAnyMoment) {
    const List<Source> old = {{"a", {"A B"}}, {"b", {"B"}}},
                       now = {{"a", {"A B"}}, {"b", {"B C"}}, {"c", {"C"}, {"dl_other"}, CipherMode::Strong}};
    bool isWhole = false;
    // Each round allows one more change of a file, beginning with 0, until the whole update runs
    // through without being cut.
    for (int changes = 0; !isWhole; ++changes) {
        Files::EmptyFolder(OnDevice(""));
        PublishInPackage({{"builtin", {"BLTIN_Note"}, {}}});
        PublishVersion(1, old);
        Start();
        Download();
        Read("BLTIN_Note");
        PublishInPackage({{"builtin", {"BLTIN_Note", "BLTIN_More"}, {}}});
        PublishVersion(2, now, " 2");
        {
            const Log::Capture ignored;
            // The cut must end with this block, or the recovery that follows could not write.
            const WriteCut cut(changes);
            const auto play = [](AssetTest& test, bool& isOver) -> Task<> {
                co_await Layer().Init();
                co_await Layer().VerifyDamagedResources();
                const auto heard = test.BeginDownload();
                co_await Until([&] { return heard->IsOver; });
                try {
                    co_await Layer().LoadAssetAsync<Note>("BLTIN_More");
                } catch (const Error&) {
                }
                isOver = true;
            };
            Restart();
            Connect();
            bool isOver = false;
            StartProcessTask(play(*this, isOver));
            for (int i = 0; i < 2000 && !isOver && !WriteCut::WasReached(); ++i) Frames();
            isWhole = !WriteCut::WasReached();
            // A run without a cut must have finished within the 2000 frames, or else the loop
            // would end without having proved anything.
            EXPECT_TRUE(!isWhole || isOver);
        }
        Start();
        Complete(Layer().VerifyDamagedResources());
        const Heard heard = Download();
        ASSERT_EQ(heard.Error, Text()) << changes;
        ASSERT_EQ(Missing(), 0) << changes;
        Requests();
        // The server's notes must be of the new edition and, as the next line demands, come from
        // the device without a request.
        ASSERT_EQ(Read("A") + Read("B") + Read("C") + Read("BLTIN_More"), "A 2B 2C 2BLTIN_More") << changes;
        ASSERT_EQ(Requests(), List<Text>::Empty()) << changes;
    }
}

} // namespace

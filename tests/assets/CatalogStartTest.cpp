/*
 * Checks which catalogs a start of the asset layer fetches, what it deletes or keeps on the
 * device, and in which state it leaves the layer. The tests publish bundles on a scripted server
 * or in the package, run Start or Layer().Init(), and then compare requests, files under "aa" and
 * flags. Requests() hands out the names asked for since its last call, so a bare call empties the
 * record before the step to be measured. Init does its work once; Reset is needed before it looks
 * at the catalogs again.
 */
#include "assets/AssetHooks.h"
#include "assets/AssetTest.h"
#include "core/define/OtherFlag.h"
#include "engine/async/Subject.h"
#include "engine/files/Files.h"
#include "engine/platform/Device.h"

namespace {

using Type = AddressablePseudo::CatalogType;
using Define::OtherFlag::Id;

struct CatalogStartTest : AssetTest {};

TEST_F(CatalogStartTest, TheFirstStartAndAnUpdateForgetThatAllIsDownloaded) {
    PublishVersion(5, {{"a", {"A"}}, {"b", {"B"}}});
    // Returns whether a start resets the flag that all downloads are complete.
    const auto isForgotten = [this] {
        Start();
        BigBitFlag& flags = AssetHooks::Player().OtherFlag;
        // Set by hand after a complete start, so that the flag can be lost only in the second
        // start, which begins with the Reset below.
        flags.On(Id::CompleteDownloadResource);
        // The save is loaded after the catalogs.
        Layer().Reset();
        Subject<> loaded;
        AssetHooks::OnSaveLoaded = [&] { return Observable<>(loaded); };
        Complete(Layer().Init());
        loaded.Next();
        return !flags.IsOn(Id::CompleteDownloadResource);
    };
    Start();
    // The first start leaves this hash behind. While it exists, a further start does not take the
    // package for a new one and keeps the flag.
    EXPECT_TRUE(Files::Exists(OnDevice("aa/local.hash")));
    EXPECT_FALSE(isForgotten());
    EXPECT_EQ(Download().Error, Text());
    EXPECT_EQ(Read("BLTIN_Note"), "BLTIN_Note");
    EXPECT_FALSE(FileOf("aa/Google/Local", "builtin").IsAbsent());

    // Plays an update of the app: the package now holds "builtin" and "b", and without the stored
    // hash the next start takes it for new. It deletes the old local copy of "builtin" and strikes
    // from the list what the package brings along, so "a" alone is still listed as downloaded.
    PublishInPackage({{"builtin", {"BLTIN_Note"}, {}}, {"b", {"B"}, {}}});
    Files::Delete(OnDevice("aa/local.hash"));
    Start();
    EXPECT_TRUE(FileOf("aa/Google/Local", "builtin").IsAbsent());
    const Text list = Files::ReadText(OnDevice("aa/downloaded.scsv"));
    EXPECT_TRUE(list.StartsWith("a;")) << list.View();
    EXPECT_FALSE(list.Contains("b;") || list.Contains("builtin;")) << list.View();

    Files::Delete(OnDevice("aa/local.hash"));
    // Writes the hash again without a start. If it did not, the start in isForgotten would look
    // like an update and reset the flag.
    Layer().SetupLocalHashifNeeds();
    EXPECT_FALSE(isForgotten()) << "the hash was restored after all data were deleted";
}

TEST_F(CatalogStartTest, ASecondCallWaitsForTheFirstAndLaterOnesDoNothing) {
    Restart();
    Connect();
    EXPECT_TRUE(Layer().IsBusy());
    // Both calls are made before either can finish. The second has to wait for the first instead
    // of loading the catalogs twice.
    const Task<> first = StartProcessTask(Layer().Init()), second = StartProcessTask(Layer().Init());
    EXPECT_TRUE(first.IsRunning() && second.IsRunning());
    RunUntil([&] { return !first.IsRunning(); });
    Frames(1);
    EXPECT_FALSE(second.IsRunning());
    EXPECT_TRUE(Layer().IsInitialised());
    Requests();
    // The missing file would force a fetch if Init looked at it. No request follows, because an
    // initialised layer returns at once; after Reset the same call fetches both files.
    Files::Delete(OnDevice("aa/Google/Font5/catalog.hash"));
    Complete(Layer().Init());
    EXPECT_EQ(Requests(), List<Text>::Empty());
    Layer().Reset();
    EXPECT_TRUE(Layer().IsBusy() && !Layer().IsInitialised());
    Complete(Layer().Init());
    EXPECT_EQ(Requests(), (List<Text>{"catalog.hash", "catalog.bytes"}));
}

TEST_F(CatalogStartTest, OneThatIsCancelledLetsTheNextBeginAfresh) {
    Restart();
    Connect();
    CancelSource source;
    StartTask(source.Token(), Layer().Init());
    Frames(1);
    source.Cancel();
    // Would wait forever if the cancelled call still counted as the one in progress.
    Complete(Layer().Init());
    EXPECT_TRUE(Layer().IsInitialised() && Layer().CanLoadFont);
}

TEST_F(CatalogStartTest, FetchesTheFontsCatalogOnceAndAgainWhenItIsDamaged) {
    Publish(Server + "/Google/Font5", {{"font", {"Font"}}});
    Start();
    EXPECT_EQ(Requests(), (List<Text>{"catalog.hash", "catalog.bytes"}));
    EXPECT_EQ(Read("Font"), "Font");
    Requests();
    Start();
    EXPECT_EQ(Requests(), List<Text>::Empty());
    EXPECT_EQ(Read("Font"), "Font");

    const Text file = OnDevice("aa/Google/Font5/catalog.bytes");
    Bytes damaged = Files::Read(file);
    // Cuts three bytes off the catalog but leaves its hash file alone. The start must therefore
    // notice the damage in the catalog itself, as the hash still matches the server's.
    damaged.Resize(damaged.Count() - 3);
    Files::Write(file, damaged);
    Start();
    EXPECT_EQ(Requests(), (List<Text>{"catalog.hash", "catalog.bytes"}));
    EXPECT_TRUE(Layer().CanLoadFont);
    EXPECT_EQ(Read("Font"), "Font");
}

// Answers that arrive but are of no use cost six requests, whereas a silent or unreachable server
// is given up after two. In no case is a font catalog stored, so each round begins without one,
// and the layer is initialised all the same.
TEST_F(CatalogStartTest, DoesNotWaitForFontsThatCannotCome) {
    struct {
        const char* Name;
        ScriptedAnswer Answer;
        int Calls;
    } cases[] = {{"an error page", {.Status = 500, .Body = "broken"}, 6},
                 {"a page for all that is missing", {.Status = 200, .Body = "<html>welcome</html>"}, 6},
                 {"no connection", {.Unreachable = true}, 2},
                 {"no answer", {.Seconds = ScriptedAnswer::Never}, 2}};
    for (const auto& each : cases) {
        Web.On("/Font5/", each.Answer);
        const double before = Time::RealSeconds();
        Start();
        EXPECT_FALSE(Layer().CanLoadFont) << each.Name;
        EXPECT_EQ(Requests().Count(), each.Calls) << each.Name;
        EXPECT_LT(Time::RealSeconds() - before, 40) << each.Name;
        EXPECT_TRUE(Layer().IsInitialised()) << each.Name;
    }
    Restart();
    // With no network at all, not even one request is tried.
    Device::Get().FixedReachability = Network::None;
    Complete(Layer().Init());
    EXPECT_FALSE(Layer().CanLoadFont);
    EXPECT_EQ(Requests(), List<Text>::Empty());
}

TEST_F(CatalogStartTest, WithoutABuiltInCatalogNothingIsInitialised) {
    Files::Write(Package + "/assets/aa/Google/catalog.bytes", "no catalog");
    ExpectError("no catalog of its assets");
    Start();
    // A failed start is neither busy nor initialised, so code that waits for the end of IsBusy
    // must still ask IsInitialised.
    EXPECT_FALSE(Layer().IsBusy());
    EXPECT_FALSE(Layer().IsInitialised());
}

} // namespace

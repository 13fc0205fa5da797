/*
 * Drives the asset layer against a scripted web server and checks when it fetches, keeps or
 * rejects the remote catalog. PublishVersion puts a catalog on the server, Start sets up the
 * layer, Reload fetches a catalog that differs, and IsCurrent compares without loading. Web.On
 * scripts the answers for a path, and Pause delays answers. A recurring rule is that a failed
 * fetch leaves the catalog on the device in use.
 */
#include "assets/AssetHooks.h"
#include "assets/AssetTest.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/frame/Time.h"

namespace {

struct RemoteCatalogTest : AssetTest {
    void Reload() { Complete(Layer().LoadRemoteCatalog()); }
    bool IsCurrent() { return Complete(Layer().EqualsRemoteCatalog()); }
};

TEST_F(RemoteCatalogTest, FoldersGoByVersion) {
    Start();
    // Nothing is published yet, so there is no folder to point to.
    EXPECT_EQ(Layer().GetDomainURL(), "");
    // The middle folder is the version divided by 100 without the remainder, and the last one is
    // the version padded to six digits: 1201 gives 12 and 001201. Longer versions aren't cut, so
    // 1234567 gives 12345 and 1234567.
    const struct {
        int Version;
        const char* Folder;
    } cases[] = {{1201, "/Google/12/001201"},
                 {5, "/Google/0/000005"},
                 {0, "/Google/0/000000"},
                 {1234567, "/Google/12345/1234567"}};
    for (const auto& each : cases) {
        AssetHooks::SettingManifest = [&] {
            return Nullable<AssetHooks::ServerSettings>(AssetHooks::ServerSettings{each.Version, 0});
        };
        EXPECT_EQ(Layer().GetDomainURL(), "http://127.0.0.1:8080/content/AppResource" + Text(each.Folder));
    }
}

TEST_F(RemoteCatalogTest, IsFetchedOnlyWhenItDiffers) {
    PublishVersion(1201, {{"a", {"A"}}});
    Start();
    EXPECT_EQ(Layer().ServerResourceVersion, 1201);
    EXPECT_TRUE(Layer().IsLoadedRemoteCatalog && Layer().HasExternalCatalog());
    // Reading the list of requests also empties it, so this drops those of the start.
    Requests();
    Reload();
    EXPECT_EQ(Requests(), (List<Text>{"catalog.hash"}));
    // An equal hash ends the reload after one request. The flag tells that this reload loaded
    // nothing, not that there is no catalog.
    EXPECT_FALSE(Layer().IsLoadedRemoteCatalog);
    EXPECT_TRUE(IsCurrent());

    PublishVersion(1202, {{"a", {"A"}}, {"b", {"B"}}});
    EXPECT_FALSE(IsCurrent());
    // A comparison that finds a difference also raises both flags.
    EXPECT_TRUE(Layer().HasUpdatableCatalog && AssetHooks::Player().CatalogChanged);
    Reload();
    EXPECT_TRUE(Layer().IsLoadedRemoteCatalog);
    EXPECT_EQ(Layer().ServerResourceVersion, 1202);
    EXPECT_EQ(Read("B"), "B");
    EXPECT_TRUE(IsCurrent());

    Layer().HasUpdatableCatalog = true; // otherwise the title would check again and again
    Reload();
    EXPECT_FALSE(Layer().HasUpdatableCatalog);
}

TEST_F(RemoteCatalogTest, ErrorPagesAreNoCatalogs) {
    PublishVersion(1201, {{"a", {"A"}}});
    Start();
    const Text hash = Files::ReadText(OnDevice("aa/catalog.hash"));
    for (const int status : {404, 500, 503}) {
        Web.On("/AppResource/", {.Status = status, .Body = "<html>not now</html>"});
        EXPECT_TRUE(IsCurrent()) << "the player would be told to update";
        Reload();
        EXPECT_FALSE(Layer().IsLoadedRemoteCatalog);
    }
    // Status 200 proves nothing, as a login page may have it too. The content has to be rejected
    // before the saved hash is replaced, or a wrong hash would stand beside the old catalog.
    Web.On("/AppResource/", {.Status = 200, .Body = "<html>log in here</html>"});
    Reload();
    EXPECT_FALSE(Layer().IsLoadedRemoteCatalog);
    EXPECT_FALSE(Layer().IsBusy());
    EXPECT_EQ(Files::ReadText(OnDevice("aa/catalog.hash")), hash);
    EXPECT_TRUE(Layer().GetCatalogByAddress("A"));
}

// The bundles of a new version may be published before its hash.
TEST_F(RemoteCatalogTest, ALostHashHidesNoLaterVersion) {
    PublishVersion(1201, {{"a", {"A"}}});
    // Just the hash of 1201 is lost, so A can still be read. The layer must nevertheless notice
    // 1202 afterwards.
    Web.On("/001201/catalog.hash", {.Status = 503});
    Start();
    EXPECT_EQ(Read("A"), "A");
    PublishVersion(1202, {{"a", {"A"}}, {"b", {"B"}}});
    EXPECT_FALSE(IsCurrent());
    Reload();
    EXPECT_EQ(Read("B"), "B");
    EXPECT_TRUE(IsCurrent());
}

TEST_F(RemoteCatalogTest, SilenceHoldsUpNobodyForLong) {
    PublishVersion(1201, {{"a", {"A"}}});
    Start();
    Web.On("/AppResource/", {.Seconds = ScriptedAnswer::Never});
    // Real time is measured because the comparison has to give up by itself. A server that stays
    // silent then counts as unchanged.
    const double begin = Time::RealSeconds();
    EXPECT_TRUE(IsCurrent());
    EXPECT_LT(Time::RealSeconds() - begin, 10);
}

TEST_F(RemoteCatalogTest, ASlowServerIsHeardAfterASilence) {
    PublishVersion(1201, {{"a", {"A"}}});
    Start();
    PublishVersion(1202, {{"a", {"A"}}, {"b", {"B"}}});
    // In the first round, a reload meets silence and the next one gets 1202. The second round does
    // the same with the comparison, which finds 1203 but loads nothing, so the version stays 1202.
    // A silence must not spoil the next attempt, whose answer is merely slow.
    for (const bool isTrying : {true, false}) {
        Pause = ScriptedAnswer::Never;
        isTrying ? Reload() : void(IsCurrent());
        Pause = 3;
        if (isTrying) Reload();
        else EXPECT_FALSE(IsCurrent());
        EXPECT_EQ(Layer().ServerResourceVersion, 1202) << "the player tries again";
        PublishVersion(1203, {{"a", {"A"}}});
    }
}

TEST_F(RemoteCatalogTest, CannotReachFilesOutsideItsFolder) {
    PublishVersion(1201, {{"a", {"A"}}});
    Start();
    Files::Write(OnDevice("save_2_0.bundle"), "precious");
    Types::AddressCatalog hostile;
    // The name of the bundle leads three folders up, towards the file written above. Its name and
    // the hash "0" are both parts of save_2_0.bundle.
    hostile.Manifest = {{"../../../save", New<Types::AddressManifest>()}};
    hostile.Manifest["../../../save"]->Hash = "0";
    hostile.Manifest["../../../save"]->CM = CipherMode::None;
    hostile.AddressMap = {{"A", "../../../save"}};
    hostile.LabelMap = {{"dl_other", {"../../../save"}}};
    Web.On("/AppResource/", {.Body = std::string(ByteView(MessagePack::Write(hostile)).View())});
    Reload();
    EXPECT_FALSE(Layer().IsLoadedRemoteCatalog);
    // The refused catalog must not come into play later either, so a download and a deletion are
    // tried after it.
    Download();
    Layer().DeleteRemoteAssetInDevice("A");
    EXPECT_EQ(Files::ReadText(OnDevice("save_2_0.bundle")), "precious");
}

TEST_F(RemoteCatalogTest, IsNotAskedForWhenTheApplicationHasEverything) {
    PublishVersion(1201, {{"a", {"A"}}});
    PublishInPackage({{"builtin", {"BLTIN_Note"}, {}}}, true);
    Start();
    // Requests of the start would otherwise be counted as those of the reload.
    Requests();
    Reload();
    EXPECT_TRUE(IsCurrent());
    EXPECT_EQ(Requests(), List<Text>::Empty());
    EXPECT_FALSE(Layer().HasExternalCatalog());
}

TEST_F(RemoteCatalogTest, ASavedOneThatIsMissingOrDamagedIsFetchedAgain) {
    PublishVersion(1201, {{"a", {"A"}}});
    Start();
    const auto spoil = [](const char* file) { Files::Write(OnDevice(file), "spoilt"); };
    const auto remove = [](const char* file) { Files::Delete(OnDevice(file)); };
    // This makes four rounds: each of the two files is overwritten once and deleted once. The next
    // start has to notice the damage and end with a catalog that finds A and equals the one on the
    // server.
    for (const char* file : {"aa/catalog.bytes", "aa/catalog.hash"})
        for (const std::function<void(const char*)>& harm : {std::function(spoil), std::function(remove)}) {
            harm(file);
            Start();
            EXPECT_EQ(Read("A"), "A") << file;
            EXPECT_TRUE(IsCurrent()) << file;
        }
    // Without a server there is no external catalog, but everything else must work.
    spoil("aa/catalog.bytes");
    Web.On("/AppResource/", {.Dropped = true});
    Start();
    EXPECT_FALSE(Layer().HasExternalCatalog());
    EXPECT_EQ(Read("BLTIN_Note"), "BLTIN_Note");
}

TEST_F(RemoteCatalogTest, OneThatIsCancelledLeavesTheLayerIdle) {
    PublishVersion(1201, {{"a", {"A"}}});
    Start();
    CancelSource source;
    StartTask(source.Token(), Layer().LoadRemoteCatalog());
    EXPECT_TRUE(Layer().IsBusy());
    source.Cancel();
    // The cancelled task gets two frames to end.
    Frames(2);
    EXPECT_FALSE(Layer().IsBusy());
}

} // namespace

/*
 * Drives the asset layer through loads, releases and failures and checks what it hands out, keeps
 * open and requests. A test publishes its bundles before it starts the application, since the
 * start takes in the catalogs. The identity of a loaded note then tells whether its bundle stayed
 * open, and the list of requested files tells whether the device's copy was used. Reading that
 * list empties it, so some tests call Requests merely to drop what came before.
 */
#include "assets/AssetHooks.h"
#include "assets/AssetTest.h"
#include "assets/CatalogBuilder.h"
#include "core/types/WebRequestException.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Packer.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"

namespace {

struct AssetLoadTest : AssetTest {
    // Returns whether the bundle has stayed open, in which case loading returns the same object. Releases this load
    // again.
    bool IsOpen(const Shared<Note>& note) {
        // If the bundle was closed, this load opens it anew and gives another object. The release
        // below takes the load back, so asking changes no count.
        const bool isSame = Load(note->Name()) == note;
        Layer().Release(note->Name());
        return isSame;
    }
    // Flips one bit in the middle and keeps the length, so a check of the size cannot notice the
    // damage. The file must not be empty.
    static void Damage(const Text& file) {
        Bytes content = Files::Read(file);
        content[content.Count() / 2] ^= 1;
        Files::Write(file, content);
    }
};

TEST_F(AssetLoadTest, EveryCipherAndEveryPlaceGivesTheSameAssets) {
    PublishVersion(1201,
                   {{"strong", {"A"}, {}, CipherMode::Strong},
                    {"folder/fast", {"B"}, {}, CipherMode::Fast},
                    {"none", {"C"}, {}, CipherMode::None},
                    {"builtin", {"BLTIN_Note"}}},
                   " new");
    Start();
    EXPECT_EQ(Read("A"), "A new");
    EXPECT_EQ(Read("B"), "B new");
    EXPECT_EQ(Read("C"), "C new");
    EXPECT_EQ(Read("BLTIN_Note"), "BLTIN_Note") << "the package comes first";
    EXPECT_FALSE(Load("A")->Name().IsEmpty());
    Requests();
    Start();
    EXPECT_EQ(Read("A") + Read("B") + Read("C"), "A newB newC new");
    EXPECT_EQ(Requests(), (List<Text>{"catalog.hash"})) << "their files are on the device";
    EXPECT_TRUE(Layer().HasVerifyDamagedResource);
}

TEST_F(AssetLoadTest, BundlesStayOpenAsLongAsSomebodyNeedsThem) {
    // Note A refers to B and C, which both refer to D.
    PublishVersion(1, {{"a", {"A B C"}}, {"b", {"B D"}}, {"c", {"C D"}}, {"d", {"D"}}});
    Start();
    const Shared<Note> a = Load("A");
    ASSERT_TRUE(a->Links[0] && a->Links[1]);
    const Shared<Note> d = a->Links[0]->Links[0];
    EXPECT_EQ(a->Links[1]->Links[0], d);
    // The list still holds the requests of the start, so they count beside the four bundles. D's
    // bundle is fetched once although both B and C need it.
    EXPECT_EQ(Requests().Count(), 4 + 4);

    EXPECT_EQ(Load("A"), a);
    EXPECT_EQ(Load("D"), d);
    // A has been loaded twice by now and D once by itself, so A's bundle must outlive the first
    // release, and D's must outlive the second.
    Layer().Release("A");
    EXPECT_TRUE(IsOpen(a));
    Layer().Release("A");
    EXPECT_FALSE(IsOpen(a)) << "the last one went";
    EXPECT_TRUE(IsOpen(d)) << "it was loaded by itself too";
    Layer().Release("D");
    EXPECT_FALSE(IsOpen(d));
    // These releases have no load to match. If they pushed a count to -1, the next load would only
    // bring it back to 0 and the bundle would not stay open.
    Layer().Release("D");
    Layer().Release("unknown");
    const Shared<Note> again = Load("D");
    EXPECT_TRUE(IsOpen(again)) << "more releases than loads do no harm";
    EXPECT_FALSE(again->IsDestroyed());

    // From here on, closing D's bundle destroys its objects even while somebody holds them. A has
    // no such setting, so the old note A survives.
    Layer().SetUnloadAllLoadedObjects("D");
    Layer().ReleaseAll();
    EXPECT_TRUE(again->IsDestroyed());
    EXPECT_FALSE(a->IsDestroyed());
    EXPECT_FALSE(IsOpen(again));
}

TEST_F(AssetLoadTest, AtlasesStayAsLongAsTheirBundle) {
    Packer packer;
    packer.AddEmpty("icons", "Icons", "SpriteAtlas");
    packer.AddEmpty("icons", "More", "SpriteAtlas");
    CatalogBuilder catalog(Package + "/assets/aa/Google");
    catalog.Add(packer.Pack()[0], CipherMode::None);
    catalog.Write();
    Start();
    // Only a weak pointer is kept, so the test itself does not hold the atlas. Its survival
    // through UnloadUnused shows that the layer does.
    const std::weak_ptr<void> icons = Complete(Layer().LoadAssetAsync<SpriteAtlas>("Icons")).Pointer();
    Bundle::UnloadUnused();
    Frames(2);
    EXPECT_FALSE(icons.expired());
    Layer().Release("Icons");
    EXPECT_TRUE(icons.expired());
}

TEST_F(AssetLoadTest, BundlesMayNeedEachOther) {
    // B in bundle b refers to C in c, which refers back to D in b, so b and c need each other.
    // Following them must come to an end both in loading and in releasing.
    PublishVersion(1, {{"a", {"A B"}}, {"b", {"B C", "D"}}, {"c", {"C D"}}});
    Start();
    const Shared<Note> a = Load("A");
    EXPECT_EQ(a->Links[0]->Links[0]->Links[0]->Content, "D");
    Layer().Release("A");
    EXPECT_FALSE(IsOpen(a));
}

TEST_F(AssetLoadTest, LoadsAtTheSameTimeShareOneFetch) {
    PublishVersion(1, {{"a", {"A", "B"}}});
    Start();
    Requests();
    const Task<Shared<Note>> tasks[] = {StartProcessTask(Layer().LoadAssetAsync<Note>("A")),
                                        StartProcessTask(Layer().LoadAssetAsync<Note>("A")),
                                        StartProcessTask(Layer().LoadAssetAsync<Note>("B"))};
    CancelSource source;
    // This fourth load is cancelled while the other three wait for the same file; the shared fetch
    // must go on for them.
    StartTask(source.Token(), Layer().LoadAssetAsync<Note>("B"));
    source.Cancel();
    RunUntil([&] { return tasks[0].Result() && tasks[1].Result() && tasks[2].Result(); });
    EXPECT_EQ(*tasks[0].Result(), *tasks[1].Result());
    EXPECT_EQ((*tasks[2].Result())->Content, "B");
    EXPECT_EQ(Requests(), (List<Text>{"a"}));
}

TEST_F(AssetLoadTest, TellsWhatIsMissing) {
    PublishVersion(1, {{"a", {"A"}}});
    Start();
    EXPECT_EQ(Read("Nothing").View().substr(0, 36), "[AAP] Nothing is not found object. (");
    struct Other : Asset {};
    EXPECT_FALSE(Complete(Layer().LoadAssetAsync<Other>("A"))) << "of another class";
}

TEST_F(AssetLoadTest, AFailedFetchReachesEverybodyAndIsTriedAgain) {
    PublishVersion(1, {{"a", {"A", "B"}}, {"c", {"C D"}}, {"d", {"D"}}});
    Start();
    Web.On(".bundle", {.Status = 503, .Body = "busy"});
    int networkErrors = 0;
    const auto load = [](Text address, int& errors) -> Task<> {
        try {
            co_await Layer().LoadAssetAsync<Note>(address);
        } catch (const Types::WebRequestException& error) {
            errors += error.ResponseCode() == 503;
        }
    };
    const Task<> a = StartProcessTask(load("A", networkErrors)), b = StartProcessTask(load("B", networkErrors));
    RunUntil([&] { return !a.IsRunning() && !b.IsRunning(); });
    EXPECT_EQ(networkErrors, 2);
    EXPECT_THROW(Load("C"), Types::WebRequestException);

    Web.On("/d_", {.Dropped = true});
    // The 503 set above covers c as well, so c gets an answer of its own that serves the published
    // file. Only d stays out of reach.
    Web.On("/c_", [this](const WebCall& call) {
        return ScriptedAnswer{
            .Body = std::string(
                ByteView(Files::Read(Server + Text(call.Address.View().substr(call.Address.Str().find("/Google/")))))
                    .View())};
    });
    const Log::Capture log;
    EXPECT_EQ(Load("C")->Links[0], nullptr) << "it does without the bundle that it needs";
    EXPECT_EQ(log.Count(Log::Level::Warning, "The bundle c does without d: "), 1);
    Layer().ReleaseAll();
}

TEST_F(AssetLoadTest, ADamagedFileIsDeletedAndFetchedAgain) {
    PublishVersion(1, {{"a", {"A"}}});
    Start();
    EXPECT_EQ(Read("A") + Read("BLTIN_Note"), "ABLTIN_Note");
    const Text remote = FileOf("aa/Google/Remote", "a"), local = FileOf("aa/Google/Local", "builtin");

    Damage(remote);
    Damage(local);
    Start();
    EXPECT_EQ(Read("BLTIN_Note"), "BLTIN_Note") << "copied out of the package again at once";
    EXPECT_TRUE(Read("A").Contains("cannot be loaded"));
    EXPECT_EQ(Read("A"), "A") << "the next load fetches it";

    Start();
    // Unlike the flipped bit, a wrong length is found before the file is used, so the same load
    // fetches it again instead of failing once.
    Files::Write(remote, "short");
    EXPECT_EQ(Read("A"), "A") << "a wrong size is seen beforehand";
    Start();
    Layer().DeleteRemoteAssetInDevice("A");
    EXPECT_FALSE(Files::Exists(remote));
    EXPECT_EQ(Read("A"), "A");
}

TEST_F(AssetLoadTest, AReleaseWhileLoadingEndsTheLoad) {
    PublishVersion(1, {{"a", {"A"}}});
    Start();
    // Each pass lets the load run one frame longer, from 0 to 11, so the release meets it at
    // different stages. Deleting the files gives every pass something to fetch.
    for (int frames = 0; frames < 12; ++frames) {
        Files::DeleteTree(OnDevice("aa/Google/Remote"));
        const auto load = [](bool& isOver) -> Task<> {
            try {
                co_await Layer().LoadAssetAsync<Note>("A");
            } catch (const Error&) {
            }
            isOver = true;
        };
        bool isOver = false;
        StartProcessTask(load(isOver));
        Frames(frames);
        Layer().Release("A");
        RunUntil([&] { return isOver; });
        EXPECT_EQ(Read("A"), "A") << frames;
        Layer().ReleaseAll();
    }
}

TEST_F(AssetLoadTest, LeadsOutOfARoadThatABrokenBundleBlocks) {
    PublishVersion(1, {{"a", {"A"}}});
    Start();
    Web.On("/a_", {.Body = "no bundle"});
    int popups = 0;
    int64_t trace = 0, sent = 0;
    bool shown = false, isLoadingStage = false;
    int32_t guidance = 0;
    // Set after Start, because Connect would put the fixture's own answer in its place. The
    // guidance is read at each call, so the test can switch it later.
    AssetHooks::SettingManifest = [&] {
        return Nullable<AssetHooks::ServerSettings>(AssetHooks::ServerSettings{1, guidance});
    };
    AssetHooks::Watch = [&] { return AssetHooks::LoadWatch{trace, sent, shown, isLoadingStage}; };
    AssetHooks::OpenPopupAllDataDelete = [&](AssetHooks::LoadTimeoutType type) {
        // Counting 1 for one kind of popup and 10 for any other lets a single number tell which
        // came and how often.
        popups += type == AssetHooks::LoadTimeoutType::TitleToIsland ? 1 : 10;
    };
    const auto fail = [&] {
        Read("A");
        return std::exchange(popups, 0);
    };
    trace = 1;
    EXPECT_EQ(fail(), 0) << "the server does not want it";
    guidance = 1;
    EXPECT_EQ(fail(), 1);
    EXPECT_EQ(fail(), 0) << "once";
    trace = 0;
    EXPECT_EQ(fail(), 0) << "no such road";
    isLoadingStage = true;
    EXPECT_EQ(fail(), 10);
    EXPECT_EQ(fail(), 0);
}

} // namespace

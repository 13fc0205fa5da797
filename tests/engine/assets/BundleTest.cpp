/*
 * Packs small files into bundles, opens these from memory and checks what loading gives. Add()
 * writes a file and registers it with the packer, Pack() makes the bundles, Open() starts opening
 * one, and Load() asks for an asset. Opening and loading finish in later frames, so tests let
 * frames pass before they look. Two asset types of the test's own, one read line by line and one
 * described by its fields, supply references within a bundle, across bundles and in circles.
 */
#include "engine/assets/Bundle.h"

#include "engine/assets/AssetReader.h"
#include "engine/assets/CurveAsset.h"
#include "engine/assets/DataAsset.h"
#include "engine/assets/Packer.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/FileStream.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/files/MemoryStream.h"
#include "engine/testing/GameTest.h"

#include <atomic>
#include <thread>

namespace engine {
namespace {

// An asset that refers to others. Its file contains one address per line.
struct Cat : Asset {
    // Friends hold each other strongly, so a circle stays alive until a test clears one of the
    // lists.
    List<Shared<Cat>> Friends;
};

// Reading has three steps: Decode() takes in the file, Begin() hands out the cat while it is still
// empty, and Finish() fills in its friends. Two cats that name each other can be linked because
// both exist before either is finished.
struct CatReader : AssetReader {
    // Static, since it needs just the bytes and no reader. An empty file gives no addresses.
    static List<Text> References(ByteView content) {
        std::istringstream lines{std::string(content.View())};
        List<Text> addresses;
        for (std::string line; std::getline(lines, line);) addresses.Add(line);
        return addresses;
    }
    void Decode(Bytes content) override {
        Known = References(content);
        if (Known.Contains("sick")) ThrowError(ErrorKind::Format, "a sick cat");
    }
    Shared<Asset> Begin() override { return Made; }
    Shared<Asset> Finish(const AssetLinks& links) override {
        // A cat that cannot be had leaves an empty entry, so the friends keep the order of the
        // lines.
        for (const Text& address : Known) Made->Friends.Add(links.Get<Cat>(address));
        return Made;
    }

    List<Text> Known;
    Shared<Cat> Made = New<Cat>();
};
const AssetFormat<CatReader> s_Cats("Cat", ".cat");

struct House : Asset {
    int32_t Rooms = 1;
    List<Shared<Cat>> Cats;
    Shared<CurveAsset> Roof;
    DESCRIBED(House);
};
// The field names are also the keys in the JSON file.
DESCRIBE(House, FIELD(Rooms), FIELD(Cats), FIELD(Roof));
DATA_ASSET(House);

struct BundleTest : GameTest {
    // The address serves as the name of the file too, so its ending decides which reader is used.
    void Add(const char* bundle, const char* address, const std::string& content) {
        const Text file = Folder + "/" + address;
        Files::Write(file, content);
        Pack.Add(bundle, address, file);
    }
    static Shared<Bundle> Open(const PackedBundle& packed) {
        return Bundle::Open(New<MemoryStream>(packed.Content), packed.Crc);
    }
    // Also checks the promise behind a load: no answer inside the call, then exactly one, empty or
    // not, within four frames.
    template <class T>
    Shared<T> Load(const Shared<Bundle>& bundle, const char* address) {
        Shared<T> loaded;
        int answers = 0;
        bundle->Load<T>(address).Subscribe(&Owner, [&](Shared<T> asset) {
            loaded = asset;
            ++answers;
        });
        EXPECT_EQ(answers, 0) << "answered inside the call";
        Frames(4);
        EXPECT_EQ(answers, 1);
        return loaded;
    }

    Object Owner;
    Packer Pack;
    Text Folder = Folders::Temporary();
};

TEST_F(BundleTest, OpensOnlyWithTheRightChecksumAndWithoutErrors) {
    Add("notes", "a.txt", "hello");
    PackedBundle packed = Pack.Pack()[0];
    const Shared<Bundle> good = Open(packed);
    EXPECT_TRUE(good->IsOpening());
    // A checksum that is off by one must be refused just like an empty stream. Both end neither
    // open nor opening.
    const Shared<Bundle> wrong = Bundle::Open(New<MemoryStream>(packed.Content), packed.Crc + 1);
    const Shared<Bundle> empty = Bundle::Open(New<MemoryStream>(), 0);
    Frames(2);
    EXPECT_TRUE(good->IsOpen());
    EXPECT_TRUE(good->Contains("a.txt"));
    EXPECT_FALSE(wrong->IsOpen() || wrong->IsOpening());
    EXPECT_FALSE(empty->IsOpen() || empty->IsOpening());
    EXPECT_EQ(packed.Hash.Size(), 32u);
    // Packing the same content again gives the same hash.
    EXPECT_EQ(Pack.Pack()[0].Hash, packed.Hash);
}

TEST_F(BundleTest, GivesTheSameObjectAndNoneForWhatDoesNotFit) {
    Add("mixed", "a.txt", "hello");
    Add("mixed", "bad.cat", "sick");
    Pack.AddEmpty("mixed", "made up", "Cat");
    // The line in bad.cat counts as a reference, so an asset of that address must exist or packing
    // would fail.
    Pack.AddEmpty("mixed", "sick", "Cat");
    const Shared<Bundle> bundle = Open(Pack.Pack()[0]);
    Frames(2);
    const Shared<TextAsset> text = Load<TextAsset>(bundle, "a.txt");
    EXPECT_EQ(text->GetText(), "hello");
    EXPECT_EQ(text->Name(), "a.txt");
    // Asking by the base type finds the same object; asking by an unrelated type below finds none.
    EXPECT_EQ(Load<Asset>(bundle, "a.txt"), text);
    EXPECT_FALSE(Load<Cat>(bundle, "a.txt"));
    EXPECT_FALSE(Load<Cat>(bundle, "missing"));
    EXPECT_TRUE(Load<Cat>(bundle, "made up"));
    ExpectError("a sick cat");
    EXPECT_FALSE(Load<Cat>(bundle, "bad.cat"));
}

TEST_F(BundleTest, ResolvesReferencesInCirclesAndIntoOtherOpenBundles) {
    Add("home", "a.cat", "b.cat\nstray.cat");
    Add("home", "b.cat", "a.cat");
    Add("street", "stray.cat", "");
    const List<PackedBundle> packed = Pack.Pack();
    // The home bundle refers to stray.cat, which lies in the other bundle.
    EXPECT_EQ(packed[0].Dependencies, (List<Text>{"street"}));
    const Shared<Bundle> street = Open(packed[1]), home = Open(packed[0]);
    Frames(2);
    // Loads both at the same time: the second one waits for the first.
    Shared<Cat> b;
    home->Load<Cat>("b.cat").Subscribe(&Owner, [&](Shared<Cat> cat) { b = cat; });
    const Shared<Cat> a = Load<Cat>(home, "a.cat");
    ASSERT_EQ(a->Friends.Count(), 2);
    EXPECT_EQ(a->Friends[0], b);
    EXPECT_EQ(b->Friends[0], a);
    EXPECT_EQ(a->Friends[1], Load<Cat>(street, "stray.cat"));
    // Breaks the circle between a and b, which would otherwise keep both alive.
    a->Friends.Clear();

    street->Close();
    // With true, closing destroys the loaded assets as well, even those still held.
    home->Close(true);
    EXPECT_TRUE(a->IsDestroyed());
    const Shared<Bundle> alone = Open(packed[0]);
    Frames(2);
    EXPECT_FALSE(Load<Cat>(alone, "a.cat")->Friends[1]) << "its bundle is closed";
    Load<Cat>(alone, "a.cat")->Friends.Clear();
}

// Each cat names the next, 5000 deep. Loading has to give up following at some depth, say so once
// and still deliver the first cats.
TEST_F(BundleTest, SurvivesAnEndlessChainOfReferences) {
    constexpr int Count = 5000;
    const auto name = [](int i) { return std::to_string(i) + ".cat"; };
    for (int i = 0; i < Count; ++i) Add("chain", name(i).c_str(), i + 1 < Count ? name(i + 1) : "");
    const Shared<Bundle> chain = Open(Pack.Pack()[0]);
    Frames(2);
    const Log::Capture log;
    const Shared<Cat> first = Load<Cat>(chain, "0.cat");
    ASSERT_TRUE(first);
    EXPECT_TRUE(first->Friends[0]->Friends[0]);
    EXPECT_EQ(log.Count(Log::Level::Warning, "does without"), 1);
}

TEST_F(BundleTest, ReadsDescribedAssetsWithTheAssetsTheyName) {
    // The type stands in the file name before .json. The null must keep its place in the list, and
    // naming tom.cat twice must give the same object twice.
    Add("home", "home.House.json", R"({"Rooms":3,"Cats":["tom.cat",null,"tom.cat"],"Roof":"roof.curve"})");
    Add("cats", "tom.cat", "");
    Add("home", "roof.curve", R"({"Value":{"keys":[{"time":0,"value":5}]}})");
    Pack.AddEmpty("home", "straight", "Curve");
    Pack.AddEmpty("home", "tent", "House");
    const List<PackedBundle> packed = Pack.Pack();
    EXPECT_EQ(packed[0].Dependencies, (List<Text>{"cats"}));
    const Shared<Bundle> home = Open(packed[0]), cats = Open(packed[1]);
    Frames(2);
    const Shared<House> house = Load<House>(home, "home.House.json");
    EXPECT_EQ(house->Rooms, 3);
    EXPECT_EQ(house->Cats, (List<Shared<Cat>>{Load<Cat>(cats, "tom.cat"), nullptr, Load<Cat>(cats, "tom.cat")}));
    EXPECT_EQ(house->Roof->Value.Evaluate(1), 5);
    // A curve made without a file is a straight line, so 0.25 gives 0.25.
    EXPECT_EQ(Load<CurveAsset>(home, "straight")->Value.Evaluate(0.25f), 0.25f);
    // A house without a file keeps the defaults of its fields.
    EXPECT_EQ(Load<House>(home, "tent")->Rooms, 1);
}

// The large text makes reading take a while, and the different pauses let Close() strike at
// different moments of it.
TEST_F(BundleTest, AnswersWithNoneWhenClosedWhileLoading) {
    Add("notes", "a.txt", std::string(5'000'000, 'x'));
    const PackedBundle packed = Pack.Pack()[0];
    for (const int microseconds : {0, 100, 1000, 10'000}) {
        const Shared<MemoryStream> stream = New<MemoryStream>(packed.Content);
        const Shared<Bundle> bundle = Bundle::Open(stream, packed.Crc);
        // In the two longer cases the bundle gets time to open first; in the others the load is
        // asked for right after opening began.
        if (microseconds > 100) Frames(2);
        int answers = 0;
        // An asset would add 100, an empty answer adds 1. The sum of 1 thus means one answer, and
        // an empty one.
        bundle->Load<Asset>("a.txt").Subscribe(&Owner, [&](Shared<Asset> asset) { answers += asset ? 100 : 1; });
        std::this_thread::sleep_for(std::chrono::microseconds(microseconds));
        bundle->Close();
        stream->SetLength(0); // would disturb a thread that still reads
        Frames(2);
        EXPECT_EQ(answers, 1);
        EXPECT_FALSE(bundle->IsOpen());
    }
}

TEST_F(BundleTest, UnloadsWhatNobodyHolds) {
    Add("notes", "a.txt", "a");
    Add("notes", "b.txt", "b");
    const Shared<Bundle> bundle = Open(Pack.Pack()[0]);
    Frames(2);
    const Shared<Asset> held = Load<Asset>(bundle, "a.txt");
    // Keeps no hold on the asset. It is still alive in the next line because the bundle holds it
    // until unused assets are unloaded.
    const std::weak_ptr<void> dropped = Load<Asset>(bundle, "b.txt").Pointer();
    EXPECT_FALSE(dropped.expired());
    bool done = false;
    Bundle::UnloadUnused().Subscribe(&Owner, [&] { done = true; });
    Frames(2);
    EXPECT_TRUE(done);
    EXPECT_TRUE(dropped.expired());
    EXPECT_EQ(Load<Asset>(bundle, "a.txt"), held);
    // What was unloaded can be loaded again.
    EXPECT_TRUE(Load<Asset>(bundle, "b.txt"));
}

TEST_F(BundleTest, KeepsWhatIsAboutToBeUsed) {
    Add("home", "a.cat", "b.cat");
    Add("home", "b.cat", "");
    const Shared<Bundle> home = Open(Pack.Pack()[0]);
    Frames(2);
    ASSERT_TRUE(Load<Cat>(home, "b.cat"));
    // Nobody holds b.cat now, but the load that follows at once must still get it.
    Bundle::UnloadUnused(); // called while the next scene loads
    EXPECT_TRUE(Load<Cat>(home, "b.cat"));
    Bundle::UnloadUnused();
    EXPECT_TRUE(Load<Cat>(home, "a.cat")->Friends[0]);
}

TEST_F(BundleTest, PacksWhatAListNames) {
    Files::Write(Folder + "/face.txt", "meow");
    // A line holds bundle, address and file, separated by semicolons. A colon and a type in place
    // of the file make an empty asset. Blank lines and those with # are skipped.
    Files::Write(Folder + "/list", "# the cats\n\ncats;Cat/Face;face.txt\ncats;Cat/Tom;:Cat\n");
    Pack.AddList(Folder + "/list");
    const List<PackedBundle> packed = Pack.Pack();
    ASSERT_EQ(packed.Count(), 1);
    EXPECT_EQ(packed[0].Addresses, (Dict<Text, Text>{{"Cat/Face", "Text"}, {"Cat/Tom", "Cat"}}));
    // The third part is missing.
    Files::Write(Folder + "/list", "cats;Cat/Face");
    EXPECT_THROW(Pack.AddList(Folder + "/list"), Error);
}

TEST_F(BundleTest, PackingNamesWhatIsWrong) {
    // Adding accepts a reference to an asset that is not there, since it may still follow. Pack()
    // at the end is what complains.
    Add("home", "a.cat", "lost.cat");
    EXPECT_THROW(Pack.Add("street", "a.cat", "x.cat"), Error);
    EXPECT_THROW(Pack.Add("street", "x", "x.unknown"), Error);
    EXPECT_THROW(Pack.AddEmpty("street", "x", "Unknown"), Error);
    EXPECT_THROW(Pack.Pack(), Error);
}

} // namespace
} // namespace engine

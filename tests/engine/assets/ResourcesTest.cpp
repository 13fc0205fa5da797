#include "engine/assets/Resources.h"

#include "engine/assets/AssetReader.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/files/TestFolders.h"
#include "engine/frame/MainQueue.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct Circle : Asset {
    Shared<Circle> Next;
};

// The file holds the path of the next one.
struct CircleReader : AssetReader {
    static List<Text> References(ByteView content) { return {Text(content.View())}; }

    void Decode(Bytes content) override { Path = ByteView(content).View(); }
    Shared<Asset> Begin() override { return Made; }
    Shared<Asset> Finish(const AssetLinks& links) override {
        if (Path == "bad") ThrowError(ErrorKind::Format, "a bad circle");
        Made->Next = links.Get<Circle>(Path);
        return Made;
    }

    Text Path;
    Shared<Circle> Made = New<Circle>();
};
const AssetFormat<CircleReader> s_Circles("Circle", ".circle");

struct ResourcesTest : testing::Test {
    void Add(const char* name, const char* content) {
        const Text file = Folders::Package() + "/resources/" + name;
        Files::MakeFolder(Files::FolderOf(file));
        Files::Write(file, content);
    }
    TestFolders m_Folders;
};

TEST_F(ResourcesTest, FindsTheSameObjectByPathWithoutItsEnding) {
    Add("Res/Notes.txt", "hello");
    Add("Res/Notes.unknown", "");
    const Shared<TextAsset> notes = Resources::Load<TextAsset>("Res/Notes");
    EXPECT_EQ(notes->GetText(), "hello");
    EXPECT_EQ(notes->Name(), "Notes");
    EXPECT_EQ(Resources::Load<Asset>("Res/Notes"), notes);
    EXPECT_FALSE(Resources::Load<Circle>("Res/Notes"));
    EXPECT_FALSE(Resources::Load<Asset>("Res/Missing"));
    EXPECT_FALSE(Resources::Load<Asset>("Nowhere/Missing"));

    Object owner;
    Shared<TextAsset> later;
    Resources::LoadLater<TextAsset>("Res/Notes").Subscribe(&owner, [&](Shared<TextAsset> found) { later = found; });
    EXPECT_FALSE(later);
    RunPosted();
    EXPECT_EQ(later, notes);
}

TEST_F(ResourcesTest, ResolvesReferencesThatLeadInACircle) {
    Add("A.circle", "B");
    Add("B.circle", "A");
    Add("C.circle", "bad");
    const Shared<Circle> a = Resources::Load<Circle>("A");
    EXPECT_EQ(a->Next->Next, a);
    a->Next->Next = nullptr;
    Log::Capture log;
    EXPECT_FALSE(Resources::Load<Circle>("C"));
    EXPECT_EQ(log.Count(Log::Level::Error, "a bad circle"), 1);
}

} // namespace
} // namespace engine

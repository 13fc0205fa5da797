/*
 * Checks that resources are found by path without the file's ending, that repeated loads give the
 * same object, and that a circle of references resolves. The files live in a temporary package
 * that the fixture sets up, and a small format of the test's own supplies the references.
 */
#include "engine/assets/Resources.h"

#include "engine/assets/AssetReader.h"
#include "engine/assets/TestResources.h"
#include "engine/assets/TextAsset.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct Circle : Asset {
    Shared<Circle> Next;
};

// Reads a file that contains the path of another one, so that references can form a circle.
struct CircleReader : AssetReader {
    // The whole content is one path, so a file refers to exactly one other.
    static List<Text> References(ByteView content) { return {Text(content.View())}; }

    void Decode(Bytes content) override { Path = ByteView(content).View(); }
    Shared<Asset> Begin() override { return Made; }
    Shared<Asset> Finish(const AssetLinks& links) override {
        // Fails late, after Begin() has already handed out the object; the load must still give
        // none.
        if (Path == "bad") ThrowError(ErrorKind::Format, "a bad circle");
        Made->Next = links.Get<Circle>(Path);
        return Made;
    }

    Text Path;
    Shared<Circle> Made = New<Circle>();
};
const AssetFormat<CircleReader> s_Circles("Circle", ".circle");

struct ResourcesTest : GameTest {
    TestResources Files;
    Object Owner;
};

TEST_F(ResourcesTest, FindsTheSameObjectByPathWithoutItsEnding) {
    Files.Add("Res/Notes.txt", "hello");
    // Same path with an ending that no format knows: it must not get in the way of the text.
    Files.Add("Res/Notes.unknown", "");
    const Shared<TextAsset> notes = Resources::Load<TextAsset>("Res/Notes");
    EXPECT_EQ(notes->GetText(), "hello");
    EXPECT_EQ(notes->Name(), "Notes");
    EXPECT_EQ(Resources::Load<Asset>("Res/Notes"), notes);
    EXPECT_FALSE(Resources::Load<Circle>("Res/Notes"));
    EXPECT_FALSE(Resources::Load<Asset>("Res/Missing"));
    EXPECT_FALSE(Resources::Load<Asset>("Nowhere/Missing"));

    Shared<TextAsset> later;
    Resources::LoadLater<TextAsset>("Res/Notes").Subscribe(&Owner, [&](Shared<TextAsset> found) { later = found; });
    // Even a resource that is already loaded is not delivered inside the call.
    EXPECT_FALSE(later);
    Frames();
    EXPECT_EQ(later, notes);
}

TEST_F(ResourcesTest, ResolvesReferencesThatLeadInACircle) {
    Files.Add("A.circle", "B");
    Files.Add("B.circle", "A");
    Files.Add("C.circle", "bad");
    const Shared<Circle> a = Resources::Load<Circle>("A");
    EXPECT_EQ(a->Next->Next, a);
    // Opens the circle, or the two would keep each other alive.
    a->Next->Next = nullptr;
    ExpectError("a bad circle");
    EXPECT_FALSE(Resources::Load<Circle>("C"));
}

} // namespace
} // namespace engine

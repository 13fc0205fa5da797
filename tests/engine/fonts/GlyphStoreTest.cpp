/*
 * Checks the texture in which drawn glyphs are kept, and the fonts and faces that supply them. The
 * store draws a glyph when it is first asked for and hands out its place. When the number of
 * changes rises, places handed out earlier are outdated and must be asked for again. The last
 * tests feed broken data to fonts and faces, which must answer with an error.
 */
#include "engine/fonts/GlyphStore.h"

#include "engine/assets/Resources.h"
#include "engine/assets/TestResources.h"
#include "engine/files/Files.h"
#include "engine/fonts/Font.h"
#include "engine/fonts/FontFace.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

constexpr const char* Noto = "opentype/noto/NotoSansCJK-Bold.ttc";

struct GlyphStoreTest : GameTest {
    // The texture may grow from 128 to at most 256 pixels a side.
    GlyphStoreTest() : Face(FontFace::Installed(Noto)), Store(128, 256) {}

    // Returns the position of a character's glyph in the texture, or null.
    const GlyphStore::Entry* Show(char32_t character) { return Store.Find(Face.Get(), Face->GlyphOf(character)); }
    // Returns the brightness at the centre of a glyph. Parts are fractions of the square texture,
    // which has one byte per pixel. With a side of 128, the centre (0.25, 0.5) is pixel (32, 64),
    // at index 64 * 128 + 32 = 8224.
    uint8_t Middle(const Rect& part) {
        const int side = Store.Picture()->Width();
        const Vector2 middle = part.Center() * static_cast<float>(side);
        return static_cast<const uint8_t*>(
            Store.Picture()->Content().Pixels)[static_cast<int>(middle.y) * side + static_cast<int>(middle.x)];
    }

    const Shared<FontFace> Face;
    GlyphStore Store;
};

TEST_F(GlyphStoreTest, TakesOverWhatIsStillShownWhenItIsFull) {
    const Rect before = Show(U'I')->Part;
    EXPECT_GT(Middle(before), 250);
    const uint32_t changes = Store.Changes();
    // Ideographs from here on supply a new glyph with every call, until the store has to rearrange
    // its texture.
    char32_t next = 0x5000;
    while (Store.Changes() == changes) Show(next++);
    EXPECT_EQ(Store.Picture()->Width(), 256);
    EXPECT_GT(Middle(Show(U'I')->Part), 250);

    // The texture has its maximum size now, and can't hold all characters.
    int lost = 0;
    // No frame ends during this loop, so all earlier glyphs count as still shown and none may be
    // replaced. Find returns null instead.
    for (int i = 0; i < 60; ++i) lost += Show(next++) == nullptr;
    EXPECT_GT(lost, 0);
    // Glyphs that nobody asks for during these frames lose their claim to a place, which makes
    // room again.
    for (int frame = 0; frame < 12; ++frame) {
        Frames();
        Store.EndFrame();
    }
    EXPECT_TRUE(Show(next));
    EXPECT_GT(Middle(Show(U'I')->Part), 250);
}

TEST_F(GlyphStoreTest, ForgetsTheCharactersOfAFont) {
    const Shared<FontFace> other = FontFace::Installed(Noto, 1);
    Store.Find(other.Get(), 100);
    Show(U'A');
    const uint32_t changes = Store.Changes();
    Store.Forget(Face->Id());
    EXPECT_GT(Store.Changes(), changes);
    EXPECT_TRUE(Show(U'A'));
    // An unknown id changes nothing. The exact count also shows that drawing the "A" again didn't
    // count as a change.
    Store.Forget(12345);
    EXPECT_EQ(Store.Changes(), changes + 1);
}

TEST_F(GlyphStoreTest, FontsComeFromContent) {
    TestResources resources;
    resources.Add("Korean.font", Text(R"({"Plain":{"File":")") + Noto + R"(","Index":1}})");
    resources.Add("Empty.font", "{}");
    resources.Add("Wrong.font", R"({"Plain":{"File":"none.ttf"}})");
    resources.Add("Damaged.otf", "OTTO");
    // Comparing the pointers shows that the same file and index give the same shared face, not a
    // second copy.
    EXPECT_EQ(Resources::Load<Font>("Korean")->Find(U'A', false).Face, FontFace::Installed(Noto, 1).Get());
    // A font without a face is valid and finds nothing, whereas a face that can't be opened makes
    // the whole font fail to load.
    EXPECT_FALSE(Resources::Load<Font>("Empty")->Find(U'A', false).Face);
    EXPECT_FALSE(Resources::Load<Font>("Wrong"));
    EXPECT_FALSE(Resources::Load<Font>("Damaged"));
    ExpectError("Wrong.font");
    ExpectError("Damaged.otf");
}

TEST(FontFace, RefusesWhatIsNoFont) {
    EXPECT_THROW(FontFace(Bytes::Empty(), 0, "empty"), Error);
    EXPECT_THROW(FontFace({'a', 'b', 'c'}, 0, "text"), Error);
    EXPECT_THROW(FontFace::Installed("../../etc/passwd"), Error);
    EXPECT_THROW(FontFace::Installed("none.ttf"), Error);
    // The file is a collection of several faces, and 99 is beyond its last index.
    EXPECT_THROW(FontFace::Installed(Noto, 99), Error);
}

TEST(FontFace, DrawsNothingWrongFromDamagedFiles) {
    // Half of the runs only damage the beginning of the file, which holds the tables that lead to the shapes.
    const Bytes whole = Files::Read(Text("/usr/share/fonts/") + Noto);
    uint32_t seed = 1;
    // The fixed seed makes every run repeat the same damage. The division keeps the upper 16 bits,
    // because the lower bits of such a generator repeat quickly. A result is therefore below
    // 65536, and larger offsets are put together from two numbers.
    const auto random = [&](uint32_t below) { return (seed = seed * 1664525 + 1013904223) / 65536 % below; };
    int opened = 0;
    for (int run = 0; run < 15; ++run) {
        Bytes damaged = whole;
        // For even runs this is the number of whole blocks of 65536 bytes, so that block * 65536 +
        // offset stays within the file. Odd runs change three bytes among the first 3000.
        const uint32_t range = run % 2 ? 3000 : static_cast<uint32_t>(whole.Count() - 1) / 65536;
        for (int i = 0; i < (run % 2 ? 3 : 20000); ++i)
            damaged.Data()[run % 2 ? random(range) : random(range) * 65536 + random(65536)] =
                static_cast<uint8_t>(random(256));
        // Runs 4, 9 and 14 also get a new length, between 0 and 18 million bytes.
        if (run % 5 == 4) damaged.Resize(random(19) * 1'000'000);
        try {
            const FontFace face(damaged, 0, "damaged");
            ++opened;
            for (char32_t c = 0x4E00; c < 0x4E20; ++c) face.Draw(face.GlyphOf(c));
        } catch (const Error&) {
        }
    }
    // If nearly all files were refused, the drawing above would hardly be tested.
    EXPECT_GT(opened, 2);
}

} // namespace
} // namespace engine

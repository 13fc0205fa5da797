/*
 * Checks that sprites, atlases and materials can be loaded from bundles and find the assets they
 * name. The tests write small files with Add, and Load packs them into a bundle in memory, opens
 * it and runs the game until the asset has arrived. Assets refer to each other by address, such as
 * an atlas to the texture of its page. What is named must therefore be added before the load,
 * except for the atlas of a sprite, which may be delivered later.
 */
#include "engine/assets/Bundle.h"
#include "engine/assets/Packer.h"
#include "engine/draw/Material.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Shader.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/MemoryStream.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct DrawingAssetsTest : GameTest {
    // Loads an asset from a bundle with all files that were added so far.
    template <class T>
    Shared<T> Load(const Text& address) {
        // Add puts every file under the same name "all", so the first result is the bundle with
        // all of them.
        const PackedBundle packed = Content.Pack().First();
        Opened = Bundle::Open(New<MemoryStream>(packed.Content), packed.Crc);
        RunUntil([&] { return Opened->IsOpen(); });
        Shared<T> asset;
        // The callback writes to a local variable, so the method must not return before the asset
        // has arrived.
        Opened->Load<T>(address).Subscribe(Process, [&](const Shared<T>& loaded) { asset = loaded; });
        RunUntil([&] { return asset != nullptr; });
        return asset;
    }
    void Add(const Text& address, const Text& ending, ByteView content) {
        const Text file = Files::Join(Folders::Temporary(), address + ending);
        Files::Write(file, content);
        Content.Add("all", address, file);
    }

    Packer Content;
    Shared<Bundle> Opened;
};

TEST_F(DrawingAssetsTest, AtlasesGiveSpritesThatOutliveThem) {
    Add("Page", ".png", ToPng(Texture2D(20, 10)));
    Add("Icons", ".atlas", R"({"Texture": "Page", "Sprites": [
        {"Name": "cat", "Area": [10, 0, 5, 5], "Border": [1, 1, 1, 1]}]})");
    Shared<SpriteAtlas> icons = Load<SpriteAtlas>("Icons");
    const Shared<Sprite> cat = icons->GetSprite("cat"), again = icons->GetSprite("cat");
    EXPECT_FALSE(icons->GetSprite("dog"));
    // Each call creates a sprite of its own, even for the same name.
    EXPECT_NE(cat, again);
    // The test gives up its atlas and its bundle, so the sprite itself must keep its texture
    // alive.
    icons = nullptr;
    Opened = nullptr;
    EXPECT_EQ(cat->Name(), "cat");
    EXPECT_EQ(cat->GetTexture()->Width(), 20);
    // The area is given in pixels and the part in fractions of the 20 by 10 texture: 10 / 20, 0, 5
    // / 20 and 5 / 10.
    EXPECT_EQ(cat->TexturePart(), Rect(0.5f, 0, 0.25f, 0.5f));
}

TEST_F(DrawingAssetsTest, SpritesWaitForTheirAtlas) {
    List<Text> asked;
    SpriteAtlas::Answer answer;
    Add("Late", ".sprite", R"({"Atlas": "Icons", "InAtlas": "cat"})");
    // The bundle holds no atlas yet, but the sprite must arrive nevertheless, just without a
    // texture.
    const Shared<Sprite> late = Load<Sprite>("Late");
    Frames(3);
    EXPECT_FALSE(late->GetTexture()) << "nobody can load atlases yet";
    SpriteAtlas::OnMissing().Append(Process, [&](const Text& name, const SpriteAtlas::Answer& call) {
        asked.Add(name);
        answer = call;
    });
    Frames(3);
    // The sprite was loaded before anyone listened, so its request must not get lost. It is also
    // made just once, although three frames have passed.
    EXPECT_EQ(asked, List<Text>({"Icons"}));

    Add("Page", ".png", ToPng(Texture2D(8, 8)));
    Add("Icons", ".atlas", R"({"Texture": "Page", "Sprites": [{"Name": "cat", "Area": [0, 0, 4, 4]}]})");
    // This load packs everything again and replaces the opened bundle. The sprite from the former
    // one is filled in as soon as the answer is called.
    answer(Load<SpriteAtlas>("Icons"));
    EXPECT_EQ(late->Area(), Rect(0, 0, 4, 4));
    EXPECT_TRUE(late->GetTexture());
}

TEST_F(DrawingAssetsTest, MaterialsKnowTheirShadersAndValues) {
    Add("Noise", ".png", ToPng(Texture2D(2, 2)));
    Add("Glow", ".material", R"({"Shader": "Lit", "Floats": {"_Power": 2}, "Textures": {"_MaskTex": "Noise"}})");
    const Shared<Material> glow = Load<Material>("Glow");
    EXPECT_EQ(glow->GetShader(), Shader::Find("Lit"));
    // The file names no queue, so this value has to come from its shader or from a default.
    EXPECT_EQ(glow->RenderQueue(), 2000);
    EXPECT_EQ(glow->GetFloat("_Power"), 2);
    EXPECT_EQ(glow->GetTexture("_MaskTex")->Width(), 2);
}

} // namespace
} // namespace engine

/*
 * Checks the drawing with OpenGL by comparing pixels of a hidden screen or of a render texture.
 * The tests fill the list of the fixture, and Show begins a target, clears it to the background
 * and draws the list. The list stays as it is afterwards, so it can be shown again after textures,
 * geometry or the graphics service itself have changed. The services are reset after each test,
 * since the graphics service is shared by the whole program.
 */
#include "engine/assets/Resources.h"
#include "engine/assets/TestResources.h"
#include "engine/draw/GlGpu.h"

#include "engine/draw/AlphaTexture.h"
#include "engine/draw/Geometry.h"
#include "engine/draw/GlTexture.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Material.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Files.h"
#include "engine/files/TestFolders.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

constexpr Color32 Red{255, 0, 0, 255}, Green{0, 255, 0, 255}, Blue{0, 0, 255, 255}, Clear{};

// Draws on a screen of 64 by 64 pixels, one unit each.
struct GlGpuTest : testing::Test {
    GlGpuTest() { Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(64, 64)); }
    ~GlGpuTest() { ResetServices(); }

    // Without a texture it draws on the screen, which At reads. The content of a render texture is
    // read with its own ReadPixels.
    void Show(const RenderTexture* into = nullptr) {
        Gpu::Get().Begin(into);
        Gpu::Get().Clear(&Background);
        Gpu::Get().Draw(List);
    }
    Color32 At(int x, int y) { return Texture2D::OfScreen(x, y, 1, 1)->Pixels()[0]; }

    DrawList List{{{{2 / 64.0f, 0, 0, -1}, {0, 2 / 64.0f, 0, -1}, {0, 0, 1, 0}, {0, 0, 0, 1}}}, 64, 64};
    Color Background = Color::Black;
};

TEST_F(GlGpuTest, DrawsPicturesTheRightWayUp) {
    const Shared<Texture2D> texture = New<Texture2D>(2, 2);
    texture->SetSmooth(false);
    // The rows begin at the bottom: red and green are the lower pixels, blue and the clear one the
    // upper ones. Each covers 16 by 16 pixels of the screen, and without smoothing they keep their
    // exact colors.
    texture->SetPixels({Red, Green, Blue, Clear});
    List.AddRect({texture.Get()}, {16, 16, 32, 32}, {0, 0, 1, 1});
    Show();
    EXPECT_EQ(At(20, 20), Red);
    EXPECT_EQ(At(44, 20), Green);
    EXPECT_EQ(At(20, 44), Blue);
    EXPECT_EQ(At(44, 44), (Color32{0, 0, 0, 255}));
    EXPECT_EQ(At(5, 5), (Color32{0, 0, 0, 255}));
}

TEST_F(GlGpuTest, AnotherOneMayTakeItsPlace) {
    List.AddRect({}, {0, 0, 64, 64}, {}, Color::Red);
    Show();
    // Whatever the first one had stored on the graphics card is of no use to its successor, which
    // must draw the same list from what is kept in memory.
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(64, 64));
    Show();
    EXPECT_EQ(At(20, 20), Red);
}

// Textures from files stay compressed until they are drawn, and are removed from the graphics card if they aren't drawn
// for a long time.
TEST_F(GlGpuTest, PicturesOfFilesComeWheneverTheyAreDrawn) {
    const Shared<Texture2D> source = New<Texture2D>(16, 8);
    // The namespace is needed because the member List of the fixture hides the template of that
    // name.
    auto halves = engine::List<Color32>::Empty();
    for (int i = 0; i < 16 * 8; ++i) halves.Add(i % 16 < 8 ? Red : Color32{0, 0, 200, 128});
    source->SetPixels(halves);
    const TestFolders folders;
    TestResources files;
    files.Add("Flag.png", ToPng(*source));
    const Shared<Texture> picture = Resources::Load<Texture>("Flag");
    ASSERT_TRUE(picture);
    List.AddRect({picture.Get()}, {0, 0, 64, 64}, {0, 0, 1, 1});
    for (int time = 0; time < 3; ++time) {
        Show();
        EXPECT_EQ(At(10, 32), Red);
        // The opacity of 128 over black leaves 200 * 128 / 255, which is about 100.
        EXPECT_NEAR(At(50, 32).b, 100, 1);
        // Reading must give back the original colors, including those of the half clear pixels,
        // however the texture is stored for drawing.
        EXPECT_EQ(picture->ReadPixels(), halves);
        // The second round draws after the textures were dropped, the third one with a new
        // graphics service. Both have to bring the picture back.
        if (time == 0) GlTexture::DropUnused(0);
        else Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(64, 64));
    }
}

TEST_F(GlGpuTest, PicturesDrawnSmallMixTheirPixels) {
    const Shared<Texture2D> source = New<Texture2D>(64, 32);
    auto stripes = engine::List<Color32>::Empty();
    // The width is even, so odd and even numbers form upright stripes. Their average is (100, 50,
    // 0), which a drawing at half the size or less must show everywhere.
    for (int i = 0; i < 64 * 32; ++i) stripes.Add(i % 2 ? Color32{200, 0, 0, 255} : Color32{0, 100, 0, 255});
    source->SetPixels(stripes);
    const TestFolders folders;
    TestResources files;
    files.Add("Stripes.png", ToPng(*source));
    const Shared<Texture> picture = Resources::Load<Texture>("Stripes");
    List.AddRect({picture.Get()}, {0, 0, 32, 16}, {0, 0, 1, 1});
    List.AddRect({picture.Get()}, {32, 32, 4, 2}, {0, 0, 1, 1});
    List.AddRect({source.Get()}, {40, 32, 4, 2}, {0, 0, 1, 1}); // its mipmaps are created by the graphics card
    Show();
    EXPECT_EQ(At(10, 10), (Color32{100, 50, 0, 255}));
    EXPECT_EQ(At(34, 33), (Color32{100, 50, 0, 255}));
    EXPECT_EQ(At(42, 33), (Color32{100, 50, 0, 255}));
}

TEST_F(GlGpuTest, UpdatesThePartOfATextureThatChanged) {
    AlphaTexture glyphs(8, 8);
    List.AddRect({&glyphs}, {0, 0, 64, 64}, {0, 0, 1, 1}, Color::Green);
    // The texture is drawn once while it is empty, so the next drawing has to update a texture
    // that is already in use.
    Show();
    EXPECT_EQ(At(36, 36), (Color32{0, 0, 0, 255}));
    const uint8_t dots[] = {255, 255, 255, 255};
    // The four dots begin at pixel (4, 4) of the texture. It is drawn 8 times as large, so they
    // cover 32 to 48 on the screen and leave (20, 20) empty.
    glyphs.Write(4, 4, 2, 2, dots, 2);
    Show();
    EXPECT_EQ(At(40, 40), Green);
    EXPECT_EQ(At(20, 20), (Color32{0, 0, 0, 255}));
}

TEST_F(GlGpuTest, ClearPixelsDarkenNoEdges) {
    const Shared<Texture2D> texture = New<Texture2D>(2, 1);
    // Halfway between the two pixels, mixing color and opacity separately would give a gray of a
    // half at an opacity of a half. Over white, that makes 0.25 + 0.5 and thus a dark edge. Colors
    // that are multiplied by their opacity before they are mixed give 0.5 + 0.5, which stays
    // white.
    texture->SetPixels({{255, 255, 255, 255}, {0, 0, 0, 0}});
    List.AddRect({texture.Get()}, {0, 0, 64, 64}, {0, 0, 1, 1});
    Background = Color::White;
    Show();
    for (int x = 0; x < 64; x += 4) EXPECT_EQ(At(x, 32), (Color32{255, 255, 255, 255})) << x;
}

TEST_F(GlGpuTest, ShowsWhatIsMaskedAndClippedOnlyThere) {
    List.BeginMask();
    List.AddRect({}, {0, 0, 32, 64}, {});
    List.UseMask();
    // The clip begins after the mask was laid, so it cuts the red rectangle but not the mask. Red
    // remains where both overlap, in the lower left quarter.
    List.PushClip({0, 0, 64, 32});
    List.AddRect({}, {0, 0, 64, 64}, {}, Color::Red);
    List.PopClip();
    List.EndMask();
    List.AddRect({}, {60, 60, 4, 4}, {}, Color::Blue);
    Show();
    EXPECT_EQ(At(16, 16), Red);
    EXPECT_EQ(At(48, 16), (Color32{0, 0, 0, 255}));
    EXPECT_EQ(At(16, 48), (Color32{0, 0, 0, 255}));
    EXPECT_EQ(At(62, 62), Blue);
}

TEST_F(GlGpuTest, InverseMaterialsShowBeyondTheMask) {
    Material around(Shader::Find("Sprite"));
    // With this value the material is drawn where the mask is not. Other paints in the same mask
    // must stay inside of it, so the setting may not linger for the green rectangle, which covers
    // (5, 5) too.
    around.SetFloat("_StencilComp", 6);
    List.BeginMask();
    List.AddRect({}, {20, 20, 20, 20}, {});
    List.UseMask();
    List.AddRect({nullptr, &around}, {0, 0, 64, 64}, {}, Color::Red);
    List.AddRect({}, {0, 0, 64, 30}, {}, Color::Green);
    List.EndMask();
    Show();
    EXPECT_EQ(At(5, 5), Red);
    EXPECT_EQ(At(30, 35), (Color32{0, 0, 0, 255}));
    EXPECT_EQ(At(30, 25), Green);
}

TEST_F(GlGpuTest, KeepsTheOpacityOfDrawnPictures) {
    const Shared<RenderTexture> picture = New<RenderTexture>(64, 64);
    Background = Color::Clear;
    List.AddRect({}, {0, 0, 32, 64}, {}, Color(1, 0, 0, 0.5f));
    Show(picture.Get());
    // The color comes back in full strength, with its opacity beside it.
    EXPECT_EQ(picture->ReadPixels()[0], (Color32{255, 0, 0, 128}));

    // A render texture must look the same as if its content had been drawn on the screen directly.
    Background = Color::Blue;
    // A new list with the same view forgets the rectangle that was drawn into the picture.
    List = DrawList(List.View(), 64, 64);
    List.AddRect({picture.Get()}, {0, 0, 64, 64}, {0, 0, 1, 1});
    Show();
    // Half of the red lies over half of the blue. If the opacity were applied twice, the red would
    // be about 64.
    EXPECT_EQ(At(16, 16), (Color32{128, 0, 127, 255}));
    EXPECT_EQ(At(48, 16), Blue);
}

TEST_F(GlGpuTest, TexturesForMeshesHaveSmoothEdges) {
    const Vertex corners[] = {{{0, 0}}, {{0, 64}}, {{64, 40}}, {{64, 0}}}; // one edge is slanted
    List.AddQuads({}, corners, 1);
    Background = Color::Clear;
    for (const bool hasDepth : {false, true}) {
        RenderTexture picture(64, 64, RenderFormat::RGBA8, hasDepth);
        Show(&picture);
        const auto pixels = picture.ReadPixels();
        const bool hasHalfClearOnes = pixels.Find([](Color32 pixel) { return pixel.a > 0 && pixel.a < 255; });
        // Partly clear pixels along the slanted edge show the smoothing. It comes with the depth
        // buffer, while a texture without one keeps hard edges.
        EXPECT_EQ(hasHalfClearOnes, hasDepth);
    }
}

TEST_F(GlGpuTest, MeshesHideEachOtherAndStandInTheLight) {
    Geometry square;
    square.Vertices = {{{0, 0}}, {{0, 1}}, {{1, 1}}, {{1, 0}}};
    square.Triangles = {0, 1, 2, 0, 2, 3};
    const Material lit(Shader::Find("Lit"));
    List = DrawList(List.View(), 64, 64, true);
    // The light shines away from the viewer with green, and a blue of 0.2, which is 51 of 255,
    // reaches all sides.
    List.Lights = {Vector3::Forward, Color(0, 1, 0), Color(0, 0, 0.2f)};
    const auto put = [&](Vector3 at, const Quaternion& turned) {
        List.SetPlace(Matrix4::Placement(at, turned, {32, 32, 1}));
        List.AddGeometry({nullptr, &lit}, square, 0, 6, Bounds::Between({0, 0}, {1, 1}));
    };
    put({0, 0, 0.1f}, {});                                       // lit by the sun
    // Turning the square by 180 degrees makes it extend to the left of its place, so it covers 0
    // to 32 like the first one. It is added later but lies deeper, so the depth must decide and
    // not the order.
    put({32, 0, 0.5f}, Quaternion::AngleAxis(180, Vector3::Up)); // behind the first one, turned away from the sun
    put({64, 0, 0.5f}, Quaternion::AngleAxis(180, Vector3::Up));
    Show();
    EXPECT_EQ(At(10, 10), (Color32{0, 255, 51, 255}));
    EXPECT_EQ(At(50, 10), (Color32{0, 0, 51, 255}));

    // Lowering both upper corners leaves a strip about 3 pixels high, which no longer reaches (10,
    // 10).
    square.Vertices[1].Position.y = square.Vertices[2].Position.y = 0.1f;
    // The list refers to the geometry and is not filled again. The mark makes the next drawing use
    // the changed corners instead of those it already has.
    square.MarkChanged();
    Show();
    EXPECT_EQ(At(10, 10), (Color32{0, 0, 0, 255}));
}

TEST_F(GlGpuTest, CompilesAllItsShaders) {
    for (const char* name :
         {"Sprite", "Additive", "Masked", "Fade", "Blur", "Sepia", "Unlit", "Lit", "Sky", "Unheard"}) {
        const Material material(Shader::Find(name));
        // The material ends with each round while the list holds a bare pointer to it, so a new
        // list is needed before the next drawing.
        List = DrawList(List.View(), 64, 64);
        List.AddRect({nullptr, &material}, {0, 0, 64, 64}, {});
        // The drawing itself is part of the check, so errors that arise only when a shader is used
        // are found as well.
        EXPECT_NO_THROW(Show()) << name;
    }
}

} // namespace
} // namespace engine

/*
 * Checks the pixels that a text really leaves on the screen, and the space it occupies in the
 * world. The fixture puts a real graphics device with a hidden screen in place and centres the
 * text on it. Tests change the text or its material, render one picture and read single pixels
 * back, so every change needs a new rendering before it can be seen.
 */
#include "engine/draw/DrawList.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture2D.h"
#include "engine/fonts/TextRenderer.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

// Renders a text on a blue screen of 64 by 64 pixels. One unit is a pixel.
struct TextPictureTest : GameTest {
    TextPictureTest() {
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(64, 64));
        Shown->SetAlign(TextAlign::Center);
        Shown->SetPlace(TextPlace::Middle);
        Shown->SetFontSize(60);
        Shown->GetTransform()->SetPosition({32, 32, 0});
    }

    void Show() {
        // The matrix maps pixels to the range from -1 to 1 that the device expects: x = 32 gives
        // 32 * 2 / 64 - 1 = 0, the middle.
        DrawList list({{{2 / 64.0f, 0, 0, -1}, {0, 2 / 64.0f, 0, -1}, {0, 0, 1, 0}, {0, 0, 0, 1}}}, 64, 64);
        // This only fills the list. Nothing reaches the screen until the device draws the list,
        // which must follow the clearing.
        Shown->Draw(list);
        Gpu::Get().Begin(nullptr);
        Gpu::Get().Clear(&Color::Blue);
        Gpu::Get().Draw(list);
    }
    Color32 At(int x, int y) { return Texture2D::OfScreen(x, y, 1, 1)->Pixels()[0]; }

    const Ref<TextRenderer> Shown = SceneObject::Create("text")->AddComponent<TextRenderer>();
};

TEST_F(TextPictureTest, HasSharpLettersWithOutlines) {
    Shown->SetText("I");
    Show();
    EXPECT_EQ(At(32, 32), (Color32{255, 255, 255, 255}));
    EXPECT_EQ(At(40, 32), (Color32{0, 0, 255, 255}));
    // The edge of a letter is at most two pixels wide.
    int between = 0;
    // Red is 255 in the white letter and 0 on the blue ground, so values in between belong to the
    // smoothed edge.
    for (int x = 32; x < 48; ++x) between += At(x, 32).r > 3 && At(x, 32).r < 252;
    EXPECT_LE(between, 2);

    const Shared<Material> outlined = New<Material>(Shader::Find("Text"));
    outlined->SetColor("_OutlineColor", Color::Red);
    outlined->SetFloat("_OutlineWidth", 0.1f);
    Shown->SetMaterial(outlined);
    Show();
    EXPECT_EQ(At(32, 32), (Color32{255, 255, 255, 255}));
    EXPECT_EQ(At(40, 32), (Color32{255, 0, 0, 255}));
    EXPECT_EQ(At(50, 32), (Color32{0, 0, 255, 255}));
    // The material is already in use, and its new colour must appear without setting it again.
    outlined->SetColor("_OutlineColor", Color::Green);
    Show();
    EXPECT_EQ(At(40, 32), (Color32{0, 255, 0, 255}));

    // If the text is half transparent, its outline must not shine through the letters.
    Shown->SetColor(Color(1, 1, 1, 0.5f));
    Show();
    // Half white over blue gives 128 for red and green alike. A green outline beneath the letter
    // would raise green to about 191.
    EXPECT_NEAR(At(32, 32).r, 128, 3);
    EXPECT_NEAR(At(32, 32).g, 128, 3);
}

TEST_F(TextPictureTest, KnowsWhereItStands) {
    Shown->SetText("I");
    Shown->GetTransform()->SetPosition({100, 0, 5});
    Shown->GetTransform()->SetLocalScale({2, 2, 2});
    const Bounds bounds = Shown->GetBounds();
    EXPECT_NEAR(bounds.center.x, 100, 2);
    EXPECT_NEAR(bounds.center.z, 5, 0.01f);
    // Extents are half sizes. The scale makes the font size 120, for which a total height between
    // 80 and 180 is plausible.
    EXPECT_GT(bounds.extents.y, 40);
    EXPECT_LT(bounds.extents.y, 90);
}

} // namespace
} // namespace engine

/*
 * Draws frames into a RenderTexture and reads single pixels back to check the effects on a camera.
 * A test has to call Look first, because Eye, Picture and White are set there.
 */
#include "assets/PostEffects.h"

#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/testing/GameTest.h"

struct PostEffectsTest : GameTest {
    // Creates a square screen with a white sprite, which covers the right half, or everything if the pivot is 0.5.
    void Look(int size, float pivot, const Color& background) {
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(size, size));
        Eye = SceneObject::Create("eye")->AddComponent<Camera>();
        Eye->SetOrthographic(true);
        Eye->SetClearing(CameraClearing::Color);
        Eye->SetBackground(background);
        Eye->GetTransform()->SetPosition({0, 0, -10});
        Picture = New<RenderTexture>(size, size);
        Eye->SetTarget(Picture);
        const auto white = New<Texture2D>(1, 1);
        white->SetPixels({{255, 255, 255, 255}});
        White = SceneObject::Create("white")->AddComponent<SpriteRenderer>();
        // With pivot 0, the left edge of the sprite is at x = 0, the middle of the view. In a
        // picture of 160 pixels, white thus begins at column 80.
        White->SetSprite(New<Sprite>(white, Rect(0, 0, 1, 1), Vector2(pivot, 0.5f), 0.05f));
    }

    Ref<Camera> Eye;
    Shared<RenderTexture> Picture;
    Ref<SpriteRenderer> White;
};

TEST_F(PostEffectsTest, TheBlurSoftensEdgesAndKeepsTheRest) {
    Look(160, 0, Color::Black);
    const Ref<PostEffectBlur> blur = Eye->AddComponent<PostEffectBlur>();
    const auto brightness = [&](int x) {
        Eye->DrawNow();
        return int(Picture->Copy(x, 80, 1, 1)->Pixels()[0].r);
    };
    // Both columns are six pixels from the edge. The ranges 4 to 124 and 132 to 252 exclude pure
    // black and white, so the blur must have mixed them.
    EXPECT_NEAR(brightness(74), 64, 60);
    EXPECT_NEAR(brightness(86), 192, 60);
    EXPECT_EQ(brightness(10), 0);
    EXPECT_EQ(brightness(150), 255);
    blur->SetEnabled(false);
    EXPECT_EQ(brightness(74), 0);
}

// Otherwise, half-transparent pixels would get denser with every frame.
TEST_F(PostEffectsTest, PicturesBeginAnewInEachFrame) {
    Look(16, 0.5f, Color::Clear);
    White->SetColor({1, 1, 1, 0.5f});
    Eye->AddComponent<PostEffectSepia>();
    for (int i = 0; i < 3; ++i) Eye->DrawNow();
    // Half of 255 is about 128. Three frames on top of each other would give about 223, as 1 - 0.5
    // * 0.5 * 0.5 = 0.875.
    EXPECT_NEAR(Picture->Copy(8, 8, 1, 1)->Pixels()[0].a, 128, 2);
}

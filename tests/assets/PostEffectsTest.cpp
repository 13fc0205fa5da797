#include "assets/PostEffects.h"

#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/testing/GameTest.h"

struct PostEffectsTest : GameTest {};

TEST_F(PostEffectsTest, TheBlurSoftensEdgesAndKeepsTheRest) {
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(160, 160));
    const Ref<Camera> camera = SceneObject::Create("eye")->AddComponent<Camera>();
    camera->SetOrthographic(true);
    camera->SetClearing(CameraClearing::Color);
    camera->SetBackground(Color::Black);
    camera->GetTransform()->SetPosition({0, 0, -10});
    const auto target = New<RenderTexture>(160, 160);
    camera->SetTarget(target);
    // White from the middle to the right.
    const auto white = New<Texture2D>(1, 1);
    white->SetPixels({{255, 255, 255, 255}});
    const Ref<SpriteRenderer> half = SceneObject::Create("half")->AddComponent<SpriteRenderer>();
    half->SetSprite(New<Sprite>(white, Rect(0, 0, 1, 1), Vector2(0, 0.5f), 0.05f));
    const Ref<PostEffectBlur> blur = camera->AddComponent<PostEffectBlur>();
    const auto brightness = [&](int x) {
        camera->DrawNow();
        return int(target->Copy(x, 80, 1, 1)->Pixels()[0].r);
    };
    EXPECT_NEAR(brightness(74), 64, 60);
    EXPECT_NEAR(brightness(86), 192, 60);
    EXPECT_EQ(brightness(10), 0);
    EXPECT_EQ(brightness(150), 255);
    blur->SetEnabled(false);
    EXPECT_EQ(brightness(74), 0);
}

// What is half clear would otherwise get denser with every frame.
TEST_F(PostEffectsTest, PicturesBeginAnewInEachFrame) {
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(16, 16));
    const Ref<Camera> camera = SceneObject::Create("eye")->AddComponent<Camera>();
    camera->SetOrthographic(true);
    camera->SetClearing(CameraClearing::Color);
    camera->SetBackground(Color::Clear);
    camera->GetTransform()->SetPosition({0, 0, -10});
    const auto target = New<RenderTexture>(16, 16);
    camera->SetTarget(target);
    const auto white = New<Texture2D>(1, 1);
    white->SetPixels({{255, 255, 255, 255}});
    const Ref<SpriteRenderer> veil = SceneObject::Create("veil")->AddComponent<SpriteRenderer>();
    veil->SetSprite(New<Sprite>(white, Rect(0, 0, 1, 1), Vector2(0.5f, 0.5f), 0.05f));
    veil->SetColor({1, 1, 1, 0.5f});
    camera->AddComponent<PostEffectSepia>();
    for (int i = 0; i < 3; ++i) camera->DrawNow();
    EXPECT_NEAR(target->Copy(8, 8, 1, 1)->Pixels()[0].a, 128, 2);
}

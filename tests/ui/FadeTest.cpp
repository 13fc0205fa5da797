/*
 * Checks that a fade moves the covered range of its image between 0 and 1 and calls its callback
 * once at the end. The last test draws to a hidden screen to see which pixels an inverse image
 * covers.
 */
#include "ui/effects/Fade.h"

#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Mask.h"
#include "ui/effects/FadeImage.h"
#include "ui/effects/InverseMaskImage.h"

namespace {

struct FadesTest : GameTest {
    // Members are made in this order, and each needs the ones above it: the cover its canvas, the
    // image and the fader their cover.
    Ref<Canvas> Root = SceneObject::CreateRect("Canvas")->AddComponent<Canvas>();
    Ref<SceneObject> Cover = SceneObject::CreateRect("Cover", Root->GetTransform());
    Ref<FadeImage> Image = Cover->AddComponent<FadeImage>();
    Ref<Fade> Fader = Cover->AddComponent<Fade>();
    int32_t Ended = 0;
    Callback<> End{Process, [this] { ++Ended; }};
};

TEST_F(FadesTest, TakesTheTimeThatIsLeft) {
    Frames(2);
    EXPECT_FALSE(Image->IsEnabled());
    Fader->FadeOut(1, End);
    Frames(25);
    EXPECT_NEAR(Image->Range(), 0.5f, 0.04f);
    EXPECT_TRUE(Image->IsEnabled());
    Fader->FadeIn(1, End); // replaces the first fade
    // The first fade got half way, so the way back takes about half a second: not over after 22
    // frames, but over after 30. Ended stays at 1 because the replaced fade never reports.
    Frames(22);
    EXPECT_EQ(Ended, 0);
    Frames(8);
    EXPECT_EQ(Ended, 1);
    EXPECT_EQ(Image->Range(), 0);
    EXPECT_FALSE(Image->IsEnabled());
}

TEST_F(FadesTest, EndsAlsoWhereNobodySeesIt) {
    Frames(2);
    Fader->FadeOut(1, End);
    Frames(10);
    // Switching the object off completes the running fade at once, and one started while it is off
    // ends within the call. Otherwise code waiting for the callback would hang.
    Cover->SetActive(false);
    EXPECT_EQ(Ended, 1);
    EXPECT_EQ(Fader->Range(), 1);
    Fader->FadeIn(1, End);
    EXPECT_EQ(Ended, 2);
    EXPECT_EQ(Fader->Range(), 0);
}

TEST_F(FadesTest, InverseImagesLieAroundTheirMask) {
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(64, 64));
    const Ref<SceneObject> hole = SceneObject::CreateRect("Hole", Root->GetTransform());
    hole->GetRect()->SetSizeDelta(Root->GetTransform()->AsRect()->Size() / 2);
    hole->AddComponent<Mask>();
    const Ref<SceneObject> dark = SceneObject::CreateRect("Dark", hole->GetTransform());
    dark->GetRect()->SetSizeDelta({9000, 9000});
    dark->AddComponent<InverseMaskImage>()->SetColor(Color::Red);
    Frames(3);
    const auto at = [](int x, int y) { return Texture2D::OfScreen(x, y, 1, 1)->Pixels()[0].r; };
    // The hole takes the middle half of the 64 pixels, from 16 to 48 each way. The first two
    // points lie outside it and are red, the centre stays clear.
    EXPECT_EQ(at(4, 4), 255);
    EXPECT_EQ(at(32, 4), 255);
    EXPECT_EQ(at(32, 32), 0);
}

} // namespace

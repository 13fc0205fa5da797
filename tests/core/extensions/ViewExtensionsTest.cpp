/*
 * Covers colour arithmetic without a scene, then the helpers for panels, images, labels and
 * animators on one panel made by the fixture. The colour tests fix the byte order of packed words
 * and the behaviour at the ends of a range. The animator test steps frames by hand to see when a
 * subscriber is told.
 */
#include "core/extensions/ColorExtensions.h"
#include "core/extensions/ViewExtensions.h"

#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace {

TEST(ColorExtensions, ColoursAsNumbers) {
    // The unused byte is the highest in one form and the lowest in the other, so both words mean
    // red 255, green 128 and blue 0.
    EXPECT_EQ(ToXRGB(0x00FF8000), ToRGBX(0xFF800000));
    EXPECT_EQ(ToXRGB(0x00FF8000).g, 128 / 255.0f);
    // The first word has four different bytes, so any swapped channel shows: 0x11 is red in RGBA
    // but alpha in ARGB.
    const struct {
        uint32_t Word;
        Color32 AsRGBA, AsARGB;
    } cases[] = {{0x11223344, {0x11, 0x22, 0x33, 0x44}, {0x22, 0x33, 0x44, 0x11}},
                 {0xFFFFFFFF, {255, 255, 255, 255}, {255, 255, 255, 255}}};
    for (const auto& each : cases) {
        EXPECT_EQ(ToRGBA(each.Word), Color(each.AsRGBA));
        EXPECT_EQ(ToARGB(each.Word), Color(each.AsARGB));
        EXPECT_EQ(ToRGBA(each.AsRGBA), each.Word);
        EXPECT_EQ(ToARGB(each.AsARGB), each.Word);
    }
    // 0.5 * 255 is 127.5 and becomes 0x7F, so the fraction is cut off, not rounded up.
    EXPECT_EQ(ToRGBA(Color(1, 0.5f, 0, 1)), 0xFF7F00FFu);
}

TEST(ColorExtensions, BetweenColours) {
    const List<Color> row = {Color::Red, Color::Green, Color::Blue};
    EXPECT_EQ(Lerp(row, 0), Color::Red);
    // The whole part picks the pair and the fraction mixes it: 1.5 lies halfway between green at 1
    // and blue at 2. Places past the end give the last colour.
    EXPECT_EQ(Lerp(row, 1.5f), Color(0, 0.5f, 0.5f));
    EXPECT_EQ(Lerp(row, 9), Color::Blue);
    EXPECT_EQ(Lerp(List<Color>(), 0), Color::Clear);
    // Each channel moves by at most 0.25 on its own; blue needs only 0.1 and stops at its target.
    EXPECT_EQ(MoveTowards(Color(0, 1, 0.5f), Color(1, 0, 0.6f), 0.25f), Color(0.25f, 0.75f, 0.6f));
}

struct ViewExtensionsTest : GameTest {
    Ref<SceneObject> Panel = SceneObject::CreateRect("panel");
};

TEST_F(ViewExtensionsTest, ShowsAndHides) {
    const Ref<CanvasGroup> group = Panel->AddComponent<CanvasGroup>();
    Hide(group);
    EXPECT_FALSE(group->BlocksTaps());
    Show(group, 0.5f);
    EXPECT_EQ(group->Alpha(), 0.5f);
    EXPECT_TRUE(group->BlocksTaps());

    const Ref<Image> image = Panel->AddComponent<Image>();
    image->SetColor(Color::Red);
    // Alpha is clamped to the range from 0 to 1, so 1.7 leaves the red opaque and -0.2 makes it
    // fully transparent.
    SetAlpha(image, 1.7f);
    EXPECT_EQ(image->GetColor(), Color::Red);
    SetAlpha(image, -0.2f);
    EXPECT_EQ(image->GetColor(), Color(1, 0, 0, 0));
    Destroy(image);
    SetAlpha(image, 1);

    const Ref<Label> label = Panel->AddComponent<Label>();
    SetText(label, "{0} of {1:F1}", 3, 4.5f);
    EXPECT_EQ(label->GetText(), "3 of 4.5");
    // Without further arguments the text is not treated as a format, so braces survive.
    SetText(label, "{0}");
    EXPECT_EQ(label->GetText(), "{0}");
}

TEST_F(ViewExtensionsTest, PlaysForEverySubscriber) {
    const Shared<AnimatorController> controller = New<AnimatorController>();
    controller->Layers = {{"Base Layer", {{"Idle"}, {"Wave", New<AnimationClip>("Wave", 1)}}}};
    const Ref<Animator> animator = Panel->AddComponent<Animator>();
    animator->SetController(controller);
    // Paused first, so that the loop can show that subscribing enables the animator again.
    Pause(animator);
    int told = 0;
    // Creating the observable plays nothing, as the state is still Idle below. Each subscription
    // starts the clip again at 0.5 and is told once at its end, so the count rises by one per
    // round and earlier subscribers are not told twice.
    const Observable<> wave = PlayAsObservable(animator, Text("Wave"), 0, 0.5f, 2);
    EXPECT_TRUE(animator->CurrentState().Is("Idle"));
    for (int i = 1; i <= 2; ++i) {
        wave.Subscribe(animator, [&] { ++told; });
        EXPECT_EQ(animator->CurrentState().NormalizedTime, 0.5f);
        EXPECT_TRUE(animator->IsEnabled());
        EXPECT_EQ(told, i - 1);
        Frames(2);
        EXPECT_EQ(told, i);
    }
}

} // namespace

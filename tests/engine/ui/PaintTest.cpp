/*
 * Draws the test canvas into a list and compares the rectangles in it with the expected order,
 * place and opacity. Shown returns them as text such as "50:255 " and leaves the batches of that
 * drawing in Batches, so the clip and mask checks need a call to Shown first. The tests cover
 * order, fading groups, masks and the colours of a button's states.
 */
#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Mask.h"
#include "engine/ui/UiTest.h"

namespace engine {
namespace {

struct PaintTest : UiTest {
    // Returns the rectangles that the canvas draws in this frame, from back to front: the left edge and the opacity of
    // each.
    std::string Shown() {
        // The matrix takes canvas units to the range from -1 to 1: x = 0 gives -1 and x = 1920
        // gives 2 - 1 = 1.
        DrawList list({{{2 / 1920.0f, 0, 0, -1}, {0, 2 / 1080.0f, 0, -1}, {0, 0, 0, 0}, {0, 0, 0, 1}}}, 1920, 1080);
        Screen->GetComponent<Canvas>()->Draw(list);
        list.Finish();
        std::string shown;
        const auto& corners = list.Vertices();
        // A rectangle has four corners, and the first lies on its left edge. Taking off 960, half
        // the width, measures from the middle as the positions in Box do.
        for (size_t i = 0; i < corners.size(); i += 4)
            shown += std::to_string(std::lround(corners[i].Position.x - 960)) + ":" +
                     std::to_string(corners[i].Tint.a) + " ";
        Batches = list.Batches();
        return shown;
    }
    std::vector<DrawList::Batch> Batches;
};

TEST_F(PaintTest, ParentsLieBehindTheirChildren) {
    const Ref<SceneObject> a = Box("a", Screen, {100, 0}), b = Box("b", Screen, {300, 0});
    Box("child", a, {50, 0});
    // Boxes are 100 wide unless told otherwise, so the one at 100 begins at 50. The child lies at
    // 100 + 50 and begins at 100, and it comes before b because a's whole branch is drawn first.
    EXPECT_EQ(Shown(), "50:255 100:255 250:255 ");
    b->GetTransform()->SetSiblingIndex(0);
    EXPECT_EQ(Shown(), "250:255 50:255 100:255 ");
    a->GetTransform()->SetParent(b->GetTransform());
    a->GetComponent<Image>()->SetEnabled(false);
    // With its image off, a draws nothing but its child still shows, and at its old place under
    // the new parent.
    EXPECT_EQ(Shown(), "250:255 100:255 ");
    Destroy(b->GetComponent<Image>());
    EXPECT_EQ(Shown(), "100:255 ");
    b->SetActive(false);
    EXPECT_EQ(Shown(), "");
}

TEST_F(PaintTest, GroupsFadeWhatLiesInThem) {
    const Ref<SceneObject> panel = Box("panel", Screen), row = Box("row", panel);
    panel->AddComponent<CanvasGroup>()->SetAlpha(0.6f);
    const Ref<CanvasGroup> inner = row->AddComponent<CanvasGroup>();
    inner->SetAlpha(0.5f);
    // The alphas multiply: 0.6 * 255 = 153, and 0.6 * 0.5 * 255 = 76.5, rounded to 77.
    EXPECT_EQ(Shown(), "-50:153 -50:77 ");
    inner->SetIgnoresParents(true);
    EXPECT_EQ(Shown(), "-50:153 -50:128 ");
    panel->GetComponent<CanvasGroup>()->SetAlpha(0);
    EXPECT_EQ(Shown(), "-50:128 ") << "what cannot be seen is not drawn";
}

TEST_F(PaintTest, MasksClipByTheirRectangleOrTheirShape) {
    const Ref<SceneObject> view = Box("view", Screen, {}, {200, 100});
    const Ref<Mask> mask = view->AddComponent<Mask>();
    Box("row", view, {}, {800, 50});
    Box("after", Screen, {500, 0});
    EXPECT_EQ(Shown(), "-100:255 -400:255 450:255 ");
    // The clip applies to what lies in the view and not to the box after it, which therefore needs
    // a second batch.
    ASSERT_EQ(Batches.size(), 2u);
    // The view is 200x100 around the middle of the screen: 960 - 100 = 860 and 540 - 50 = 490.
    EXPECT_EQ(Batches[0].Clip, RectInt(860, 490, 200, 100));
    mask->SetShowsShape(false);
    EXPECT_EQ(Shown(), "-400:255 450:255 ");

    view->GetComponent<Image>()->SetSprite(New<Sprite>(New<Texture2D>(8, 8)));
    // Called for the new Batches, not for its text.
    Shown();
    const auto lays = [&](int change) {
        return std::count_if(Batches.begin(), Batches.end(),
                             [&](const auto& batch) { return batch.MaskChange == change; });
    };
    // A mask with a sprite clips by its shape. It is laid once before the content and taken away
    // once after it, or it would go on clipping what follows.
    EXPECT_EQ(lays(1), 1);
    EXPECT_EQ(lays(-1), 1);
}

TEST_F(PaintTest, WidgetsShowTheirState) {
    const Ref<Button> button = Box("button", Screen)->AddComponent<Button>();
    button->SetColors({.Pressed = {1, 1, 1, 0.8f}, .Disabled = {1, 1, 1, 0.4f}, .FadeSeconds = 0.1f});
    button->GetComponent<Image>()->SetColor({1, 1, 1, 0.5f});
    // Skips the four characters "-50:", so the button has to be the first rectangle and stay where
    // it is.
    const auto opacity = [&] { return std::stoi(Shown().substr(4)); };
    TouchDown("button");
    EXPECT_NEAR(opacity(), 128, 1) << "it fades";
    Frames(5);
    // 0.8 * 0.5 * 255 = 102.
    EXPECT_EQ(opacity(), 102) << "multiplied with the colour that it has";
    TouchMove({300, 0});
    Frames(5);
    EXPECT_EQ(opacity(), 128) << "the finger has left it";
    TouchUp();
    // The group is on the screen and not on the button, so the disabled state has to come down
    // from above: 0.4 * 0.5 * 255 = 51.
    const Ref<CanvasGroup> group = Screen->AddComponent<CanvasGroup>();
    group->SetInteractable(false);
    Frames(6);
    EXPECT_EQ(opacity(), 51);
    button->GetSceneObject()->SetActive(false);
    group->SetInteractable(true);
    button->GetSceneObject()->SetActive(true);
    // The change happened while the button was off, so it shows its colour at once and doesn't
    // fade from the disabled one.
    EXPECT_EQ(opacity(), 128) << "it comes back as it is now";
}

} // namespace
} // namespace engine

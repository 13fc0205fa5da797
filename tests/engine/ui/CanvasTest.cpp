/*
 * Checks how a canvas fits the screen or a camera, and which graphic a tap on it reaches. The
 * fixture fixes a small screen, so one unit of a canvas is half a pixel. Tests build overlapping
 * boxes, change order, flags or groups, and ask HitAt for the name of the graphic in front. Many
 * of them run no frame in between, so Hit has to answer from the current state of the objects.
 */
#include "engine/ui/Canvas.h"

#include "engine/draw/Camera.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Screen.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"

namespace engine {
namespace {

struct CanvasTest : GameTest {
    // Set before a test makes its canvases, because a canvas takes its size from the screen at
    // once.
    CanvasTest() {
        Screen::Get().Width = 960;
        Screen::Get().Height = 480;
    }
    static Ref<Canvas> MakeCanvas(const char* name) { return SceneObject::CreateRect(name)->AddComponent<Canvas>(); }
    // Creates a box. The position is relative to the centre of the parent, in units.
    static Ref<Image> Box(const char* name, Ref<Transform> parent, Vector2 at = {}, Vector2 size = {100, 100}) {
        // The rectangle is sized and placed before the image is added. The size is in canvas
        // units, so the default of 100 covers 50 pixels.
        const Ref<RectTransform> rect = SceneObject::CreateRect(name, parent)->GetRect();
        rect->SetSizeDelta(size);
        rect->SetAnchoredPosition(at);
        return rect->AddComponent<Image>();
    }
    // Returns the name of the graphic at a point, given in pixels from the centre of the screen.
    static std::string HitAt(Vector2 point) {
        // Adds half of the 960 by 480 screen. A test that changes the screen size can no longer
        // use this helper as it is.
        const Ref<Graphic> hit = Canvas::Hit(point + Vector2(480, 240));
        // A word instead of an empty result lets tests compare names throughout, so no box may be
        // called "nothing".
        return hit ? hit->Name().Str() : "nothing";
    }
};

TEST_F(CanvasTest, IsAsWideAsTheGameWantsAndAsHighAsTheScreenGives) {
    const Ref<Canvas> canvas = MakeCanvas("canvas");
    const Ref<RectTransform> rect = canvas->GetSceneObject()->GetRect();
    // The width is always 1920 units, which makes the scale 960 / 1920 = 0.5 and the height 480 /
    // 0.5 = 960.
    EXPECT_EQ(rect->Size(), Vector2(1920, 960)) << "at once, for code that reads it";
    rect->SetLocalScale({0.001f, 0.001f, 1});
    Frames();
    EXPECT_EQ(rect->LocalScale(), Vector3::All(0.5f)) << "it writes its own scale in every frame";
    Screen::Get().Height = 960;
    Frames();
    EXPECT_EQ(rect->Size(), Vector2(1920, 1920));
    // The canvas lies in pixel coordinates with its centre on that of the screen, now 960 by 960.
    EXPECT_EQ(rect->Position(), Vector3(480, 480));
}

TEST_F(CanvasTest, FillsWhatItsCameraSees) {
    const Ref<Camera> camera = SceneObject::Create("camera")->AddComponent<Camera>();
    camera->GetTransform()->SetPosition({10, 20, 30});
    // Turned by 90 degrees about y, the camera looks along x. The corner at x = 110 therefore
    // means that the canvas stands 100 units in front of the camera at x = 10.
    camera->GetTransform()->SetEulerAngles({0, 90, 0});
    const Ref<Canvas> canvas = MakeCanvas("canvas");
    canvas->SetMode(CanvasMode::Camera);
    canvas->SetCamera(camera);
    const Ref<Image> box = Box("box", canvas->GetTransform(), {400, 200});
    const Vector3 corner = canvas->GetTransform()->ToWorld({960, 480});
    EXPECT_NEAR(corner.x, 110, 1e-3f);
    EXPECT_NEAR(Distance(Vector2(camera->WorldToScreen(corner)), {960, 480}), 0, 0.01f);
    // At half a pixel a unit, (400, 200) becomes (200, 100), and the screen centre (480, 240) is
    // added. FromScreen has to undo exactly this.
    EXPECT_NEAR(Distance(canvas->ToScreen(box->GetTransform()->Position()), {680, 340}), 0, 0.01f);
    EXPECT_NEAR(Distance(canvas->FromScreen({680, 340}), {400, 200}), 0, 0.01f);
    EXPECT_EQ(HitAt({200, 100}), "box");
    EXPECT_EQ(HitAt({0, 0}), "nothing");
}

// Two fingers may be lifted in the same frame. If the first one closes a dialog, the second must not press anything in
// it.
TEST_F(CanvasTest, WhatLeavesWithTheFrameIsNotHit) {
    const Ref<Canvas> canvas = MakeCanvas("canvas");
    Box("below", canvas->GetTransform());
    for (const char* name : {"first", "second"}) {
        const Ref<Image> box = Box(name, canvas->GetTransform());
        // A canvas with its own order on each box makes sure that removal is noticed across
        // canvases too, not just within one.
        box->AddComponent<Canvas>()->SetOwnOrder(true);
    }
    EXPECT_EQ(HitAt({0, 0}), "second");
    // No frame runs after this, so the object may still be waiting for its removal when the next
    // hit is looked up.
    Destroy(FindObject("second"));
    EXPECT_EQ(HitAt({0, 0}), "first");
    Destroy(FindObject("first"));
    EXPECT_EQ(HitAt({0, 0}), "below");
    Destroy(FindObject("below"));
    EXPECT_EQ(HitAt({0, 0}), "nothing");
}

TEST_F(CanvasTest, TheForemostGraphicIsHit) {
    const Ref<Canvas> front = MakeCanvas("front"), back = MakeCanvas("back");
    // The front canvas was created first, so without this order it could not be relied on to win.
    front->SetSortingOrder(1);
    const Ref<Image> lower = Box("lower", back->GetTransform()), upper = Box("upper", back->GetTransform());
    EXPECT_EQ(HitAt({0, 0}), "upper");
    // Later siblings lie over earlier ones, so moving the lower box to the last place brings it
    // forward.
    lower->GetTransform()->SetSiblingIndex(1);
    EXPECT_EQ(HitAt({0, 0}), "lower");
    Box("child", upper->GetTransform());
    upper->GetTransform()->SetSiblingIndex(1);
    EXPECT_EQ(HitAt({0, 0}), "child") << "children lie over their parents";
    Box("lid", front->GetTransform());
    EXPECT_EQ(HitAt({0, 0}), "lid");
    front->SetTakesTaps(false);
    EXPECT_EQ(HitAt({0, 0}), "child");
    front->SetTakesTaps(true);
    front->SetEnabled(false);
    EXPECT_EQ(HitAt({0, 0}), "child");
}

TEST_F(CanvasTest, InnerCanvasesFollowUnlessTheyHaveAnOrder) {
    const Ref<Canvas> outer = MakeCanvas("outer");
    // Sits on the same object as its image, so that image belongs to the inner canvas. Until it
    // gets its own order, it keeps its place among the siblings and "cover" lies over it.
    const Ref<Canvas> inner = Box("inner", outer->GetTransform())->AddComponent<Canvas>();
    Box("cover", outer->GetTransform());
    EXPECT_EQ(HitAt({0, 0}), "cover");
    inner->SetOwnOrder(true);
    inner->SetSortingOrder(1);
    EXPECT_EQ(HitAt({0, 0}), "inner");
    const Ref<CanvasGroup> group = outer->AddComponent<CanvasGroup>();
    group->SetBlocksTaps(false);
    EXPECT_EQ(HitAt({0, 0}), "nothing") << "groups above it have a say all the same";
    // Cuts the inner canvas off from the blocking group above. The child added next shows that
    // this holds for what lies below it as well.
    inner->GetSceneObject()->AddComponent<CanvasGroup>()->SetIgnoresParents(true);
    EXPECT_EQ(HitAt({0, 0}), "inner");
    Box("child", inner->GetTransform());
    EXPECT_EQ(HitAt({0, 0}), "child");
    // The sorting order of 1 is still set, but it no longer counts once the canvas follows its
    // parent again.
    inner->SetOwnOrder(false);
    group->SetBlocksTaps(true);
    EXPECT_EQ(HitAt({0, 0}), "cover");
}

TEST_F(CanvasTest, WhatDoesNotTakeTapsLetsThemThrough) {
    const Ref<Canvas> canvas = MakeCanvas("canvas");
    Box("ground", canvas->GetTransform());
    const Ref<Image> image = Box("image", canvas->GetTransform());
    // Switches one condition off and on again. Checking both directions leaves the image hittable,
    // so each condition is tested by itself.
    const auto check = [&](const char* what, auto set) {
        set(false);
        EXPECT_EQ(HitAt({0, 0}), "ground") << what;
        set(true);
        EXPECT_EQ(HitAt({0, 0}), "image") << what;
    };
    check("flag", [&](bool on) { image->SetTakesTaps(on); });
    check("component", [&](bool on) { image->SetEnabled(on); });
    check("object", [&](bool on) { image->GetSceneObject()->SetActive(on); });
    // The box reaches 50 units to each side, so a shift of 101 takes it off the tested point.
    check("position", [&](bool on) { image->GetTransform()->SetLocalPosition(on ? Vector3() : Vector3(101, 0)); });
    // Turned by 90 degrees the box is seen edge-on and covers no area.
    check("turn", [&](bool on) { image->GetTransform()->SetLocalEulerAngles({0, on ? 0.0f : 90.0f, 0}); });
    const Ref<CanvasGroup> group = image->AddComponent<CanvasGroup>();
    check("group", [&](bool on) { group->SetBlocksTaps(on); });
    Destroy(image->GetSceneObject());
    EXPECT_EQ(HitAt({0, 0}), "ground");
}

TEST_F(CanvasTest, MasksHideTapsToo) {
    const Ref<Canvas> canvas = MakeCanvas("canvas");
    const Ref<Image> view = Box("view", canvas->GetTransform());
    view->AddComponent<Mask>();
    // The row is 250 pixels wide on screen, but the masking view just 50. A point 60 pixels from
    // the centre is on the row and outside the view, which reaches 25 pixels to each side.
    Box("row", view->GetTransform(), {}, {500, 50});
    EXPECT_EQ(HitAt({0, 0}), "row");
    EXPECT_EQ(HitAt({60, 0}), "nothing");
}

} // namespace
} // namespace engine

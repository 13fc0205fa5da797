/*
 * Scrolls views by finger, wheel, code and bar, and checks where the content ends up. The fixture
 * puts a 400x900 content into a 400x300 view, so there are 600 units to scroll; Position().y is 1
 * at the top and 0 at the bottom. Many expected values are a movement divided by that way. A drag
 * first has to go far enough to be one, and the content moves from there, so the tests often make
 * a short move before the one they measure.
 */
#include "engine/ui/ScrollView.h"

#include "engine/input/Input.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/UiTest.h"

namespace engine {
namespace {

// A view that scrolls only if a drag is more vertical than horizontal. Otherwise it passes the drag to the view around
// it.
struct NestedView : ScrollView {
    void OnDrag(PointerEvent& event) override {
        const Vector2 way = event.Position - event.PressPosition;
        // Once the view has taken the drag, IsMine keeps it, even if the finger later moves more
        // sideways.
        if (IsMine || std::abs(way.y) > std::abs(way.x)) {
            IsMine = true;
            return ScrollView::OnDrag(event);
        }
        // The search starts at the parent, or it would find this view itself.
        const Ref<ScrollView> outer =
            GetTransform()->Parent()->GetSceneObject()->GetComponent<ScrollView>(Search::Above);
        // The view around needs OnBeginDrag before its first OnDrag. exchange returns the old
        // value, so the call is made the first time and skipped after that.
        if (!std::exchange(HandsOn, true)) outer->OnBeginDrag(event);
        outer->OnDrag(event);
    }
    bool IsMine = false;
    bool HandsOn = false;
};

struct ScrollViewTest : UiTest {
    template <class View = ScrollView>
    static Ref<View> MakeView(Ref<SceneObject> object, Vector2 contentSize) {
        object->AddComponent<Mask>();
        const Ref<View> view = object->AddComponent<View>();
        view->SetContent(Box("content", object, {}, contentSize)->GetRect());
        // Starts at the upper left end of the content.
        view->SetPosition({0, 1});
        return view;
    }
    Ref<ScrollView> View = MakeView(Box("view", Screen, {}, {400, 300}), {400, 900});
};

TEST_F(ScrollViewTest, FollowsTheFinger) {
    View->SetInertia(false);
    View->SetScrolls(false, true);
    const float top = View->Content()->AnchoredPosition().y;
    TouchDown("view");
    TouchMove({0, 20});
    EXPECT_EQ(View->Content()->AnchoredPosition().y, top) << "it moves from where the drag begins";
    // The content moves by 100 and not 120, as the first 20 went into starting the drag. The 30
    // sideways are ignored because horizontal scrolling is off.
    TouchMove({30, 100});
    EXPECT_EQ(View->Content()->AnchoredPosition(), Vector2(0, top + 100));
    TouchUp();
    Frames(10);
    EXPECT_EQ(View->Content()->AnchoredPosition().y, top + 100);
}

TEST_F(ScrollViewTest, FollowsTheWheelOfTheMouse) {
    const float top = View->Content()->AnchoredPosition().y;
    // The wheel takes a point on the screen, while the transform gives a position in the world.
    const Vector2 middle = Screen->GetComponent<Canvas>(Search::Above)->ToScreen(View->GetTransform()->Position());
    const auto turn = [&](float steps, Vector2 at) {
        Input::TurnWheel(steps, at);
        Frames(60);
        // The result is the whole distance from the top, not that of the last turn. Two steps down
        // make 240, and one step back leaves 120.
        return View->Content()->AnchoredPosition().y - top;
    };
    EXPECT_EQ(turn(-1, {1, 1}), 0) << "the mouse is elsewhere";
    EXPECT_NEAR(turn(-2, middle), 240, 0.1f);
    EXPECT_NEAR(turn(1, middle), 120, 0.1f);
    // The content is 900 high and the view 300, so it stops at 600.
    EXPECT_NEAR(turn(-50, middle), 600, 0.1f) << "as far as there is something to see";
    EXPECT_NEAR(turn(50, middle), 0, 0.1f);
}

TEST_F(ScrollViewTest, CanBeSetBeforeItIsSeen) {
    const Vector2 top = View->Content()->AnchoredPosition();
    View->SetPosition({0, 0});
    // At scale zero the view takes up no room on the screen, as in a window that is yet to grow.
    // The position must still be worked out from the sizes.
    View->GetTransform()->SetLocalScale({0, 0, 0});
    Frames(2);
    View->SetPosition({0, 1});
    EXPECT_EQ(View->Content()->AnchoredPosition(), top);
}

TEST_F(ScrollViewTest, SpringsBackToItsEnd) {
    const float top = View->Content()->AnchoredPosition().y;
    TouchDown("view");
    // This starts the drag, and the next move pulls the content 100 beyond its top end.
    TouchMove({0, -20});
    TouchMove({0, -100});
    const float drawn = top - View->Content()->AnchoredPosition().y;
    EXPECT_GT(drawn, 20);
    EXPECT_LT(drawn, 100) << "it gives way less and less";
    TouchUp();
    RunUntil([&] { return std::abs(View->Content()->AnchoredPosition().y - top) < 0.01f; }, 60);
}

TEST_F(ScrollViewTest, GoesOnForAWhile) {
    // With hard ends the remaining speed can't carry the content past the bottom, so the position
    // stays at 0 or above.
    View->SetEnds(ScrollEnds::Hard);
    TouchDown("view");
    for (int i = 0; i < 6; ++i) TouchMove({0, 15});
    TouchUp();
    const float left = View->Position().y;
    Frames(5);
    EXPECT_LT(View->Position().y, left - 0.02f);
    RunUntil([&] { return View->Velocity() == Vector2(); });
    EXPECT_GE(View->Position().y, 0);
    TouchDown("view");
    EXPECT_EQ(View->Velocity(), Vector2());
}

// The finger was lifted before the view was told about its first movement.
TEST_F(ScrollViewTest, FollowsAFingerThatIsQuickerThanAFrame) {
    const float top = View->Content()->AnchoredPosition().y;
    TouchDown("view");
    // Moves the touch without running a frame, so the release arrives before the view has heard of
    // the movement. The view must still follow, and keep some speed afterwards.
    Input::Move(0, Input::FindTouch(0)->Position + Vector2(0, 100));
    TouchUp();
    const float moved = View->Content()->AnchoredPosition().y;
    EXPECT_GT(moved, top + 50);
    Frames(5);
    EXPECT_GT(View->Content()->AnchoredPosition().y, moved);
}

TEST_F(ScrollViewTest, AnInnerViewHandsDragsOn) {
    View->SetInertia(false);
    // The content is now wider than the view and no higher, which leaves 900 - 400 = 500 units to
    // scroll sideways and none up or down.
    View->Content()->SetSizeDelta({900, 300});
    View->SetPosition({0, 1});
    const Ref<NestedView> inner =
        MakeView<NestedView>(Box("inner", View->Content()->GetSceneObject(), {-300, 0}, {200, 200}), {200, 500});
    inner->SetInertia(false);
    Drag("inner", {-100, 10});
    // The start of the drag uses up 20 of the 100, and 80 / 500 = 0.16.
    EXPECT_NEAR(View->Position().x, 0.16f, 0.01f);
    EXPECT_EQ(inner->Position().y, 1);
    Drag("inner", {5, 100});
    EXPECT_NEAR(View->Position().x, 0.16f, 0.01f);
    // The inner content has 500 - 200 = 300 units to scroll, and again 80 of the 100 count.
    EXPECT_NEAR(inner->Position().y, 1 - 80 / 300.0f, 0.01f);
}

TEST_F(ScrollViewTest, ACancelledDragLetsGoOfTheView) {
    TouchDown("view");
    TouchMove({0, -50});
    TouchMove({0, -50});
    const float drawn = View->Position().y;
    // The finger stays down, but its later moves no longer reach the view. The content was pulled
    // past its top, so it springs back to 1.
    Pointers::CancelDrags();
    TouchMove({0, -50});
    EXPECT_EQ(View->Position().y, drawn);
    TouchUp();
    RunUntil([&] { return std::abs(View->Position().y - 1) < 1e-4f; }, 60);
}

TEST_F(ScrollViewTest, CodeCanDragToo) {
    // No touch stands behind this event, so the view has to work from the positions in it alone:
    // 60 of 600 units take it from 1 to 0.9.
    PointerEvent event;
    event.Position = {960, 540};
    View->OnBeginDrag(event);
    event.Position.y += 60;
    View->OnDrag(event);
    View->OnEndDrag(event);
    EXPECT_NEAR(View->Position().y, 0.9f, 1e-4f);
}

TEST_F(ScrollViewTest, BarsShowAndMoveIt) {
    const Ref<SceneObject> track = Box("bar", Screen, {300, 0}, {20, 300});
    const Ref<ScrollBar> bar = track->AddComponent<ScrollBar>();
    // Value 1 is then at the upper end, as it is for the view's position.
    bar->SetDirection(SlideDirection::Up);
    bar->SetHandle(Box("handle", track, {}, {0, 0})->GetRect());
    View->SetBars(nullptr, bar);
    Frames(2);
    // 300 / 900 of the track's 300 is 100.
    EXPECT_NEAR(bar->Handle()->Size().y, 100, 0.01f) << "a third of the content is in sight";
    EXPECT_EQ(bar->Value(), 1);
    Drag("handle", {0, -100});
    // The handle can travel 300 - 100 = 200, so 100 down is half the way.
    EXPECT_NEAR(View->Position().y, 0.5f, 1e-4f);
    // The content is now 200 high in a view of 300, so the view switches its bar off.
    View->Content()->SetSizeDelta({400, 200});
    Frames(2);
    EXPECT_FALSE(track->IsActive()) << "there is nothing to scroll";
}

} // namespace
} // namespace engine

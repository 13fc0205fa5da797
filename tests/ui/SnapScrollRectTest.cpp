/*
 * Checks how pages turn by drag, wheel and call, how drags are shared between nested and
 * neighbouring scroll views, and how layouts place children on an arc or bend a row. The fixture
 * shows one of three pages and writes page changes and finished scrolls into a single list, so a
 * test can compare both what was reported and in which order. Drags go straight to the pointer
 * handlers, and the frames after them give the page time to settle.
 */
#include "ui/lists/SnapScrollRect.h"

#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerEvent.h"
#include "ui/layouts/BentLayoutGroups.h"
#include "ui/layouts/RadialLayoutGroup.h"
#include "ui/lists/ScrollViewChildScrollRect.h"

#include <numbers>

namespace {

struct SnapScrollRectTest : GameTest {
    Ref<SnapScrollRect> Pages;
    // Gets the plain page number when the index changes and 100 plus the page when a scroll
    // finishes: {2, 102} means page 2 was chosen, then reached.
    List<int32_t> Told = List<int32_t>::Empty();

    SnapScrollRectTest() {
        const Ref<SceneObject> canvas = SceneObject::CreateRect("Canvas");
        canvas->AddComponent<Canvas>();
        const Ref<SceneObject> view = SceneObject::CreateRect("View", canvas->GetTransform());
        view->GetTransform()->AsRect()->SetSizeDelta({100, 100});
        const Ref<SceneObject> content = SceneObject::CreateRect("Content", view->GetTransform());
        // Three pages of 100 in a window of 100 leave 200 to scroll, so pages 0, 1 and 2 lie at
        // positions 0, 0.5 and 1.
        content->GetTransform()->AsRect()->SetSizeDelta({300, 100});
        Pages = view->AddComponent<SnapScrollRect>();
        Pages->SetContent(content->GetTransform()->AsRect());
        Pages->SetScrolls(true, false);
        Pages->OnChangeIndex.Set(Process, [this](Vector2Int page) { Told.Add(page.x); });
        Pages->OnScrollFinish.Set(Process, [this](Vector2Int page) { Told.Add(100 + page.x); });
        Pages->SetPageNum({3, 0});
        // Starts in the middle, with a neighbour on both sides. This jump must leave nothing in
        // Told, or the first test fails.
        Pages->ScrollTo({1, 0}, true);
        Frames(2);
    }
    void Drag(float by) {
        PointerEvent event{.Finger = 0, .Movement = {by, 0}};
        Pages->OnPotentialDrag(event);
        Pages->OnBeginDrag(event);
        // The position moves only after OnBeginDrag, so the drag has a starting point to be
        // measured from.
        event.Position.x += by;
        Pages->OnDrag(event);
        Pages->OnEndDrag(event);
        Frames(120);
    }
};

TEST_F(SnapScrollRectTest, TurnsOnePageAtATime) {
    EXPECT_EQ(Pages->Position().x, 0.5f);
    Drag(-29); // too short to count as a drag
    EXPECT_EQ(Told, List<int32_t>::Empty());
    Drag(-95);
    EXPECT_EQ(Told, (List<int32_t>{2, 102}));
    EXPECT_EQ(Pages->Position().x, 1);
    Drag(-95);
    EXPECT_EQ(Pages->Page().x, 2) << "there is no other";
    Told.Clear();
    // Page 3 is out of range, since the last one is 2. Only the scroll to page 0 may report, with
    // a finish and no index change.
    Pages->ScrollTo({3, 0});
    Pages->ScrollTo({0, 0});
    Frames(120);
    EXPECT_EQ(Told, List<int32_t>{100});
    EXPECT_EQ(Pages->Position().x, 0);
}

// The direction of the first movement decides whether the list or the pages around it scroll.
TEST_F(SnapScrollRectTest, HandsDragsToTheListThatIsMeant) {
    const Ref<SceneObject> view = SceneObject::CreateRect("List", Pages->Content());
    view->GetTransform()->AsRect()->SetSizeDelta({100, 100});
    const Ref<SceneObject> content = SceneObject::CreateRect("Rows", view->GetTransform());
    content->GetTransform()->AsRect()->SetSizeDelta({100, 400});
    const auto list = view->AddComponent<ScrollViewChildScrollRect>();
    list->SetContent(content->GetTransform()->AsRect());
    list->SetScrolls(false, true);
    list->ParentScrollRect = Pages;
    const auto drag = [&](Vector2 by) {
        PointerEvent event{.Finger = 0};
        // Movement is still zero here, so the list can learn the direction only from the first
        // OnDrag.
        list->OnPotentialDrag(event);
        list->OnBeginDrag(event);
        for (int i = 0; i < 4; ++i) {
            event.Movement = by;
            event.Position = event.Position + by;
            list->OnDrag(event);
        }
        list->OnEndDrag(event);
        Frames(120);
    };
    const float before = list->Position().y;
    // Four steps add up to {-96, 16}, mainly sideways: the page turns and the rows stay.
    drag({-24, 4});
    EXPECT_EQ(Pages->Page().x, 2);
    EXPECT_EQ(list->Position().y, before);
    drag({4, 24});
    EXPECT_EQ(Pages->Page().x, 2);
    EXPECT_NE(list->Position().y, before);
}

TEST_F(SnapScrollRectTest, StaysOnItsPageInAWindowOfAnotherShape) {
    Pages->Viewport()->SetSizeDelta({200, 100});
    Pages->Content()->SetSizeDelta({600, 100});
    // Pushes the content off its page without a drag. The frames below must bring it back by
    // themselves.
    Pages->Content()->SetAnchoredPosition({60, 0});
    EXPECT_NE(Pages->Position().x, 0.5f);
    Frames(120);
    EXPECT_EQ(Pages->Position().x, 0.5f);
    Told.Clear();
    Pages->TurnWheel(-1);
    Frames(120);
    EXPECT_EQ(Told, (List<int32_t>{2, 102}));
}

TEST_F(SnapScrollRectTest, ADragThatIsCutOffStopsNoOtherView) {
    const Ref<SceneObject> view = SceneObject::CreateRect("Other", Pages->GetTransform()->Parent());
    view->GetTransform()->AsRect()->SetSizeDelta({100, 100});
    const Ref<SceneObject> content = SceneObject::CreateRect("Wide", view->GetTransform());
    content->GetTransform()->AsRect()->SetSizeDelta({500, 100});
    const auto other = view->AddComponent<ExclusionScrollRect>();
    other->SetContent(content->GetTransform()->AsRect());
    Pages->AddExclusionScrollRect(other);
    // Leaves out OnEndDrag on purpose: Pages still counts as dragged and holds the other view back
    // until it is deactivated.
    const auto drag = [](ExclusionScrollRect& each) {
        PointerEvent event{.Finger = 0, .Movement = {-60, 0}};
        each.OnBeginDrag(event);
        event.Position.x -= 60;
        each.OnDrag(event);
    };
    const float before = other->Position().x;
    drag(*Pages);
    drag(*other);
    EXPECT_EQ(other->Position().x, before);
    Pages->GetSceneObject()->SetActive(false); // as if the dialog was closed during the drag
    drag(*other);
    EXPECT_NE(other->Position().x, before);
}

TEST_F(SnapScrollRectTest, SetsChildrenOutOnAnArc) {
    const struct {
        Alignment Aligned;
        Vector2 Middle; // the centre of the circle, in multiples of its radius
    } cases[] = {{Alignment::MiddleCenter, {0, 0}}, {Alignment::UpperLeft, {1, -1}}, {Alignment::LowerRight, {-1, 1}}};
    const Ref<SceneObject> arc = SceneObject::CreateRect("Arc", Pages->GetTransform()->Parent());
    for (int i = 0; i < 3; ++i) SceneObject::CreateRect("Child", arc->GetTransform());
    const auto group = arc->AddComponent<RadialLayoutGroup>();
    for (const auto& row : cases) {
        group->SetChildAlignment(row.Aligned);
        Frames(2);
        for (int i = 0; i < 3; ++i) {
            // Angles run clockwise from straight up. Child 2 is at 210 degrees, so around a centre
            // of {0, 0} it belongs at 500 * (-0.5, -0.866) = (-250, -433).
            const float angle = static_cast<float>(180 + 15 * i) * std::numbers::pi_v<float> / 180;
            const Vector2 expected = (Vector2(std::sin(angle), std::cos(angle)) + row.Middle) * 500;
            EXPECT_LT(Distance(arc->GetTransform()->Children()[i]->AsRect()->AnchoredPosition(), expected), 0.1f) << i;
        }
    }
}

TEST_F(SnapScrollRectTest, BendsRows) {
    const auto offsets = [](const auto& line, int32_t count) {
        List<int32_t> all = List<int32_t>::Empty();
        for (int32_t i = 0; i < count; ++i) all.Add(static_cast<int32_t>(std::round(line.OffsetOf(i, count))));
        return all;
    };
    EXPECT_EQ(offsets(RowWave{.MaxDistance = 100}, 5), (List<int32_t>{0, 50, 100, 50, 0}));
    EXPECT_EQ(offsets(RowWave{.MaxDistance = 100, .LoopCount = 1}, 5), (List<int32_t>{0, 100, 0, -100, 0}));
    // A row of one has no distance between first and last to divide by, and must still get 0.
    EXPECT_EQ(offsets(RowWave{.MaxDistance = 100}, 1), List<int32_t>{0});
    // The values fit i * 10 * 2^(i - 1): for i = 3 that is 3 * 10 * 4 = 120.
    EXPECT_EQ(offsets(RowSlope{.Shift = 10, .Multiple = 2}, 4), (List<int32_t>{0, 10, 40, 120}));
}

} // namespace

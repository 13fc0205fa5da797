/*
 * Checks where layout groups put their children and when they run again. Most tests add a group to
 * the shared 400x100 panel, put boxes in it and compare positions and sizes after a change.
 * Several read sizes straight after a change without running a frame, which works because reading
 * brings the layout up to date. Others count runs, or go through frames first.
 */
#include "engine/anim/AnimatedValue.h"
#include "engine/anim/AnimationTrack.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RowLayoutGroup.h"
#include "engine/ui/SizeFitter.h"

namespace engine {
namespace {

struct LayoutTest : GameTest {
    static Ref<RectTransform> Box(const char* name, Vector2 size, Ref<Transform> parent = {}) {
        const Ref<RectTransform> rect = SceneObject::CreateRect(name, parent)->GetRect();
        rect->SetSizeDelta(size);
        return rect;
    }
    // Returns the left and upper edges of the children within the group, and their sizes.
    static std::string Places(Ref<RectTransform> group) {
        std::string places;
        const Rect area = group->GetRect();
        for (const Ref<Transform>& child : group->Children()) {
            const Rect rect = child->AsRect()->GetRect();
            const Vector3 at = child->LocalPosition();
            // A child's position is that of its pivot and y points up, so the left edge is at.x +
            // rect.x measured from the group's left edge, and the upper edge is measured down from
            // the group's top. With centred pivots, a 50x20 child at (-165, 36) in the 400x100
            // panel gives -165 - 25 + 200 = 10 and 50 - (36 + 10) = 4.
            places += Format("{0},{1} {2}x{3}; ", at.x + rect.x - area.x, area.Max().y - (at.y + rect.Max().y),
                             rect.width, rect.height)
                          .Str();
        }
        return places;
    }

    Ref<RectTransform> Panel = Box("panel", {400, 100});
};

TEST_F(LayoutTest, ARowPlacesItsChildrenByTheirAlignment) {
    const Ref<HorizontalLayoutGroup> row = Panel->AddComponent<HorizontalLayoutGroup>();
    for (const float width : {50.0f, 100.0f}) Box("child", {width, 20}, Panel);
    row->SetExpands(false, false);
    // The order is left, right, top, bottom, as the expected places show.
    row->SetPadding({10, 20, 4, 8});
    row->SetSpacing(5);
    EXPECT_EQ(Places(Panel), "10,4 50x20; 65,4 100x20; ");
    row->SetChildAlignment(Alignment::LowerRight);
    // The row takes 50 + 5 + 100 = 155, so it starts at 400 - 20 - 155 = 225. Its top is 100 - 8 -
    // 20 = 72.
    EXPECT_EQ(Places(Panel), "225,72 50x20; 280,72 100x20; ");
    row->SetReversed(true);
    // Places still lists the children in sibling order. The wide one now comes first at 225, and
    // the narrow one follows at 225 + 100 + 5 = 330.
    EXPECT_EQ(Places(Panel), "330,72 50x20; 225,72 100x20; ");
}

TEST_F(LayoutTest, AColumnSharesOutItsHeightByWhatTheChildrenWant) {
    const Ref<VerticalLayoutGroup> column = Panel->AddComponent<VerticalLayoutGroup>();
    column->SetControlsSize(true, true);
    column->SetExpands(true, false);
    const Ref<LayoutElement> fixed = Box("fixed", {1, 1}, Panel)->AddComponent<LayoutElement>();
    const Ref<LayoutElement> growing = Box("growing", {1, 1}, Panel)->AddComponent<LayoutElement>();
    fixed->SetMinSize({0, 10});
    fixed->SetPreferredSize({0, 30});
    growing->SetPreferredSize({0, 40});
    growing->SetFlexibleSize({0, 1});
    // The preferred heights add up to 70 of 100. The 30 left over go to the child with a flexible
    // size: 40 + 30 = 70.
    EXPECT_EQ(Places(Panel), "0,0 400x30; 0,30 400x70; ");
    Panel->SetSizeDelta({400, 40});
    // The least heights add up to 10 and the preferred ones to 70, so a height of 40 lies at (40 -
    // 10) / (70 - 10) = 0.5. That gives 10 + 0.5 * 20 = 20 and 0 + 0.5 * 40 = 20.
    EXPECT_EQ(Places(Panel), "0,0 400x20; 0,20 400x20; ") << "halfway between the least and the preferred sizes";
}

TEST_F(LayoutTest, AGridFillsItsCellsFromAnyCorner) {
    const Ref<GridLayoutGroup> grid = Panel->AddComponent<GridLayoutGroup>();
    grid->SetCellSize({100, 20});
    grid->SetSpacing({10, 5});
    for (int i = 0; i < 4; ++i) Box("cell", {1, 1}, Panel);
    // Three cells and two gaps need 320 of the 400, a fourth would need 430. The second row starts
    // at 20 + 5 = 25.
    EXPECT_EQ(Places(Panel), "0,0 100x20; 110,0 100x20; 220,0 100x20; 0,25 100x20; ") << "three fit into a row";
    grid->SetStartCorner(GridCorner::LowerRight);
    // The block of cells stays at the panel's upper left and just the order of filling turns
    // round, so the first cell gets the place at 220,25.
    EXPECT_EQ(Places(Panel), "220,25 100x20; 110,25 100x20; 0,25 100x20; 220,0 100x20; ");
    grid->SetStartCorner(GridCorner::UpperLeft);
    grid->SetStartAxis(Axis::Vertical);
    grid->SetConstraint(GridConstraint::FixedRowCount, 2);
    EXPECT_EQ(Places(Panel), "0,0 100x20; 0,25 100x20; 110,0 100x20; 110,25 100x20; ");
}

TEST_F(LayoutTest, OnlyActiveChildrenTakePart) {
    const Ref<HorizontalLayoutGroup> row = Panel->AddComponent<HorizontalLayoutGroup>();
    row->SetExpands(false, false);
    const Ref<RectTransform> first = Box("first", {50, 20}, Panel), second = Box("second", {50, 20}, Panel);
    const auto placeOfSecond = [&] {
        Frames();
        // The second child is 50 wide with its pivot in the middle, so taking off 25 gives its
        // left edge.
        return second->AnchoredPosition().x - 25;
    };
    EXPECT_EQ(placeOfSecond(), 50);
    first->GetSceneObject()->SetActive(false);
    EXPECT_EQ(placeOfSecond(), 0);
    first->GetSceneObject()->SetActive(true);
    EXPECT_EQ(placeOfSecond(), 50);
    first->AddComponent<LayoutElement>()->SetIgnoresLayout(true);
    EXPECT_EQ(placeOfSecond(), 0);
    Destroy(first->GetComponent<LayoutElement>());
    EXPECT_EQ(placeOfSecond(), 50);
    second->SetSiblingIndex(0);
    EXPECT_EQ(placeOfSecond(), 0);
    // It goes back behind the first child, so that destroying that one has a gap to close.
    second->SetSiblingIndex(1);
    Destroy(first->GetSceneObject());
    EXPECT_EQ(placeOfSecond(), 0);
    // A place that no layout would give shows that switching the panel off and on really runs the
    // layout again.
    second->SetAnchoredPosition({999, 0});
    Panel->GetSceneObject()->SetActive(false);
    Panel->GetSceneObject()->SetActive(true);
    EXPECT_EQ(placeOfSecond(), 0) << "switching an object off and on lays it out anew";
}

// A list in a panel in a balloon: each of them grows with its content.
TEST_F(LayoutTest, SizesAreUpToDateWhenTheyAreRead) {
    const auto fit = [](Ref<RectTransform> rect) {
        const Ref<VerticalLayoutGroup> column = rect->AddComponent<VerticalLayoutGroup>();
        column->SetExpands(false, false);
        column->SetPadding({1, 1, 1, 1});
        rect->AddComponent<SizeFitter>()->SetFits(true, true);
    };
    const Ref<RectTransform> list = Box("list", {0, 0}, Panel);
    fit(Panel);
    fit(list);
    Box("row", {70, 20}, list);
    const Ref<RectTransform> row = Box("row", {50, 20}, list);
    // The list is 70 + 2 wide and 20 + 20 + 2 high with its padding, and the panel adds another 2
    // both ways: 74x44. No frame has run, so reading the panel's size has to settle the inner list
    // first.
    EXPECT_EQ(Panel->Size(), Vector2(74, 44));
    row->SetSizeDelta({100, 30});
    EXPECT_EQ(list->Size(), Vector2(102, 52));
    EXPECT_EQ(Panel->Size(), Vector2(104, 54));
}

TEST_F(LayoutTest, GroupsFurtherInFollowStretchedParents) {
    const Ref<RectTransform> frame = Box("frame", {0, 0}, Panel), inner = Box("inner", {0, 0}, frame);
    for (const Ref<RectTransform>& rect : {frame, inner}) {
        // Anchors from 0 to 1 with a size delta of zero make the rectangle as large as its parent.
        rect->SetAnchorMin({0, 0});
        rect->SetAnchorMax({1, 1});
    }
    inner->AddComponent<HorizontalLayoutGroup>()->SetControlsSize(true, true);
    const Ref<RectTransform> child = Box("child", {0, 0}, inner);
    EXPECT_EQ(child->Size(), Vector2(400, 100));
    Panel->SetSizeDelta({300, 90});
    EXPECT_EQ(child->Size(), Vector2(300, 90));
    // The group sits one level below the object that moves, and its child must still take the new
    // parent's 200x80.
    frame->SetParent(Box("other", {200, 80}), false);
    EXPECT_EQ(child->Size(), Vector2(200, 80));
}

TEST_F(LayoutTest, FollowsAnimatedSizes) {
    const Ref<HorizontalLayoutGroup> row = Panel->AddComponent<HorizontalLayoutGroup>();
    row->SetControlsSize(true, false);
    row->SetExpands(false, false);
    const Ref<RectTransform> child = Box("child", {50, 20}, Panel);
    child->AddComponent<LayoutElement>()->SetPreferredSize({50, 20});
    EXPECT_EQ(child->Size().x, 50);
    // The line runs from 50 at time 0 to 150 at time 1, so at 0.5 it writes 100. The layout has to
    // notice this write although no setter is called here.
    const AnimationTrack track{"child", "LayoutElement", "PreferredSize.x", {Curve::Linear(0, 50, 1, 150)}};
    AnimatedValue(*Panel, track).Write(track, 0.5f, 1);
    EXPECT_EQ(child->Size().x, 100);
}

struct Restless : LayoutGroup {
    void PlaceChildren(Axis axis) override {
        // The layout places children once for each axis, so counting one axis makes Runs the
        // number of layouts.
        if (axis == Axis::Horizontal) ++Runs;
        // Growing its own size inside the layout gives a reason for yet another one, so this group
        // never settles.
        if (axis == Axis::Horizontal && Grows) GetTransform()->AsRect()->SetSize({OwnSize(axis) + 1, 10});
    }
    int Runs = 0;
    bool Grows = false;
};

TEST_F(LayoutTest, RunsOnlyForWhatChanged) {
    const Ref<Restless> group = Panel->AddComponent<Restless>();
    const Ref<RectTransform> child = Box("child", {5, 5}, Panel);
    Frames(3);
    EXPECT_EQ(group->Runs, 1);
    // Moving the child or the panel, or adding a box elsewhere, changes no size that the group
    // depends on, so the count stays at 1.
    child->SetAnchoredPosition({1, 1});
    Panel->SetAnchoredPosition({1, 1});
    Box("elsewhere", {5, 5});
    Frames();
    EXPECT_EQ(group->Runs, 1);
    Layout::RebuildNow(Panel);
    EXPECT_EQ(group->Runs, 2);
    group->Grows = true;
    Panel->SetSizeDelta({1, 1});
    Frames();
    // The bound is loose on purpose: it checks that the repeats end, not how many there are.
    EXPECT_LT(group->Runs, 20) << "a layout that never settles does not stop the game";
}

} // namespace
} // namespace engine

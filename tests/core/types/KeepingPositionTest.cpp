/*
 * Changes the pivot and anchors of a rectangle inside a parent and checks that its corners stay
 * where they were in the world. The corners are measured once at the start, and the changes build
 * on each other, so a later step begins with the anchors and pivot that the earlier ones left.
 */
#include "core/types/KeepingPosition.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"

namespace {

struct KeepingPositionTest : GameTest {};

TEST_F(KeepingPositionTest, MovesNoCorner) {
    const Ref<RectTransform> parent = SceneObject::CreateRect("parent")->GetRect();
    parent->SetSizeDelta({400, 200});
    const Ref<RectTransform> rect = SceneObject::CreateRect("rect", parent)->GetRect();
    rect->SetAnchorMin({0.25f, 0});
    rect->SetSizeDelta({60, 40});
    rect->SetAnchoredPosition({10, -5});

    // A share of 0 gives the lowest corner of the area and a share of 1 the highest.
    const auto corner = [&](Vector2 share) {
        const Rect area = rect->GetRect();
        return Vector2(rect->ToWorld(area.Min() + area.Size() * share));
    };
    const Vector2 min = corner(Vector2::Zero), max = corner(Vector2::One);
    const auto change = [&](const char* name, auto change) {
        change();
        EXPECT_TRUE(Same(corner(Vector2::Zero), min) && Same(corner(Vector2::One), max)) << name;
    };
    change("pivot", [&] { Types::SetPivotWithKeepingPosition(rect, 0.2f, 1); });
    change("anchors", [&] { Types::SetAnchorWithKeepingPosition(rect, 0, 0.5f, 1, 0.75f); });
    change("pivot of a stretched one", [&] { Types::SetPivotWithKeepingPosition(rect, Vector2(0, 0)); });
    // Two numbers put both anchors on one point, which ends the stretching set up before.
    change("one anchor", [&] { Types::SetAnchorWithKeepingPosition(rect, 1, 1); });
    EXPECT_EQ(rect->AnchorMin(), Vector2::One);
}

} // namespace

/*
 * Tries the helpers that set, add, subtract, multiply, divide or take remainders of single parts
 * of a transform. The fixture offers a plain transform and a rectangle, since the rectangle
 * helpers must work on one and leave the other unchanged. Values are written through a helper and
 * compared through the engine's own getters, mostly with numbers that floats hold exactly.
 */
#include "core/define/Common.h"
#include "core/extensions/RectTransformExtensions.h"
#include "core/extensions/TransformExtensions.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"

namespace {

using Define::Common::Axis;
using Define::Common::PivotCross;
using Define::Common::PivotSlant;

struct TransformExtensionsTest : GameTest {
    Ref<SceneObject> Object = SceneObject::Create("object");
    Ref<Transform> Place = Object->GetTransform();
    Ref<RectTransform> Area = SceneObject::CreateRect("area")->GetRect();
};

TEST_F(TransformExtensionsTest, ChangesSomePartsOrAll) {
    // Sets the starting position before every change, so the lines below do not depend on each
    // other.
    const auto after = [&](Vector3 before, auto change) {
        Place->SetLocalPosition(before);
        change();
        return Place->LocalPosition();
    };
    // Setting two numbers clears z to 0, whereas adding, multiplying or taking the remainder with
    // two numbers keeps it.
    EXPECT_EQ(after({1, 2, 5}, [&] { SetLocalPosition(Place, 3, 4); }), Vector3(3, 4, 0));
    EXPECT_EQ(after({1, 2, 5}, [&] { SetLocalPosition(Object, Vector2(3, 4)); }), Vector3(3, 4, 0));
    EXPECT_EQ(after({1, 2, 5}, [&] { SetLocalPosition(Place, {3, 4, 6}); }), Vector3(3, 4, 6));
    EXPECT_EQ(after({1, 2, 5}, [&] { SetLocalPosition(Place, Axis::Y, 9); }), Vector3(1, 9, 5));
    EXPECT_EQ(after({1, 2, 5}, [&] { AddLocalPosition(Place, 3, 4); }), Vector3(4, 6, 5));
    EXPECT_EQ(after({1, 2, 5}, [&] { SubLocalPosition(Place, Vector3(1, 1, 1)); }), Vector3(0, 1, 4));
    EXPECT_EQ(after({1, 1, 7}, [&] { MulPosition(Place, 2, 2); }), Vector3(2, 2, 7));
    EXPECT_EQ(after({5, 7, 9.5f}, [&] { RemPosition(Place, 2, 2); }), Vector3(1, 1, 9.5f));
    // A zero divisor acts like 1: the remainder of -3.75 is -0.75, with the sign of the dividend.
    // In the division below, 3 stays 3 for the same reason.
    EXPECT_EQ(after({-3.75f, 0, 0}, [&] { RemLocalPosition(Place, Axis::X, 0); }), Vector3(-0.75f, 0, 0));
    EXPECT_EQ(after({3, 4, 8}, [&] { DivLocalPosition(Place, 0, 2, 4); }), Vector3(3, 2, 2));
    // Axis values that do not name a part of the position must leave it as it was.
    for (const int unknown : {3, 7, -1})
        EXPECT_EQ(after({1, 2, 5}, [&] { SetLocalPosition(Place, Axis(unknown), 9); }), Vector3(1, 2, 5)) << unknown;
}

TEST_F(TransformExtensionsTest, Scales) {
    SetLocalScale(Place, 2);
    EXPECT_EQ(Place->LocalScale(), Vector3(2, 2, 2));
    MulLocalScale(Place, 0.5f);
    EXPECT_EQ(Place->LocalScale(), Vector3(1, 1, 1));
    SetLocalScale(Place, 1, 2, 3);
    PowLocalScale(Place, Axis::Z, 2);
    EXPECT_EQ(Place->LocalScale(), Vector3(1, 2, 9));
}

TEST_F(TransformExtensionsTest, Turns) {
    SetLocalRotation(Place, 0, 0.6f, 0, 0.8f);
    // Only w is replaced and the quaternion is not normalised afterwards, so y stays exactly 0.6.
    SetLocalRotation(Place, Axis::W, 1);
    EXPECT_EQ(Place->LocalRotation(), (Quaternion{0, 0.6f, 0, 1}));
    SetLocalEulerAngles(Place, 10, 20, 30);
    // Five small steps, 30 + 5 * 6 = 60, would show any drift in x and y if the angles were worked
    // out anew from the rotation each time.
    for (int i = 0; i < 5; ++i) AddLocalEulerAngles(Place, Axis::Z, 6);
    EXPECT_EQ(Place->LocalEulerAngles(), Vector3(10, 20, 60));
}

TEST_F(TransformExtensionsTest, ChangesRectangles) {
    // Passed as the base type, so the helper has to find the rectangle by itself.
    const Ref<Component> component = Area;
    SetSizeDelta(component, 100, 50);
    // Zero leaves the width at 100, and 50 / 2 gives 25.
    DivSizeDelta(component, 0, 2);
    EXPECT_EQ(Area->SizeDelta(), Vector2(100, 25));
    SetAnchoredPosition(Area, {45, 70});
    RemAnchoredPosition(Area, Axis::Y, 30);
    // The anchored position has only two parts, so Z changes nothing here; the 3D variant below
    // does reach z.
    SetAnchoredPosition(Area, Axis::Z, 4);
    EXPECT_EQ(Area->AnchoredPosition(), Vector2(45, 10));
    SetAnchoredPosition3D(Area, Axis::Z, 5);
    EXPECT_EQ(Area->LocalPosition(), Vector3(45, 10, 5));

    // A plain transform has no size, so the call must pass without effect.
    SetSizeDelta(Place, 1, 1);
    EXPECT_EQ(Place->LocalScale(), Vector3::One);
}

TEST_F(TransformExtensionsTest, SetsAnchorsAndPivots) {
    SetAnchorMin(Area, 0.5f, 0.2f);
    SetAnchorMax(Area, 0.5f, 0.8f);
    // Z has no anchors. X then spreads from 0 to 1 while the y anchors keep 0.2 and 0.8.
    SetStretch(Area, Axis::Z);
    EXPECT_EQ(Area->AnchorMin(), Vector2(0.5f, 0.2f));
    SetStretch(Area, Axis::X);
    EXPECT_EQ(Area->AnchorMin(), Vector2(0, 0.2f));
    EXPECT_EQ(Area->AnchorMax(), Vector2(1, 0.8f));
    SetPivot(Area, PivotCross::Left);
    EXPECT_EQ(Area->Pivot(), Vector2(0, 0.5f));
    // Pivots count from the lower left corner, so bottom right is (1, 0).
    SetPivot(Area, PivotSlant::BottomRight);
    EXPECT_EQ(Area->Pivot(), Vector2(1, 0));
}

} // namespace

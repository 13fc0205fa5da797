/*
 * Checks the math value types against results worked out by hand or against their own inverse
 * operations. Rotations and matrices go mostly through ExpectNear or another tolerance because
 * they collect rounding errors, while EXPECT_EQ marks the places where the exact value counts.
 */
#include <gtest/gtest.h>

#include "engine/values/Bounds.h"
#include "engine/values/Color.h"
#include "engine/values/Curve.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector3Int.h"

#include <limits>

namespace engine {

// GoogleTest finds PrintTo through the namespace of its argument, so this stands outside the
// unnamed namespace. Failures then show the components.
static void PrintTo(Vector3 v, std::ostream* out) { *out << v.x << ", " << v.y << ", " << v.z; }

namespace {

// Limits the length of the difference, not each component. A NaN fails too, since it is not less
// than anything.
void ExpectNear(Vector3 a, Vector3 b) { EXPECT_LT(Distance(a, b), 1e-4f) << testing::PrintToString(a); }

TEST(Vector3, SameBearsRoundingAndEqualityDoesNot) {
    // b is off by about 0.000004 and c by about 0.0001, so the tolerance of Same must lie between
    // the two.
    const Vector3 a = {1, 2, 3}, b = {1, 2, 3.000004f}, c = {1, 2, 3.0001f};
    EXPECT_NE(a, b);
    EXPECT_TRUE(Same(a, b));
    EXPECT_FALSE(Same(a, c));
    // A vector without length has no direction, and gives zero instead of the NaN of a division by
    // zero.
    EXPECT_EQ(Vector3().Normalized(), Vector3::Zero);
}

TEST(Quaternion, TurnsOnALeftHandedSystem) {
    // These single turns are the steps of the combined one below: z takes right to up, x takes up
    // to forward, and y takes forward to right.
    ExpectNear(Quaternion::Euler(0, 90, 0) * Vector3::Forward, Vector3::Right);
    ExpectNear(Quaternion::Euler(90, 0, 0) * Vector3::Forward, Vector3::Down);
    ExpectNear(Quaternion::Euler(0, 0, 90) * Vector3::Right, Vector3::Up);
    // Rotates around z first, then around x, then around y.
    ExpectNear(Quaternion::Euler(90, 90, 90) * Vector3::Right, Vector3::Right);
}

TEST(Quaternion, EulerAnglesComeBackBetween0And360) {
    // With x at 90 or 270, y and z turn around the same axis and can't be told apart. Those cases
    // have z at 0, the reading that is expected back.
    for (const Vector3 angles : {Vector3(10, 20, 30), Vector3(0, 0, 270), Vector3(300, 359, 1), Vector3(89.9f, 45, 0),
                                 Vector3(90, 45, 0), Vector3(270, 200, 0), Vector3(0, 180, 0)}) {
        const Quaternion rotation = Quaternion::Euler(angles);
        const Vector3 read = rotation.EulerAngles();
        // Compares the plain numbers, so an angle near 0 that is read as almost 360 fails.
        EXPECT_LT(Distance(read, angles), 0.05f) << testing::PrintToString(read);
        EXPECT_TRUE(Same(Quaternion::Euler(read), rotation));
    }
}

TEST(Quaternion, TakesAnyFourNumbers) {
    const Quaternion turn = Quaternion::Euler(20, 40, 60);
    // Three times the length is still the same rotation, so neither turning, inverting nor reading
    // angles may scale the result.
    const Quaternion longer = {turn.x * 3, turn.y * 3, turn.z * 3, turn.w * 3};
    ExpectNear(longer * Vector3(1, 2, 3), turn * Vector3(1, 2, 3));
    ExpectNear(longer.Inverse() * (turn * Vector3(1, 2, 3)), {1, 2, 3});
    ExpectNear(longer.EulerAngles(), turn.EulerAngles());
    // Four zeros describe no rotation and must act like the identity on either side of a product.
    const Quaternion none = {0, 0, 0, 0};
    EXPECT_EQ(none * Vector3(1, 2, 3), Vector3(1, 2, 3));
    EXPECT_EQ(none * turn, turn);
    EXPECT_EQ(turn * none, turn);
}

TEST(Quaternion, LooksAlongADirection) {
    // Includes straight up and straight down, where the direction is parallel to the up axis, and
    // one direction close to that.
    for (const Vector3 forward : {Vector3(1, 2, 3), Vector3(-1, 0.2f, -3), Vector3(0, 0, -1), Vector3(0, 1, 0),
                                  Vector3(0, -5, 0), Vector3(-1, 0, 0), Vector3(0.1f, -2, 0.1f)}) {
        const Quaternion look = Quaternion::LookRotation(forward);
        ExpectNear(look * Vector3::Forward, forward.Normalized());
        // The view never hangs upside down. Looking straight up or down leaves y at about 0, hence
        // the small allowance.
        EXPECT_GE((look * Vector3::Up).y, -1e-4f);
        ExpectNear(Quaternion::FromTo(Vector3::Forward, forward) * Vector3::Forward, forward.Normalized());
    }
    ExpectNear(Quaternion::LookRotation({0, 0, -1}) * Vector3::Up, Vector3::Up);
    EXPECT_EQ(Quaternion::LookRotation({}), Quaternion::Identity);
}

TEST(Quaternion, SlerpTakesTheShortWay) {
    // From 350 to 30 is 40 degrees across 0. A quarter of that ends at 0, a step of 15 ends at 5,
    // and a factor of 7 is held at the end, 30.
    const Quaternion a = Quaternion::Euler(0, 350, 0), b = Quaternion::Euler(0, 30, 0);
    ExpectNear(Slerp(a, b, 0.25f).EulerAngles(), {0, 0, 0});
    ExpectNear(Slerp(a, b, 7).EulerAngles(), {0, 30, 0});
    ExpectNear(RotateTowards(a, b, 15).EulerAngles(), {0, 5, 0});
    EXPECT_NEAR(Angle(a, b), 40, 1e-3);
}

TEST(Matrix4, PlacesPointsAndTakesThemBack) {
    const Matrix4 placed = Matrix4::Placement({1, 2, 3}, Quaternion::Euler(0, 90, 0), {2, 2, 4});
    // The scale makes z 4, the turn moves it to x, and the position adds 1, 2, 3. A direction
    // leaves out the position but keeps the scale.
    ExpectNear(placed.Point({0, 0, 1}), {5, 2, 3});
    ExpectNear(placed.Direction({0, 0, 1}), {4, 0, 0});
    // A rotated placement inside an unevenly scaled one is sheared, so its inverse can't be put
    // together from a position, a rotation and a scale.
    const Matrix4 uneven = placed * Matrix4::Placement({5, -3, 1}, Quaternion::Euler(10, 20, 30), {1, 3, 0.5f});
    ExpectNear(uneven.Inverse().Point(uneven.Point({7, 8, 9})), {7, 8, 9});
    // A matrix with perspective, so that all of its elements are used.
    const Matrix4 full = {{{2, 1, 0, 3}, {1, 4, 1, 0}, {5, 0, 2, 1}, {1, 1, 3, 2}}};
    const Matrix4 product = full * full.Inverse();
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column) EXPECT_NEAR(product.m[row][column], row == column, 1e-5);
    // A scale of zero can't be undone. The inverse then has 0 here, where that of a usual
    // placement has 1.
    EXPECT_EQ(Matrix4::Placement({}, {}, {}).Inverse().m[3][3], 0);
}

TEST(Color, PixelsAreRoundedAndHeld) {
    // 2 is held at 1 and gives 255, -1 gives 0, half of 255 is 127.5 and rounds up to 128, and NaN
    // becomes 0.
    const Color32 pixel = Color(2, -1, 0.5f, std::numeric_limits<float>::quiet_NaN());
    EXPECT_EQ(pixel, (Color32{255, 0, 128, 0}));
    for (int i = 0; i < 256; ++i) {
        const Color32 gray = {uint8_t(i), uint8_t(i), uint8_t(i), 255};
        EXPECT_EQ(Color32(Color(gray)), gray);
    }
}

TEST(Bounds, GrowsToHoldAPoint) {
    Bounds bounds = Bounds::Between({0, 0, 0}, {2, 2, 2});
    bounds.Include(Vector3(4, 1, -2));
    EXPECT_EQ(bounds, Bounds::Between({0, 0, -2}, {4, 2, 2}));
}

TEST(Curve, GoesOnOutsideItsKeys) {
    // Between its keys the value is ten times the time, and the keys span 2. With Loop, 0.5 is
    // read at 2.5 and gives 25; with PingPong it is mirrored at 1, read at 1.5, and gives 15. Time
    // 3 still belongs to the curve and gives 30 in each mode.
    Curve curve = Curve::Linear(1, 10, 3, 30);
    const auto values = [&] {
        List<float> found;
        for (float time : {-0.5f, 0.5f, 1.5f, 3.0f, 3.5f, 5.5f}) found.Add(std::round(curve.Evaluate(time) * 10) / 10);
        return found;
    };
    EXPECT_EQ(values(), (List<float>{10, 10, 15, 30, 30, 30}));
    curve.before = curve.after = CurveWrap::Loop;
    EXPECT_EQ(values(), (List<float>{15, 25, 15, 30, 15, 15}));
    curve.before = curve.after = CurveWrap::PingPong;
    EXPECT_EQ(values(), (List<float>{25, 15, 15, 30, 25, 15}));
}

TEST(Curve, BearsFewKeysStepsAndNonNumbers) {
    EXPECT_EQ(Curve().Evaluate(1), 0);
    Curve curve;
    curve.Add({5, 2});
    EXPECT_EQ(curve.Evaluate(-1), 2);
    const float infinity = std::numeric_limits<float>::infinity();
    // Added after the key at 5 but sorted before it. Its infinity makes a step: 7 holds until just
    // before 5, then the value is 2.
    curve.Add({1, 7, 0, infinity});
    EXPECT_EQ(curve.Evaluate(4.9f), 7);
    EXPECT_EQ(curve.Evaluate(5), 2);
    curve.after = CurveWrap::Loop;
    EXPECT_EQ(curve.Evaluate(infinity), 2);
    // No result is expected for NaN; the call only has to return.
    curve.Evaluate(std::numeric_limits<float>::quiet_NaN());
    // The smooth curve is 3t² - 2t³, which at 0.25 is 0.1875 - 0.03125.
    EXPECT_FLOAT_EQ(Curve::EaseInOut(0, 0, 1, 1).Evaluate(0.25f), 0.15625f);
}

} // namespace
} // namespace engine

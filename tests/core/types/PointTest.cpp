/*
 * Checks the arithmetic, rounding and conversions of the point and size types, and that a deep
 * copy has objects of its own. Whole and fractional types can be mixed, and the result is then
 * fractional.
 */
#include "core/types/DeepCopy.h"
#include "core/types/Point.h"
#include "engine/values/RectInt.h"

#include <gtest/gtest.h>

namespace {

using namespace Types;

TEST(Point, CountsEachPartByItself) {
    // The low 16 bits are the first part and the high 16 bits the second: 131073 is 2 * 65536 + 1.
    // Both halves are read without a sign, so -1 gives 65535 twice.
    EXPECT_EQ(Point(131073), Point(1, 2));
    EXPECT_EQ(Point(-1), Point(65535, 65535));
    EXPECT_EQ(Point(7, 3) / 2, Point(3, 1));
    // Dividing by zero gives zero parts and doesn't throw.
    EXPECT_EQ(Point(7, 3) / 0, Point(0, 0));
    EXPECT_EQ(2 * Size(7, -3) * Size(1, 2), Size(14, -12));
    EXPECT_EQ(PointF(1, 2) * PointF(3, 4), PointF(3, 8));
    EXPECT_EQ(Point(5, 5) - PointF(1, 2), PointF(4, 3));
    EXPECT_EQ(SizeF(3, 4) * Size(2, 2) / 4, SizeF(1.5f, 2));
    Point moved(1, 2);
    moved.Offset(3, 4);
    EXPECT_EQ(moved, Point(4, 6));
    EXPECT_TRUE(Point::Empty.IsEmpty() && SizeF().IsEmpty() && !SizeF(0, 1).IsEmpty());
}

TEST(Point, RoundsTowardsWholeNumbers) {
    // A half goes to the even neighbour here, so 2.5 becomes 2 while 2.6 becomes 3.
    EXPECT_EQ(Point::Round(PointF(2.5f, -1.6f)), Point(2, -1));
    EXPECT_EQ(Point::Round(PointF(2.6f, 1)), Point(3, 1));
    EXPECT_EQ(Point::Ceiling(PointF(1.2f, -1.5f)), Point(2, -1));
    EXPECT_EQ(SizeF(1.9f, -1.9f).ToSize(), Size(1, -1));
}

TEST(Point, TurnsIntoOtherValues) {
    EXPECT_EQ(Point(1, 2).Combine(Size(3, 4)), RectInt(1, 2, 3, 4));
    EXPECT_EQ(Size(3, 4).Combine(PointF(1.5f, 2)), Rect(1.5f, 2, 3, 4));
    EXPECT_EQ(PointF(Vector2(3, 4)), PointF(3, 4));
    EXPECT_EQ(Vector2Int(Size(3, 4)), Vector2Int(3, 4));
    EXPECT_EQ(Point(1, -2).ToString(), "(1, -2)");
    EXPECT_EQ(PointF(1, -2.5f).ToString(), "(1.000, -2.500)");
    EXPECT_EQ(PointF(1, -2.5f).ToString("F1"), "(1.0, -2.5)");
}

struct Route {
    Shared<Point> Start;
    List<Size> Steps;
    DESCRIBED(Route);
};
DESCRIBE(Route, FIELD(Start), FIELD(Steps));

TEST(DeepCopy, SharesNothing) {
    const Route route = {New<Point>(1, 2), {Size(3, 4)}};
    const Route copy = DeepCopy(route);
    // The pointers must differ while the fields behind them are equal.
    EXPECT_NE(copy.Start, route.Start);
    EXPECT_TRUE(EqualFields(copy, route));
}

} // namespace

/*
 * Checks that arrays and dates survive the way to text and back, and what comes of input that
 * cannot be read.
 */
#include "core/JsonHelper.h"

namespace {

struct Point {
    int32_t X = 0;
    DESCRIBED(Point);
};
DESCRIBE(Point, FIELD(X));

TEST(JsonHelper, ArraysBecomeTextAndComeBack) {
    // The separators are part of the result: numbers and objects are joined with ", ", texts with
    // a bare comma.
    EXPECT_EQ(JsonHelper::GetArrayJson(List<int32_t>{1, 2, 3}), "[1, 2, 3]");
    EXPECT_EQ(JsonHelper::GetArrayJson(List<int32_t>()), "[]");
    EXPECT_EQ(JsonHelper::GetArrayJson(List<Text>{"a", "b\"", ""}), R"(["a","b\"",""])");
    const Text points = JsonHelper::GetArrayJson(List<Point>{{1}, {2}});
    EXPECT_EQ(points, R"([{"X":1}, {"X":2}])");
    EXPECT_EQ(JsonHelper::GetJsonArray<Point>(points)[1].X, 2);
    // An object where an array belongs throws.
    EXPECT_THROW(JsonHelper::GetJsonList<int32_t>("{}"), Error);
}

TEST(JsonHelper, DatesBecomeTextAndComeBack) {
    const DateTime date(2031, 2, 3, 4, 5, 6, DateKind::Utc);
    EXPECT_EQ(JsonHelper::StringToDateTime(JsonHelper::DateTimeToString(date)), date);
    // Dates are more lenient than arrays: empty or unreadable text gives DateTime::Min, so callers
    // must check for that value.
    EXPECT_EQ(JsonHelper::StringToDateTime(""), DateTime::Min);
    EXPECT_EQ(JsonHelper::StringToDateTime("soon"), DateTime::Min);
}

} // namespace

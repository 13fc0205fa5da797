/*
 * Pins down number helpers, the exact Decimal type and two searches over lists and dictionaries.
 * Most cases sit where arithmetic breaks easily: the ends of integer types, unsigned differences,
 * NaN, infinity, ties in rounding and floats too large for small steps. Note that FindClosest
 * returns the values farthest from the target, and callers have to read it that way.
 */
#include <gtest/gtest.h>

#include "core/extensions/NumberExtensions.h"
#include "core/extensions/SearchExtensions.h"
#include "engine/values/DateTime.h"

#include <limits>

namespace {

constexpr float NotANumber = std::numeric_limits<float>::quiet_NaN(), Infinity = std::numeric_limits<float>::infinity();

// Reads decimals from text, so that no value is rounded by a binary float on the way.
Decimal Dec(std::string_view text) { return Decimal::Parse(text).Value(); }

TEST(NumberExtensions, ClampAndRepeat) {
    // Bounds given in the wrong order are swapped.
    EXPECT_EQ(ToClamp(5, 7, 3), 7);
    EXPECT_EQ(ToClamp(9, 7, 3), 3);
    EXPECT_TRUE(std::isnan(ToClamp01(NotANumber)));
    // For integers the upper bound is excluded, so 10 wraps to 0. The float and decimal cases
    // below may rest on it, so 10.0f stays 10.
    EXPECT_EQ(ToRepeat(10, 0, 10), 0);
    EXPECT_EQ(ToRepeat(-1, 0, 10), 9);
    // 1 - 5 would wrap around in unsigned arithmetic. The span is 3, and 1 + 3 + 3 = 7.
    EXPECT_EQ(ToRepeat(1u, 5u, 8u), 7u);
    EXPECT_EQ(ToRepeat(INT64_MIN, 0, 7), 6);
    // The span, 3999999999, doesn't fit an int32_t, so it has to be computed in a wider or
    // unsigned type.
    EXPECT_EQ(ToRepeat(2'000'000'000, -2'000'000'000, 1'999'999'999), -1'999'999'999);
    // An empty range gives its bound, where a remainder would divide by zero.
    EXPECT_EQ(ToRepeat(4, 5, 5), 5);
    EXPECT_EQ(ToRepeat(6, 5, 5), 5);
    EXPECT_EQ(ToRepeat(10.0f, 0.0f, 10.0f), 10);
    EXPECT_EQ(ToRepeat(-1.0f, 0.0f, 10.0f), 9);
    EXPECT_EQ(ToRepeat(16777220.0f, 16777214.0f, 16777215.0f), 16777214) << "a step of 1 leads nowhere up there";
    EXPECT_EQ(ToRepeat(Dec("-0.5"), 0, 10), Dec("9.5"));
    EXPECT_EQ(ToRepeat(Dec("79228162514264337593543950335"), 0, 1), 1);
    // A loop that adds step by step would never end for these values.
    const float far = ToRepeat(1e20f, 0.0f, 1.0f);
    EXPECT_TRUE(far >= 0 && far <= 1);
    // Only has to return; no particular result is expected.
    ToRepeat(Infinity, 0.0f, 1.0f);
    // The first bound means 0 and the second 1, even when they descend, and values outside are
    // clamped. Equal bounds give the middle.
    EXPECT_EQ(BetweenRate(5, 10, 0), 0.5f);
    EXPECT_EQ(BetweenRate(12, 10, 0), 0);
    EXPECT_EQ(BetweenRate(-1, 10, 0), 1);
    EXPECT_EQ(BetweenRate(1, 3, 3), 0.5f);
}

TEST(NumberExtensions, Digits) {
    EXPECT_EQ(Digit(0), 1);
    EXPECT_EQ(Digit(-42), 1);
    // The logarithm of this number rounds to 7 as a float, which would give 8 digits.
    EXPECT_EQ(Digit(9999999), 7);
    EXPECT_EQ(Digit(4294967295u), 10);
    EXPECT_EQ(Digit(123.4f), 3);
    EXPECT_EQ(Digit(0.5f), 1);
    // Matches the logarithm cut towards zero, plus one: -2.3 becomes -2, then -1.
    EXPECT_EQ(Digit(0.005f), -1);
    EXPECT_EQ(ToDigitSeparator(-1234), "-1,234");
    EXPECT_EQ(ToHexadecimal(uint8_t(255)), "ff");
    EXPECT_EQ(ToHexadecimal(short(-1)), "ffff");
    EXPECT_EQ(ToBinary(short(-2)), "1111111111111110");
    // The digits come last one first, filled up with '0' to the given length.
    EXPECT_EQ(ToUTFArray(123, 5), (List<int>{'3', '2', '1', '0', '0'}));
    EXPECT_EQ(ToCharArray(7), List<char16_t>{u'7'});
}

TEST(NumberExtensions, SignsSharesAndFractions) {
    // The positive counterpart doesn't fit an int32_t, so the value stays negative.
    EXPECT_EQ(ToAbs(INT32_MIN), INT32_MIN);
    EXPECT_EQ(Sign(-0.0f), 0);
    EXPECT_EQ(Sign(NotANumber), 0);
    EXPECT_EQ(Sign(3.0f, 4.0f), -1);
    EXPECT_TRUE(IsOddNumber(-3));
    // Ties go to the even number: 12.5 becomes 12, but 37.5 becomes 38.
    EXPECT_EQ(ToPercent100(0.125f), 12);
    EXPECT_EQ(ToPercent100(-0.125f), -12);
    EXPECT_EQ(ToPercent100(0.375f), 38);
    EXPECT_EQ(ToDecimalPlace(-1.25f), -0.25f);
    EXPECT_EQ(ToDecimalPlace(Dec("-7.30")), Dec("-0.3"));
    EXPECT_THROW(ToDecimalPlace(Decimal(2147483648u)), Error);
    EXPECT_TRUE(IsRoundEvenNumber(2.5f));
    EXPECT_TRUE(IsFloorOddNumber(-0.5f));
    EXPECT_TRUE(IsCeilEvenNumber(-0.5f));
}

TEST(NumberExtensions, ComparisonsBearRounding) {
    EXPECT_FALSE(IsZero(1e-30f));
    // The tolerance grows with the values: near a million a gap of 0.5 is accepted and one of 2
    // isn't.
    EXPECT_FALSE(Approximately(1e6f, 1e6f + 2));
    EXPECT_TRUE(Approximately(1e6f, 1e6f + 0.5f));
    // Infinity minus infinity is NaN, so a test of the difference alone would fail here.
    EXPECT_TRUE(Approximately(Infinity, Infinity));
    EXPECT_FALSE(Less(1, 1.0000001f));
    EXPECT_TRUE(GreaterEqual(1, 1.0000001f));
}

TEST(NumberExtensions, DecibelsAndTimes) {
    // Silence has no finite logarithm, so -80 stands for it. At the other end 11 would give about
    // 20.8 and is capped at 20.
    EXPECT_EQ(ToDecibel(0), -80);
    EXPECT_EQ(ToDecibel(11), 20);
    EXPECT_NEAR(ToDecibel(0.5f), -6.02, 0.01);
    EXPECT_EQ(FromDecibel(-81), 0);
    EXPECT_EQ(FromDecibel(0), 1);
    EXPECT_EQ(ToTimeStamp(ToDateTime(1700000000, false), false), 1700000000);
    EXPECT_EQ(ToTimeStamp(ToDateTime(1700000000, true), true), 1700000000);
}

TEST(Decimal, IsExact) {
    const auto sum = [](const char* a, const char* b) { return (Dec(a) + Dec(b)).ToString(); };
    EXPECT_EQ(sum("0.1", "0.20"), "0.30");
    // The result keeps the longer of the two fractions, even when it is zero.
    EXPECT_EQ(sum("1", "-1.00"), "0.00");
    EXPECT_EQ(sum("-0.05", "0.04"), "-0.01");
    EXPECT_EQ(sum("1,000", " 999 "), "1999");
    // The exact result ends in 334.6 and has too many digits, so it is rounded back to the largest
    // value.
    EXPECT_EQ(sum("79228162514264337593543950335", "-0.4"), "79228162514264337593543950335");
    // Rounded to 28 digits, since a 29th doesn't fit.
    EXPECT_EQ(sum("7922816251426433759354395033.5", "0.25"), "7922816251426433759354395034");
    EXPECT_EQ(Dec("0.00000000000000000000000000005").ToString(), "0.0000000000000000000000000000");
    EXPECT_THROW(Dec("79228162514264337593543950335") + 1, Error);
    for (const char* text : {"", "-", ".", "1.2.3", "1e3", "79228162514264337593543950336", "a"})
        EXPECT_FALSE(Decimal::Parse(text).HasValue()) << text;
    // Trailing zeros are kept for printing but don't count in comparisons.
    EXPECT_EQ(Dec("1.0"), Dec("1.00"));
    EXPECT_LT(Dec("-10"), Dec("-9.5"));
    EXPECT_LT(Dec("9.99"), 10);
    EXPECT_EQ(Decimal(INT64_MIN).ToString(), "-9223372036854775808");
}

TEST(SearchExtensions, FindClosestGivesTheFarthest) {
    // The distances are 2, 2, 4 and 4, so both items at distance 4 are returned, in list order.
    EXPECT_EQ(FindClosest(List<int>{3, 7, 1, 9}, 5), (List<int>{1, 9}));
    EXPECT_EQ(FindClosest(List<int>{2, 8, 8, 2}, 5), (List<int>{2, 8, 8, 2}));
    // Differences are taken in the item's own type: 200 wraps to -56 in an int8_t, which leaves
    // 110 as the larger distance.
    EXPECT_EQ(FindClosest(List<int8_t>{100, 10}, -100), List<int8_t>{10});
    EXPECT_EQ(FindClosest(List<uint8_t>{10, 20, 30}, 255), List<uint8_t>{10});
    EXPECT_EQ(FindClosest(List<float>{1, NotANumber, 2}, 0), List<float>{2});
    EXPECT_EQ(FindClosest(List<float>{NotANumber, 1, 2}, 0).Count(), 1);
    EXPECT_EQ(FindClosest(List<Decimal>{1, Dec("2.5")}, 1), List<Decimal>{Dec("2.5")});
    // Dictionaries are searched by key, but the values are returned.
    EXPECT_EQ(FindClosest(Dict<int, char>{{1, 'A'}, {9, 'B'}, {5, 'C'}}, 5), (List<char>{'A', 'B'}));
    EXPECT_FALSE(FindClosest(List<int>(), 5).IsAbsent());
}

TEST(SearchExtensions, FindRangeKeepsTheOrder) {
    EXPECT_EQ(FindRange(List<int>{1, 5, 3, 5, 9}, 3, 5), (List<int>{5, 3, 5}));
    EXPECT_EQ(FindRange(List<float>{1, NotANumber, 2}, -Infinity, Infinity), (List<float>{1, 2}));
    EXPECT_EQ(FindRange(Dict<int, char>{{1, 'A'}, {4, 'B'}, {9, 'C'}}, 1, 4), (List<char>{'A', 'B'}));
    // Bounds in the wrong order find nothing; they aren't swapped as in ToClamp.
    EXPECT_TRUE(FindRange(List<int>{1, 2}, 2, 1).IsEmpty());
}

} // namespace

/*
 * Fixes the results of integer division, number conversion and random draws at their limits,
 * including cases that plain C++ leaves undefined. The random tests use a RandomSource of their
 * own or the shared Random, whose sequence Seed restarts.
 */
#include <gtest/gtest.h>

#include "engine/values/Numbers.h"
#include "engine/values/Random.h"

#include <limits>

namespace engine {
namespace {

TEST(Numbers, DivisionThrowsOnZeroAndWraps) {
    EXPECT_EQ(Div(-7, 2), -3);
    EXPECT_EQ(Mod(-7, 2), -1);
    EXPECT_THROW(Div(1, 0), Error);
    EXPECT_THROW(Mod(1u, 0), Error);
    // The true quotient, 2147483648, does not fit in 32 bits, so Div wraps it round to INT32_MIN.
    EXPECT_EQ(Div(INT32_MIN, -1), INT32_MIN);
    EXPECT_EQ(Mod(INT64_MIN, -1), 0);
}

TEST(Numbers, ConversionsAnswerTheSmallestNumberWhenNothingFits) {
    const double infinity = std::numeric_limits<double>::infinity();
    for (const double value : {infinity, -infinity, std::nan(""), 2147483648.0, -2147483649.0, 1e300}) {
        EXPECT_EQ(ToInt(value), INT32_MIN);
        EXPECT_EQ(FloorToInt(value), INT32_MIN);
    }
    // The fraction is cut before the range counts, so this value and the next one still fit.
    EXPECT_EQ(ToInt(-2147483648.9), INT32_MIN);
    EXPECT_EQ(ToInt(2147483647.9), INT32_MAX);
    EXPECT_EQ(ToInt(-1.9f), -1);
    EXPECT_EQ(ToLong(0x1p63), INT64_MIN);
    EXPECT_EQ(ToLong(-0x1p62), -(1ll << 62));
    // Halves go to the even neighbour: 2.5 to 2 and -3.5 to -4.
    EXPECT_EQ(RoundToInt(2.5), 2);
    EXPECT_EQ(RoundToInt(-3.5), -4);
    EXPECT_EQ(CeilToInt(-0.5), 0);
}

TEST(Random, RangesHoldTheirBounds) {
    RandomSource source(7);
    int found[3] = {};
    // The upper bound is excluded for integers: the draws are -1, 0 and 1, moved up to the indices
    // 0 to 2.
    for (int i = 0; i < 3000; ++i) ++found[source.Range(-1, 2) + 1];
    for (const int count : found) EXPECT_NEAR(count, 1000, 150);
    EXPECT_EQ(source.Range(5, 5), 5);
    EXPECT_EQ(source.Range(5, 2), 5);
    int32_t low = 0, high = 0;
    for (int i = 0; i < 1000; ++i) {
        // The width of this range, 2^32 - 1, does not fit in int32_t.
        const int32_t draw = source.Range(INT32_MIN, INT32_MAX);
        low = std::min(low, draw);
        high = std::max(high, draw);
        // Floats accept bounds in falling order, while the integer form above answers its first
        // bound.
        const float value = source.Range(0.1f, -0.1f);
        EXPECT_LE(std::abs(value), 0.1f);
        EXPECT_EQ(source.Range(0.3f, 0.3f), 0.3f);
    }
    EXPECT_LT(low, -2'000'000'000);
    EXPECT_GT(high, 2'000'000'000);
}

TEST(Random, ASeedGivesOneSequenceThatIdentifiersDoNotShift) {
    Random::Seed(42);
    const int first = Random::Range(0, 1'000'000), second = Random::Range(0, 1'000'000);
    Random::Seed(42);
    EXPECT_EQ(Random::Range(0, 1'000'000), first);
    // Drawn between two numbers of the sequence: if identifiers took from it, the next draw would
    // not equal second.
    const Text a = NewIdentifier(), b = NewIdentifier();
    EXPECT_EQ(Random::Range(0, 1'000'000), second);
    EXPECT_EQ(a.Size(), 32u);
    EXPECT_NE(a, b);
    EXPECT_NE(RandomSource().Next(), RandomSource().Next());
}

} // namespace
} // namespace engine

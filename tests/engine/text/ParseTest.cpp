/*
 * Checks how text becomes numbers, flags and bit patterns, mainly at the edges of each type's
 * range. Parse answers unreadable or overflowing text with an empty Nullable, whereas ParseBits
 * throws an Error whose kind tells overflow from bad digits.
 */
#include <gtest/gtest.h>

#include "engine/text/Parse.h"

namespace engine {
namespace {

// Runs a table in which nullptr means that the text must be refused. Callers have to name T, since
// it cannot be deduced from nested braces.
template <class T>
void Expect(std::initializer_list<std::pair<const char*, Nullable<T>>> cases) {
    for (const auto& [text, expected] : cases) {
        const Nullable<T> found = Parse<T>(text);
        EXPECT_TRUE(found == expected) << text;
    }
}

TEST(Parse, ReadsWholeNumbers) {
    // Outer blanks, one sign and leading zeros are accepted. One above the largest int is refused
    // and does not wrap around.
    Expect<int>({{" -7 ", -7},
                 {"+12", 12},
                 {"\t2147483647\n", 2147483647},
                 {"2147483648", nullptr},
                 {"12a", nullptr},
                 {"", nullptr},
                 {" ", nullptr},
                 {"-", nullptr},
                 {"+-1", nullptr},
                 {"--1", nullptr},
                 {"1 2", nullptr},
                 {"1,234", nullptr},
                 {"1.0", nullptr},
                 {"0x1", nullptr},
                 {"007", 7}});
    // The sign alone does not rule a text out: "-0" is within the range of an unsigned type and
    // "-1" is not.
    Expect<uint8_t>({{"255", uint8_t(255)}, {"256", nullptr}, {"-1", nullptr}, {"-0", uint8_t(0)}});
    Expect<int64_t>({{"-9223372036854775808", INT64_MIN}, {"9223372036854775808", nullptr}});
    EXPECT_EQ(ParseOr("x", -1), -1);
}

TEST(Parse, ReadsRealNumbersAndFlags) {
    // Commas may group digits before the point, but not lead or follow it. A value too small for a
    // float becomes 0, while one too large is refused.
    Expect<float>({{" 1.5 ", 1.5f},
                   {"-.5e1", -5.0f},
                   {"1,234.5", 1234.5f},
                   {"5.", 5.0f},
                   {"1e-60", 0.0f},
                   {"1e60", nullptr},
                   {"nan", nullptr},
                   {"inf", nullptr},
                   {"0x10", nullptr},
                   {".", nullptr},
                   {",5", nullptr},
                   {"1e", nullptr},
                   {"1.2,3", nullptr},
                   {"1-2", nullptr}});
    Expect<double>({{"0.1", 0.1}, {"1e400", nullptr}});
    Expect<bool>({{" TRUE ", true}, {"False", false}, {"1", nullptr}, {"", nullptr}, {"truest", nullptr}});
}

TEST(ParseBits, ReadsABitPattern) {
    EXPECT_EQ(ParseBits("0xFF", 16, 32), 255u);
    EXPECT_EQ(ParseBits("ffffffffffffffff", 16, 64), UINT64_MAX);
    EXPECT_EQ(ParseBits("777", 8, 16), 511u);
    EXPECT_EQ(ParseBits("", 2, 8), 0u);
    EXPECT_EQ(BitsToText(0xFFFE, 2), "1111111111111110");
    const auto kind = [](const char* text, int base, int bits) {
        try {
            ParseBits(text, base, bits);
        } catch (const Error& error) {
            return error.Kind();
        }
        // Reached if nothing was thrown. It differs from both kinds expected below, so a missing
        // error fails the comparison.
        return ErrorKind::Absent;
    };
    // Nine binary digits do not fit into 8 bits, just as seventeen hexadecimal ones do not fit
    // into 64.
    EXPECT_EQ(kind("100000000", 2, 8), ErrorKind::Overflow);
    EXPECT_EQ(kind("10000000000000000", 16, 64), ErrorKind::Overflow);
    // Each text is read in base 2, where 2 is not a digit and the 0x prefix is not accepted.
    for (const char* text : {"0x", "-1", "+1", "12", " 1", "0x1"})
        EXPECT_EQ(kind(text, 2, 8), ErrorKind::Format) << text;
}

} // namespace
} // namespace engine

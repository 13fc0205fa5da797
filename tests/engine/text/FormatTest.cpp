/*
 * Fixes the exact text that numbers, dates and filled-in formats produce, and which date texts are
 * read back. Format takes items such as {0,5:D2}, with an index, a width and a pattern, while
 * ToText applies a pattern to a single value. Malformed formats throw, but ParseDate reports
 * unreadable text by returning no value. Default date forms depend on the current culture, which
 * is shared state: tests that change it set it to Japanese before they end.
 */
#include <gtest/gtest.h>

#include "engine/text/Culture.h"
#include "engine/text/Dates.h"
#include "engine/text/Format.h"

#include <limits>

namespace engine {

static void PrintTo(const Text& text, std::ostream* out) { *out << '"' << text.Str() << '"'; }

namespace {

TEST(Format, FillsInPlaces) {
    EXPECT_EQ(Format("RC_SE_{0:D3}", 7), "RC_SE_007");
    EXPECT_EQ(Format("{1}{0}{1}", "a", Text("b")), "bab");
    // The outer pairs are escaped braces and the inner pair is the item, so the braces must be
    // read from left to right.
    EXPECT_EQ(Format("{{{0}}}", true), "{True}");
    // A positive width pads on the left and a negative one on the right. The third item has a
    // width of 1, which does not cut the two digits of 12. Blanks around the index and the width
    // are allowed.
    EXPECT_EQ(Format("[{0,5}|{0,-5}|{ 0 , 1 :D2}]", 12), "[   12|12   |12]");
    // The character takes three bytes in UTF-8 but counts as one, so three blanks are added to
    // reach a width of four.
    EXPECT_EQ(Format("[{0,4}]", "\u732B"), "[   \u732B]");
    EXPECT_EQ(Format("<{0}{1}>", nullptr, Text()), "<>");
    EXPECT_EQ(Format("", 1), "");
}

TEST(Format, RefusesWhatIsMalformed) {
    // One argument is passed, so "{1}" is well formed but points past the end. The rest fail for
    // their braces, index, width or pattern. The huge widths and precisions must be refused before
    // anyone tries to write that many characters.
    for (const char* format : {"{",
                               "}",
                               "{0",
                               "{}",
                               "{a}",
                               "{-1}",
                               "{1}",
                               "{0,}",
                               "{0:D2",
                               "a}b",
                               "{0}}",
                               "{99999999999}",
                               "{0,2000000000}",
                               "{0 1}",
                               "{0:Q}",
                               "{0:D999999999}",
                               "{0:F100}",
                               "{0:D-1}",
                               "{0:0;1}",
                               "{0:0%}"})
        EXPECT_THROW(Format(format, 1), Error) << format;
    // D and X are patterns for whole numbers, so real numbers are refused and not rounded
    // silently.
    EXPECT_THROW(Format("{0:D2}", 1.5), Error);
    EXPECT_THROW(Format("{0:X}", 1.5f), Error);
    EXPECT_THROW(Format("{0:yyyy'}", DateTime()), Error);
}

TEST(Format, WritesNumbers) {
    const auto infinity = std::numeric_limits<double>::infinity();
    // Some rows fix rules that are easy to break. Exact ties go to the even digit, so 0.125 gives
    // 0.12 and 0.375 gives 0.38. A negative number that rounds to zero loses its sign. Hexadecimal
    // digits follow the width of the type, so a short of -1 gives four of them. Without a pattern,
    // 1e14 is written out and 1e15 gets an exponent.
    const struct {
        // Holds finished text, so that rows with different number types fit into one array.
        Text Found;
        const char* Expected;
    } Cases[] = {
        {ToText(-7, "D3"), "-007"},
        {ToText(INT64_MIN), "-9223372036854775808"},
        {ToText(UINT64_MAX, "N0"), "18,446,744,073,709,551,615"},
        {ToText(1234567, "#,0"), "1,234,567"},
        {ToText(-123, "#,0"), "-123"},
        {ToText(0, "#,0"), "0"},
        {ToText(3, "00"), "03"},
        {ToText(-3, "0000"), "-0003"},
        {ToText(0, "#"), ""},
        {ToText(1234.5, "#,0.00"), "1,234.50"},
        {ToText(1.5, "0.0##"), "1.5"},
        {ToText(short(-1), "x"), "ffff"},
        {ToText(-1, "X"), "FFFFFFFF"},
        {ToText(255, "X4"), "00FF"},
        {ToText(0.125, "F2"), "0.12"},
        {ToText(0.375f, "F2"), "0.38"},
        {ToText(-0.001, "F2"), "0.00"},
        {ToText(99.95f, "f1"), "99.9"}, // the nearest float is slightly smaller
        {ToText(120, "F6"), "120.000000"},
        {ToText(-1234.5, "N"), "-1,234.50"},
        {ToText(0.1f), "0.1"},
        {ToText(0.1f + 0.2f), "0.3"},
        {ToText(1.5), "1.5"},
        {ToText(-0.0), "0"},
        {ToText(16777216.0f), "16777216"},
        {ToText(1e14), "100000000000000"},
        {ToText(1e15), "1E+15"},
        {ToText(0.0001), "0.0001"},
        {ToText(-0.0000125), "-1.25E-05"},
        {ToText(0.90000004f, "G7"), "0.9"},
        {ToText(12345678, "G7"), "1.234568E+07"},
        {ToText(std::numeric_limits<double>::max(), "F0").Slice16(0, 5), "17976"},
        {ToText(infinity, "N0"), "Infinity"},
        {ToText(std::nan(""), "0.0"), "NaN"},
    };
    for (const auto& [found, expected] : Cases) EXPECT_EQ(found, expected);
}

TEST(Format, WritesDates) {
    const DateTime date(2024, 5, 1, 18, 3, 9, 45, DateKind::Utc);
    EXPECT_EQ(Format("{0:yyyy/MM/dd HH:mm}", date), "2024/05/01 18:03");
    EXPECT_EQ(ToText(date, "yyyyMMddHHmmss"), "20240501180309");
    // The quoted mark is copied as it stands. Hour 18 becomes 6 with PM, and 45 milliseconds fill
    // three places as 045.
    EXPECT_EQ(ToText(date, "ddd, d MMM yy h:mm tt'!' fff"), "Wed, 1 May 24 6:03 PM! 045");
    SetCulture(Culture::English);
    EXPECT_EQ(ToText(date), "5/1/2024 6:03:09 PM");
    // The culture outlasts this test, and the usual forms below are first read without setting
    // one, where "5/1/2024" has to fail.
    SetCulture(Culture::Japanese);
    EXPECT_EQ(ToText(date), "2024/05/01 18:03:09");
}

TEST(ParseDate, FollowsThePatternExactly) {
    EXPECT_EQ(ParseDate("2024/05/01 18:00", "yyyy/MM/dd HH:mm").Value(), DateTime(2024, 5, 1, 18, 0, 0));
    const char* const http = "ddd, dd MMM yyyy HH:mm:ss 'GMT'";
    EXPECT_EQ(ParseDate("Wed, 01 May 2024 18:00:07 GMT", http).Value(), DateTime(2024, 5, 1, 18, 0, 7));
    // Each text but the empty one differs from the accepted one in a single point. The first of
    // May 2024 was a Wednesday, so a wrong day name is refused too, as are a one-digit day for dd
    // and a trailing blank.
    for (const char* text :
         {"", "Thu, 01 May 2024 18:00:07 GMT", "Wed, 1 May 2024 18:00:07 GMT", "Wed, 01 May 2024 18:00:07",
          "Wed, 01 May 2024 18:00:07 GMT ", "Wed, 32 May 2024 18:00:07 GMT", "Wed, 01 May 2024 24:00:07 GMT"})
        EXPECT_FALSE(ParseDate(text, http).HasValue()) << text;
}

TEST(ParseDate, ReadsTheUsualForms) {
    const DateTime moment(2024, 5, 1, 18, 3, 9);
    // Without a pattern the reading is looser: outer blanks, single digits, a T before the time
    // and a twelve-hour clock are accepted.
    for (const char* text : {" 2024/05/01 18:03:09 ", "2024-5-1T18:03:09", "2024/5/1 6:03:09 PM"})
        EXPECT_EQ(ParseDate(text).Value(), moment) << text;
    // The last text fails because hour 18 cannot go with PM.
    for (const char* text : {"", "5/1/2024", "2024/13/1", "2024/5/1 25:00", "soon", "2024/5/1 18:03:09 PM"})
        EXPECT_FALSE(ParseDate(text).HasValue()) << text;
    SetCulture(Culture::English);
    EXPECT_EQ(ParseDate("5/1/2024 6:03:09 PM").Value(), moment);
    SetCulture(Culture::Japanese);
}

} // namespace
} // namespace engine

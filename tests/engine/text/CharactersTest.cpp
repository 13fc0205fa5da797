/*
 * Checks text helpers that work on UTF-16 units although the literals here are UTF-8. Besides
 * ordinary results, the cases fix what happens to absent text, to bytes that are not valid UTF-8
 * and to patterns that cannot be finished in reasonable time. The cases share no state, so they
 * may run in any order.
 */
#include <gtest/gtest.h>

#include "engine/text/Characters.h"
#include "engine/text/Order.h"
#include "engine/text/Regex.h"
#include "engine/text/Split.h"

namespace engine {

// Prints absent and empty text differently, so a failed comparison between the two can be
// understood. GoogleTest finds PrintTo by argument-dependent lookup, which would not look into the
// unnamed namespace below.
static void PrintTo(const Text& text, std::ostream* out) {
    *out << (text.IsAbsent() ? "absent" : '"' + text.Str() + '"');
}

namespace {

TEST(Characters, CaseMapsUnitByUnit) {
    EXPECT_EQ(ToLower("ABC\uFF21\u0416\u0130"), "abc\uFF41\u0436i");
    // One unit maps to one unit, so the sharp s stays as it is instead of growing into two
    // letters.
    EXPECT_EQ(ToUpper("stra\u00DFe"), "STRA\u00DFE");
    // A capital letter outside of the basic multilingual plane.
    EXPECT_EQ(ToLower("\xF0\x90\x90\x80"), "\xF0\x90\x90\x80");
    EXPECT_TRUE(ToLower(Text()).IsAbsent());
    // Each of the two invalid bytes turns into its own U+FFFD, and the letters around them are
    // still mapped.
    EXPECT_EQ(ToLower("A\xFF\xC0z"), "a\uFFFD\uFFFDz");
}

TEST(Characters, KnowTheirCategories) {
    EXPECT_EQ(Category(u'A'), CharCategory::UppercaseLetter);
    EXPECT_EQ(Category(u'\uFE0F'), CharCategory::NonSpacingMark);
    EXPECT_EQ(Category(u'\u20E3'), CharCategory::EnclosingMark);
    EXPECT_EQ(Category(0xD83D), CharCategory::Surrogate);
    EXPECT_EQ(Category(u'\u0663'), CharCategory::DecimalDigit);
    EXPECT_TRUE(IsWhiteSpace(u'\u3000'));
    EXPECT_TRUE(IsWhiteSpace(u'\u00A0'));
    EXPECT_FALSE(IsWhiteSpace(u'\u200B'));
}

TEST(Split, KeepsEmptyPieces) {
    EXPECT_EQ(Split(",a,,b", ","), (List<Text>{"", "a", "", "b"}));
    // Empty text gives one empty piece, not an empty list.
    EXPECT_EQ(Split("", ","), List<Text>{""});
    EXPECT_EQ(Split("a->b->", "->"), (List<Text>{"a", "b", ""}));
    // An absent piece is joined like an empty one and keeps its separators.
    EXPECT_EQ(Join({"a", Text(), "b"}, ", "), "a, , b");
    EXPECT_EQ(Trim(" \u3000a b\n"), "a b");
    EXPECT_EQ(Trim(" "), "");
    EXPECT_TRUE(IsBlank(" \t\u3000"));
}

TEST(Regex, MatchesAndReplaces) {
    const Regex tag("<.*?>");
    EXPECT_EQ(tag.Replace("<color=red>H\u00E9</color> <b\n>", ""), "H\u00E9 <b\n>");
    EXPECT_EQ(tag.Matches("<a>x<b>"), (List<Text>{"<a>", "<b>"}));
    // The dot stops at \n, as the case above shows, but runs over \r and U+2028.
    EXPECT_EQ(tag.Replace("<\r\u2028>", "-"), "-");
    EXPECT_EQ(Regex("([A-Z])").Replace("PuzzleStage", " $1"), " Puzzle Stage");
    // Results that are much longer than the text.
    EXPECT_EQ(Regex("a").Replace("aaaaaaaaaa", std::string(100, 'b')).Size(), 1000u);
    EXPECT_TRUE(Regex("^ABC$", true).IsMatch("abc"));
}

TEST(Regex, GivesGroupsByNumberAndName) {
    const Regex pair("(?<group1>\\w+)=(\\d+)?");
    // The digits are optional and a cat follows the equals sign, so the second group takes no part
    // and is absent, not empty. Item 0 is the whole match.
    EXPECT_EQ(pair.Match("a key=\xF0\x9F\x90\xB1"), (List<Text>{"key=", "key", Text()}));
    EXPECT_EQ(pair.GroupNumber("group1"), 1);
    EXPECT_EQ(pair.GroupNumber("group2"), -1);
    EXPECT_TRUE(pair.Match("none").IsEmpty());
}

TEST(Regex, EscapesWhatItWouldRead) {
    const Text odd = "a.b*(c)[d]{0}|\\ #$^+?-&\n\u732B";
    EXPECT_EQ(Regex(Regex::Escape(odd)).Match("x" + odd + "x"), List<Text>{odd});
}

TEST(Regex, FailsClearlyAndInTime) {
    EXPECT_THROW(Regex("(a"), Error);
    EXPECT_THROW(Regex("a").Replace("a", "$5"), Error);
    // The nested repeats could split sixty letters in exponentially many ways before giving up.
    // The search must end in an Error instead of hanging.
    EXPECT_THROW(Regex("(a+)+b").IsMatch(std::string(60, 'a')), Error);
    EXPECT_EQ(Regex("\uFFFD").Matches("\xFF\xC0").Count(), 2);
}

TEST(Order, IsThatOfAReader) {
    // Plain comparison of units would put "andorra" after "Zambia" and the names with the ring
    // last.
    List<Text> names = {"Zambia", "\u00C5land", "andorra", "Austria", "\u00C5land"};
    names.Sort(ComesBefore);
    EXPECT_EQ(names, (List<Text>{"\u00C5land", "\u00C5land", "andorra", "Austria", "Zambia"}));
}

} // namespace
} // namespace engine

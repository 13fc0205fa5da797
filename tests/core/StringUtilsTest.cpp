/*
 * Pins down the text helpers: formatting, parsing, measuring and filtering of names, and wording
 * that depends on the language. Bad input is expected to give an empty text or a default, except
 * in ParseExact, which throws. Tables pair each input with its result, and the failing row is
 * printed. The wording tests swap functions in TextHooks and PlayerHooks to control what the
 * helpers see.
 */
#include "core/StringUtils.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/PlayerHooks.h"
#include "core/hooks/TextHooks.h"
#include "engine/testing/GameTest.h"

namespace {

using namespace StringUtils;

TEST(StringUtils, FormatsWithoutFailing) {
    EXPECT_EQ(SafeFormat("{0} of {1}", 3, Text("5")), "3 of 5");
    // A missing argument, an unclosed brace and an absent format each give an empty text instead
    // of an exception.
    for (const Text& wrong : {Text("{0} of {1}"), Text("{0"), Text()}) EXPECT_EQ(SafeFormat(wrong, 5), "");
}

TEST(StringUtils, ReadsVectors) {
    // A part that can't be read becomes 0 without spoiling its neighbours.
    EXPECT_EQ(TryParse_Vector3("(1.5, x, 3)"), Vector3(1.5f, 0, 3));
    EXPECT_EQ(TryParse_Vector3(" ((1, 2)) "), Vector3(1, 2, 0));
    EXPECT_EQ(TryParse_Vector3("1,2,3,4"), Vector3(1, 2, 3));
    EXPECT_EQ(TryParse_Vector3("()"), Vector3());
    EXPECT_EQ(TryParse_Vector2("(-1, 2, 3)"), Vector2(-1, 2));
    EXPECT_EQ(TryParse_Int(" 42 ", 7), 42);
    // One more than the largest int32_t, so the default comes back rather than a wrapped number.
    EXPECT_EQ(TryParse_Int("2147483648", 7), 7);
    EXPECT_EQ(TryParse_Float(Text(), 0.5f), 0.5f);
}

TEST(StringUtils, TakesTextsOutOfPlaces) {
    // An earlier place takes as much as it can, so "a-b-c" splits into "a-b" and "c". A repeated
    // place keeps its last match. Without a {1}, the {2} counts as plain text, and a format
    // without places fits whatever it is given.
    const struct {
        const char* Data;
        const char* Format;
        bool Fits;
        List<Text> Expected;
    } Cases[] = {
        {"x=1,y=2", "x={0},y={1}", true, {"1", "2"}},
        {"a-b-c", "{0}-{1}", true, {"a-b", "c"}},
        {"b (a)", "{1} ({0})", true, {"a", "b"}},
        {"1+2", "{0}+{0}", true, {"2"}},
        {"猫です", "{0}です", true, {"猫"}},
        {"a{2}b", "{0}{2}b", true, {"a"}},
        {"anything", "none", true, List<Text>::Empty()},
        {"x:1", "x={0}", false, List<Text>::Empty()},
    };
    for (const auto& [data, format, fits, expected] : Cases) {
        List<Text> values;
        EXPECT_EQ(TryExtract(data, format, values), fits) << format;
        EXPECT_EQ(values, expected) << format;
    }
    EXPECT_EQ(ParseExact("X=1", "x={0}", true), List<Text>{"1"});
    EXPECT_THROW(ParseExact("X=1", "x={0}"), Error);
}

TEST(StringUtils, MeasuresNames) {
    // With width, "aｱね😀" counts 1+1+2+4 = 8, as the emoji is two UTF-16 units of 2 each. Without
    // width the units give 1+1+1+2 = 5. The other measure counts the emoji once, as 2, giving 6.
    const struct {
        const char* Name;
        int Length, WithoutWidth, Length2;
    } Cases[] = {
        {"ab", 2, 2, 2}, {"ねこ", 4, 2, 4}, {"😀", 4, 2, 2}, {"\u0080", 1, 1, 2}, {"\u00A0", 2, 1, 2},
        {"ｱ", 1, 1, 1},  {"Ａ", 1, 1, 2},   {"é", 1, 1, 2}, {"\t", 1, 1, 2},     {"aｱね😀", 8, 5, 6},
    };
    for (const auto& [name, length, withoutWidth, length2] : Cases) {
        EXPECT_EQ(GetStringLength(name, false), length) << name;
        EXPECT_EQ(GetStringLength(name, true), withoutWidth) << name;
        EXPECT_EQ(GetStringLength2(name), length2) << name;
    }
    EXPECT_TRUE(CheckBlankString("") && CheckBlankString(" \u3000"));
    EXPECT_FALSE(CheckBlankString(" a") || CheckBlankString("\t"));
    EXPECT_TRUE(HasBlankCharInString("a\u3000"));
}

TEST(StringUtils, FiltersNames) {
    // Combining marks and variation selectors vanish into the asterisk of the character before
    // them, but a joiner gets its own, so two joined emoji give three.
    const struct {
        const char* Name;
        const char* Expected;
    } Cases[] = {
        {"A😀B", "A*B"},
        {"\u2764\uFE0F", "*"},  // heart emoji
        {"1\uFE0F\u20E3", "*"}, // keycap
        {"e\u0301\u0301e", "*e"},
        {"👩\u200D👧", "***"},
        {"😀\uFE0F!", "*!"},
        {"A\u3000B\u3001", "A*B*"},
        {"人々の\u2103", "人々の*"},
        {"한글 ｶﾅ ー Ａé9²~", "한글 ｶﾅ ー Ａé9²~"},
        {"", ""},
    };
    for (const auto& [name, expected] : Cases) {
        EXPECT_EQ(ReplaceEmojiToAsterisk(name), expected) << name;
        EXPECT_EQ(RemoveEmoji(name), Text(expected).Replace("*", "")) << name;
    }
    EXPECT_EQ(RemoveEmoji(Text()), "");
    // A tag can't span a line feed, so "<\n>" loses just its brackets. A stray ">" is dropped too.
    EXPECT_EQ(RemoveTag("<color=red>Hi</color> a>b<\n>"), "Hi ab\n");
    EXPECT_EQ(RemoveTag("<a<b>c<d"), "cd");
    // Searching to the end again from each "<" would take quadratic time here.
    EXPECT_EQ(RemoveTag(std::string(1'000'000, '<')), "") << "at once";
}

struct WordingTest : GameTest {};

TEST_F(WordingTest, FollowsTheLanguage) {
    // Answers with the key and all ten places, so the result shows which wording was asked for and
    // where each argument lands.
    TextHooks::GetWording = [](const Text& key) {
        return key + " {0}/{1}/{2} {3:00}:{4:00}-{5}/{6}/{7} {8:00}:{9:00}";
    };
    constexpr int64_t Start = 1714500000, End = 1717200000; // 2024-04-30 18:00 and 2024-06-01 00:00
    EXPECT_EQ(GetPeriodTimeText(Start, End, false), "COMMON_INFO_PERIOD_TIME_UTC 2024/Apr./30 18:00-2024/Jun./1 00:00");
    EXPECT_EQ(GetRankText(2), "2nd");
    EXPECT_EQ(GetRankText(12), "12th");
    TextHooks::Language = [] { return LANGUAGE::JAPANESE; };
    EXPECT_EQ(GetPeriodTimeText(Start, End, false), "COMMON_INFO_PERIOD_TIME_UTC 2024/4/30 18:00-2024/6/1 00:00");
    EXPECT_EQ(GetRankText(2), "2位");
}

TEST_F(WordingTest, NamesAssets) {
    EXPECT_EQ(GetAvatarAssetDataKeyName(), "BLTIN_Avatar");
    PlayerHooks::OtherFlag = [](Define::OtherFlag::Id flag) {
        return flag == Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded;
    };
    EXPECT_EQ(GetAvatarAssetDataKeyName(), "Avatar");
    EXPECT_EQ(GetBgmKeyAsString(7), "RC_BGM_007");
    // The numbers have a fixed width, so comparing the texts compares the numbers.
    for (int i = 0; i < 200; ++i) {
        const Text key = GetRandomNameKey();
        EXPECT_TRUE(key >= Text("USERNAME_000000") && key <= Text("USERNAME_000029")) << key.Str();
    }
}

TEST(StringUtils, JoinsValues) {
    EXPECT_EQ(ToString(List<int>{1, 2}, ", "), "1, 2");
    EXPECT_EQ(ToString(List<Text>(), ";"), "");
    EXPECT_EQ(ToString(Dict<Text, int>{{"a", 1}, {"b", 2}}, "=", "&"), "a=1&b=2");
    // Just the first parenthesis moves to a new line.
    EXPECT_EQ(LineFeedBeforeParenthesis("a (b) (c)"), "a \n(b) (c)");
}

} // namespace

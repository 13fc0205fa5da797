/*
 * Pins down the text and parsing helpers by pairs of input and expected output, without any engine
 * scene. The first tests cover word forms, line ends, prefixes, addresses and paths, the later
 * ones splitting, number parsing and flag tests. Absent and empty texts are told apart where the
 * helpers do so, and the path tests depend on the current working folder.
 */
#include <gtest/gtest.h>

#include "core/extensions/ParseExtensions.h"
#include "core/extensions/TextExtensions.h"
#include "engine/values/DateTime.h"

#include <filesystem>

namespace engine {
// GoogleTest finds this overload by argument-dependent lookup and uses it in failure messages,
// where an absent text has to look different from an empty one.
static void PrintTo(const Text& text, std::ostream* out) {
    *out << (text.IsAbsent() ? "absent" : '"' + text.Str() + '"');
}
} // namespace engine

namespace {

TEST(TextExtensions, SplitAndJoinWords) {
    EXPECT_EQ(SplitPascalCase("PuzzleStageData"), "Puzzle Stage Data");
    EXPECT_EQ(SplitPascalCase("ABC"), "A B C");
    EXPECT_TRUE(SplitPascalCase(Text()).IsAbsent());
    // A word wholly in capitals such as NASA stays, while "CAT's" has a small letter and is
    // recased. The apostrophe does not begin a new word, and letters beyond ASCII are raised as
    // well.
    EXPECT_EQ(ToTitleCase("the CAT's home, NASA and \u00E9t\u00E9"), "The Cat's Home, NASA And \u00C9t\u00E9");
    EXPECT_EQ(ToLowerCamelCase("player_name id"), "playerNameId");
    EXPECT_EQ(ToUpperCamelCase("player_name id"), "PlayerNameId");
    // Runs of separators vanish, and capitals inside a word are lowered, so "playerName" comes out
    // as "Playername".
    EXPECT_EQ(ToUpperCamelCase("_playerName--x."), "PlayernameX");
}

TEST(TextExtensions, ConvertLineEnds) {
    // A \r\n pair counts as one line end, a lone \r or \n as one each; otherwise the first break
    // would be doubled.
    EXPECT_EQ(ToCRLF("a\r\nb\rc\n"), "a\r\nb\r\nc\r\n");
    EXPECT_EQ(ToLF("\r\n\r"), "\n\n");
    EXPECT_EQ(ToCR("a\r\n\n"), "a\r\r");
    // The result is the number of breaks plus one: an empty text has one line, and "a\nb\n" has
    // three because the last break opens another.
    EXPECT_EQ(NewLineCount(""), 1);
    EXPECT_EQ(NewLineCount("a\nb\n"), 3);
}

TEST(TextExtensions, BeginningsFitInBothDirections) {
    // It is enough that either text begins with the other, so an empty text fits any beginning.
    EXPECT_TRUE(StartsWithEx("abc", "ab") && StartsWithEx("ab", "abc") && StartsWithEx("", "x"));
    EXPECT_FALSE(StartsWithEx("ab", "ac"));
    EXPECT_TRUE(EndsWidthEx("abc", "bc") && EndsWidthEx("c", "abc"));
    // The character takes three bytes in UTF-8, so a match must decode it and cannot compare the
    // last byte alone.
    EXPECT_TRUE(EndsWithEx("", 'x') && EndsWithEx("\u732B", u'\u732B'));
    EXPECT_FALSE(EndsWithEx("ab", 'a'));
    EXPECT_TRUE(HasScheme("tavro://home", "tavro"));
    EXPECT_FALSE(HasScheme("tavro://home", " "));
}

TEST(TextExtensions, KnowWebAddresses) {
    EXPECT_TRUE(IsURL("https://www.example.com/a/b?c=d&e=%20"));
    EXPECT_TRUE(IsURL("http://a.b"));
    // Refused in turn: another scheme, a scheme in capitals, a host without a dot, a space in the
    // path and an empty text.
    for (const char* text :
         {"ftp://example.com", "HTTPS://example.com", "https://example", "https://example.com/a b", ""})
        EXPECT_FALSE(IsURL(text)) << text;
}

TEST(TextExtensions, PathsStandBelowTheWorkingFolder) {
    const Text here = std::filesystem::current_path().string();
    // Backslashes become slashes and the working folder is cut off together with the separator
    // after it. A path outside that folder only has its slashes changed.
    EXPECT_EQ(ToProjectPath(here + "\\Assets/a.txt"), "Assets/a.txt");
    EXPECT_EQ(ToProjectPath("/else\\where"), "/else/where");
    EXPECT_EQ(ToAbsolutePath("Assets/a.txt"), here + "/Assets/a.txt");
    EXPECT_EQ(ToAbsolutePath(here + "/a"), here + "/a");
    EXPECT_TRUE(IsContainsProjectPath(here + "/Assets/b"));
    EXPECT_EQ(RemoveExtension("dir/a.b.txt"), "dir/a.b");
    // Only a dot in the last path piece with something after it begins an extension.
    for (const char* path : {"a.", "dir.d/file", "file"}) EXPECT_EQ(RemoveExtension(path), path);
}

TEST(TextExtensions, AppendPathStopsAtABlankPiece) {
    EXPECT_EQ(AppendPath("root", "a", "b"), "root/a/b");
    EXPECT_EQ(AppendPath("root/", "a"), "root/a");
    // A blank piece ends the joining, so "b" is lost, but a blank root is merely skipped. A piece
    // that begins with a slash replaces everything before it.
    EXPECT_EQ(AppendPath("root", "a", "", "b"), "root/a");
    EXPECT_EQ(AppendPath("", "a", "b"), "a/b");
    EXPECT_EQ(AppendPath(nullptr, "a"), "a");
    EXPECT_EQ(AppendPath("root", "/b"), "/b");
}

TEST(TextExtensions, DecomposeUrlTakesTheValuesAsTheyStand) {
    // A piece without "=" gets an empty value, one with two "=" is dropped, and %20 is not
    // decoded.
    const auto [address, values] = DecomposeUrl("p?a=1&b&c=2=3&d=%20");
    EXPECT_EQ(address, "p");
    EXPECT_EQ(values, (Dict<Text, Text>{{"a", "1"}, {"b", ""}, {"d", "%20"}}));
    // A question mark at the very start does not separate anything; the whole text is the address.
    EXPECT_EQ(DecomposeUrl("?a=1").first, "?a=1");
    EXPECT_TRUE(DecomposeUrl("a").second.IsAbsent());
    EXPECT_THROW(DecomposeUrl("p?a=1&&&b=2"), Error);
}

TEST(TextExtensions, TrySplitCutsAtAnySeparator) {
    // Count limits the pieces, and the last one keeps the rest uncut: "a,b,c" with 2 gives "a" and
    // "b,c". When empty entries are removed they do not use up the count, so ",a,,b,c" with 2
    // gives "a" and then ",b,c". At the arrow both separators match, and "->" is taken whole.
    const struct {
        const char* Args;
        List<Text> Separators;
        int Count;
        SplitOptions Options;
        List<Text> Expected;
    } Cases[] = {
        {"a,b;c", {",", ";"}, 9, SplitOptions::None, {"a", "b", "c"}},
        {"ab", {","}, 9, SplitOptions::None, {"ab"}},
        {"a,b,c", {","}, 2, SplitOptions::None, {"a", "b,c"}},
        {"a,b", {","}, 1, SplitOptions::None, {"a,b"}},
        {"a,b", {","}, 0, SplitOptions::None, List<Text>::Empty()},
        {",a,,b,", {","}, 9, SplitOptions::None, {"", "a", "", "b", ""}},
        {",a,,b,", {","}, 9, SplitOptions::RemoveEmptyEntries, {"a", "b"}},
        {",a,,b,c", {","}, 2, SplitOptions::RemoveEmptyEntries, {"a", ",b,c"}},
        {"a->b-c", {"->", "-"}, 9, SplitOptions::None, {"a", "b", "c"}},
    };
    for (const auto& [args, separators, count, options, expected] : Cases) {
        List<Text> pieces;
        EXPECT_TRUE(TrySplit(args, pieces, separators, count, options));
        EXPECT_EQ(pieces, expected) << args << " in " << count;
    }
    List<Text> pieces;
    // Blank input is reported as false, yet the list then holds one empty text and not zero
    // pieces.
    EXPECT_FALSE(TrySplit("  ", pieces, {","}));
    EXPECT_EQ(pieces, List<Text>{""});
}

TEST(ParseExtensions, FallBackWhenNothingFits) {
    EXPECT_EQ(ParseOrDefaultInt("12a", 5), 5);
    EXPECT_EQ(ParseOrDefaultInt(" -7 ", 5), -7);
    // 256 is one more than a byte can hold, so the fallback is used and the number does not wrap
    // to 0.
    EXPECT_EQ(ParseOrDefaultByte("256", 9), 9);
    EXPECT_EQ(ParseOrDefaultChar("ab", 'z'), u'z');
    EXPECT_EQ(ParseOrDefaultChar("\u732B"), u'\u732B');
    EXPECT_TRUE(ParseOrDefaultBoolean(" TRUE "));
    EXPECT_EQ(ParseOrDefaultFloat(nullptr, 0.5f), 0.5f);
    EXPECT_EQ(ParseOrDefaultDecimal("1.10", 0), Decimal::Parse("1.1").Value());
    int value = 7;
    EXPECT_FALSE(TryParse("x", value));
    // A failed TryParse overwrites the old 7 with zero, so callers cannot keep a default in the
    // variable.
    EXPECT_EQ(value, 0);
    DateTime date;
    EXPECT_TRUE(TryParse("2024/5/1", date));
    EXPECT_EQ(HexadecimalToInt32("0xFF"), 255);
    // All sixteen bits are set, which is -1 in two's complement; the digits are taken as a bit
    // pattern.
    EXPECT_EQ(HexadecimalToInt16("FFFF"), -1);
    EXPECT_EQ(OctalToInt64(nullptr), 0);
    // Nine digits make 256, which does not fit a byte. These conversions throw where the
    // ParseOrDefault family would fall back.
    EXPECT_THROW(BinaryToByte("100000000"), Error);
}

TEST(HasFlag, AsksForAllBits) {
    // The signed base type brings in the sign bit: B is 0x80 and Both is 0x81, that is -127. A has
    // only one of the two bits of Both, and None asks for no bit, so every value has it.
    enum class Marks : int8_t { None = 0, A = 1, B = -128, Both = -127 };
    EXPECT_TRUE(HasFlag(Marks::Both, Marks::B));
    EXPECT_TRUE(HasFlag(Marks::A, Marks::None));
    EXPECT_FALSE(HasFlag(Marks::A, Marks::Both));
}

} // namespace

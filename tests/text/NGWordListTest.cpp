/*
 * Compares each block of the word file with the size its heading states, then checks the parsed
 * list entry by entry. Case is ignored when looking for duplicates.
 */
#include "text/NGWordList.h"

#include "engine/text/Characters.h"
#include "engine/text/Parse.h"

namespace {

TEST(NGWordList, BlocksHaveTheirSizes) {
    const std::string_view file = NGWordFile();
    constexpr std::string_view s_Heading = "\n\n# ";
    int blocks = 0, total = 0;
    for (size_t start = file.find(s_Heading); start != file.npos; ++blocks) {
        start += s_Heading.size();
        const size_t next = file.find(s_Heading, start);
        // In the last block next is npos, so substr cuts the oversized count at the end of the
        // file, and the same value ends the loop.
        const std::string_view block = file.substr(start, next - start);
        const int size = Parse<int>(block.substr(0, block.find(':'))).Value();
        EXPECT_EQ(ReadNGWords(block.substr(block.find('\n'))).Count(), size) << block.substr(0, 60);
        total += size;
        start = next;
    }
    EXPECT_EQ(blocks, 17);
    EXPECT_EQ(total, 3692);
    EXPECT_EQ(NGWordList().Count(), total);
}

TEST(NGWordList, EntriesAreSoundAndUnique) {
    Set<Text> seen;
    for (const Text& entry : NGWordList()) {
        EXPECT_TRUE(seen.Add(ToLower(entry))) << entry.Str() << " is there twice";
        EXPECT_GE(entry.Length16(), 1u);
        EXPECT_LE(entry.Length16(), 27u) << entry.Str();
        // A space at the end is allowed, unlike one at the start or a double one.
        EXPECT_FALSE(entry.StartsWith(" ") || entry.Contains("  ")) << entry.Str();
    }
}

} // namespace

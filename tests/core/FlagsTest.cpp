/*
 * Checks two flag sets that are addressed differently: BigBitFlag takes a bit index and stores
 * 32-bit words, BitFlag takes a mask. The public calls hide how many words there are, so the first
 * test reaches the word list through the type's field description.
 */
#include <gtest/gtest.h>

#include "core/containers/BigBitFlag.h"
#include "core/containers/BitFlag.h"

namespace {

List<uint32_t>& WordsOf(BigBitFlag& flags) {
    return *static_cast<List<uint32_t>*>(DescriptionOf<BigBitFlag>().Fields()[0].In(&flags));
}

TEST(BigBitFlag, GrowsByWordsUpTo320Bits) {
    BigBitFlag flags;
    EXPECT_TRUE(WordsOf(flags).IsAbsent());
    EXPECT_FALSE(flags.IsOn(5));
    EXPECT_EQ(WordsOf(flags), List<uint32_t>::Empty());
    flags.On(40);
    // Bit 40 is bit 8 of word 1 (40 = 32 + 8), and 1 << 8 is 256.
    EXPECT_EQ(WordsOf(flags), (List<uint32_t>{0, 256}));
    flags.Off(100);
    EXPECT_EQ(WordsOf(flags).Count(), 4);
    for (const int outside : {320, -1, INT32_MIN}) {
        flags.On(outside);
        EXPECT_FALSE(flags.IsOn(outside));
    }
    EXPECT_EQ(WordsOf(flags).Count(), 4);
    // Only the low 32 bits of the index count, so this sets bit 319, the top bit of word 9 (9 * 32
    // + 31).
    flags.Set(319ll + (1ll << 32), true);
    EXPECT_EQ(WordsOf(flags)[9], 0x80000000u);
    EXPECT_TRUE(flags.IsOn(319) && flags.IsOn(40));
    flags.Clear();
    EXPECT_FALSE(flags.IsOn(40));
}

TEST(BitFlag, TakesMasks) {
    BitFlag flags(3);
    flags.On(0b010);
    // One shared bit is enough: bit 0b100 was not set.
    EXPECT_TRUE(flags.IsOn(0b110));
    flags.Set(0b010, false);
    EXPECT_FALSE(flags.IsOn(0b110));
    EXPECT_TRUE(flags.useApiSave);
    EXPECT_EQ(flags.SaveId, 3);
}

} // namespace

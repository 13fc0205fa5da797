/*
 * Tests the ENUM macro with several underlying types, at namespace scope and inside a class,
 * public and private. EnumName and ParseEnum turn values into texts and back, falling back to
 * numbers for values without a name, and EnumValues lists what was declared.
 */
#include "engine/describe/Enum.h"

namespace {

using namespace engine;

// Sideways has the value of Left, 10. Both names can be parsed, but the value is written as
// "Left", the first of them.
ENUM(Direction, int32_t, Up = 0, Down, Left = 10, Right, Sideways = Left);
ENUM(Big, uint64_t, None_ = 0, Most = 0xFFFF'FFFF'FFFF'FFFF, Half = 1ull << 63);
// NULL_ is written without its underscore. Both is (0 | 3) + 1 = 4, so values may be expressions
// that use earlier names.
ENUM(Limits, int32_t, Low = INT32_MIN, NULL_ = -1, Zero = 0, High = INT32_MAX, Both = (Zero | 3) + 1, );

class Owner {
    ENUM(Hidden, uint8_t, First = 1, All = 255);

public:
    ENUM(Kind, int16_t, A = -3, B, C);
    static Text HiddenName() { return EnumName(Hidden::All); }
};

TEST(Enum, NamesFollowTheList) {
    EXPECT_EQ(EnumName(Direction::Left), "Left");
    EXPECT_EQ(EnumName(Direction::Right), "Right");
    EXPECT_EQ(EnumName(static_cast<Direction>(-7)), "-7");
    EXPECT_EQ(EnumName(Big::Most), "Most");
    EXPECT_EQ(EnumName(static_cast<Big>(0xFFFF'FFFF'FFFF'FFFE)), "18446744073709551614");
    EXPECT_EQ(EnumName(Limits::Low), "Low");
    EXPECT_EQ(EnumName(Limits::NULL_), "NULL");
    EXPECT_EQ(EnumName(Limits::Both), "Both");
    EXPECT_EQ(EnumName(Owner::Kind::C), "C");
    EXPECT_EQ(Owner::HiddenName(), "All");
}

TEST(Enum, ParsesNamesAndNumbersThatFit) {
    EXPECT_EQ(ParseEnum<Direction>("Sideways"), Direction::Left);
    EXPECT_EQ(ParseEnum<Direction>("77"), static_cast<Direction>(77));
    EXPECT_EQ(ParseEnum<Big>("18446744073709551615"), Big::Most);
    EXPECT_EQ(ParseEnum<Limits>("-2147483648"), Limits::Low);
    // Case and spaces count, and 2147483648 is one more than int32_t can hold.
    for (const char* wrong : {"", "up", "Up ", "1x", "2147483648", "NULL_"})
        EXPECT_FALSE(ParseEnum<Direction>(wrong).HasValue()) << wrong;
    EXPECT_FALSE(ParseEnum<Big>("-1").HasValue());
}

TEST(Enum, ValuesAscendAsUnsignedNumbers) {
    // Negative values come last: as unsigned numbers, Low is 0x80000000 and NULL_ is 0xFFFFFFFF,
    // both above High with 0x7FFFFFFF.
    EXPECT_EQ(EnumValues<Limits>(),
              (List<Limits>{Limits::Zero, Limits::Both, Limits::High, Limits::Low, Limits::NULL_}));
    EXPECT_EQ(EnumValues<Direction>().Count(), 5);
}

} // namespace

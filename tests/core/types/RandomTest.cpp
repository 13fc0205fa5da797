/*
 * Checks the random generator, the HSV colour, the disposable base and two small value helpers.
 * The generator must repeat fixed sequences for fixed seeds, while its ranges and shuffles are
 * tested by properties that hold for any draw. The colour tests cover limits, conversion in both
 * directions and reading from bytes. The disposable tests follow the events sent by an explicit
 * end and by leaving the scope.
 */
#include <gtest/gtest.h>

#include "core/IntVector2.h"
#include "core/types/Random.h"
#include "core/types/RefArrayEnumerable.h"
#include "engine/describe/MessagePack.h"

namespace {

TEST(TypesRandom, FollowsItsSeed) {
    // Calculated by hand from the algorithm, with signed shifts.
    const std::pair<int, List<int>> sequences[] = {{12345, {209753, 25579320, 12297, 25184712}},
                                                   {-9876543, {64385065, 1142749675, 9878741, 1242875973}}};
    for (const auto& [seed, expected] : sequences) {
        Types::Random random(seed);
        for (const int number : expected) EXPECT_EQ(random.GetNext(), number);
    }
    // A seed of 0 is taken as it is, and its first number is 0.
    Types::Random zero(0);
    EXPECT_EQ(zero.GetNext(), 0);
}

TEST(TypesRandom, RangesHoldTheirBounds) {
    Types::Random random(7);
    bool low = false, high = false;
    for (int i = 0; i < 3000; ++i) {
        // Whole ranges include both ends. Many draws are made so that both -2 and 2 turn up, which
        // the flags record.
        const int draw = random.Range(-2, 2);
        ASSERT_TRUE(draw >= -2 && draw <= 2);
        low |= draw == -2;
        high |= draw == 2;
        const float real = random.Range(0.5f, 0.6f);
        // The upper limit leaves a little room for float rounding.
        ASSERT_TRUE(real >= 0.5f && real < 0.60002f);
        // With both ends included this range has 2147483648 values, one more than an int can
        // count.
        ASSERT_GE(random.Range(0, 2147483647), 0);
        const Color color = random.ColorHSV();
        ASSERT_TRUE(color.a >= 0 && color.a <= 1);
        ASSERT_NEAR(random.onUnitSphere().Length(), 1, 1e-3);
    }
    EXPECT_TRUE(low && high);
    EXPECT_EQ(random.Range(5, 5), 5);
    EXPECT_THROW(random.PickUp(List<int>()), Error);
}

TEST(TypesRandom, StopsAtItsLimitAndKeepsWhatItShuffles) {
    Types::Random random;
    int draws = 0;
    // The condition would end the loop after more than 100 draws, so the limit of 3 is what stops
    // it.
    random.RangeUntil(
        0, 10, [&](int) { return ++draws > 100; }, 3);
    EXPECT_EQ(draws, 3);
    List<int> shuffled = random.Shuffle(List<int>{1, 2, 3, 4, 5});
    shuffled.Sort();
    EXPECT_EQ(shuffled, (List<int>{1, 2, 3, 4, 5}));
    // Shuffling an empty list gives an absent one, whereas picking from an empty list throws.
    EXPECT_TRUE(random.Shuffle(List<int>()).IsAbsent());
    EXPECT_EQ(random.GetRandomString(8).Size(), 8u);
    EXPECT_EQ(random.GetRandomString(-1), "");
}

TEST(HSV, TurnsIntoColoursAndBack) {
    using Types::HSV;
    // Parts are clamped to 0 to 1, and alpha is 1 unless given.
    EXPECT_EQ(HSV(1.5f, -1, 0.5f), HSV(1, 0, 0.5f, 1));
    // Adding hues wraps around instead of clamping: 0.75 + 0.75 = 1.5 becomes 0.5.
    EXPECT_EQ((HSV(0.75f, 1, 1) + HSV(0.75f, 1, 1)).h(), 0.5f);
    EXPECT_EQ(HSV::HSVToRGB(HSV(0, 1, 1)), Color::Red);
    EXPECT_EQ(HSV::RGBToHSV(Color::Blue), HSV(2 / 3.0f, 1, 1, 0));
    for (float hue = 0; hue < 1; hue += 0.07f) {
        // Alpha is 0 because RGBToHSV returns 0 for it, and the comparison covers all four parts.
        const HSV hsv(hue, 0.6f, 0.8f, 0);
        const HSV back = HSV::RGBToHSV(HSV::HSVToRGB(hsv));
        EXPECT_TRUE(Same(Vector4(back), Vector4(hsv))) << hue;
    }
    EXPECT_EQ(HSV(0.5f, 1, 0).ToString(), "(0.500, 1.000, 0.000, 1.000)");
    EXPECT_THROW(HSV(0, 0, 0)[4], Error);

    HSV stored(0, 0, 0);
    // 1.2 and -0.1 lie outside the range and must arrive as 1 and 0, so reading can't bypass the
    // limits.
    const Bytes bytes = MessagePack::Write(List<float>{0.5f, 1.2f, -0.1f, 1});
    MessagePack::Read(TypeOf<HSV>, &stored, bytes, PackRules::Strict);
    EXPECT_EQ(stored, HSV(0.5f, 1, 0)) << "clamped like all others";
}

TEST(Disposable, TellsOnceOfItsEnd) {
    struct Listener : Object {
        Text Heard = "";
    } listener;
    const auto listen = [&](Types::Disposable& disposable) {
        disposable.OnDisposeManaged().Subscribe(&listener, [&] { listener.Heard += "managed "; });
        disposable.OnDisposeUnManaged().Subscribe(&listener, [&] { listener.Heard += "any "; });
    };
    {
        Types::Disposable disposable;
        listen(disposable);
        disposable.Dispose();
        // The second call must add nothing to what was heard.
        disposable.Dispose();
        EXPECT_EQ(listener.Heard, "managed any ");
        EXPECT_FALSE(disposable.OnDisposeManaged());
        Types::Disposable dropped;
        listen(dropped);
        // Clears the text before the scope ends, so what follows comes from the destructors. The
        // object already disposed stays silent, and the dropped one tells just of its unmanaged
        // end.
        listener.Heard = "";
    }
    EXPECT_EQ(listener.Heard, "any ");
}

TEST(RefArrayEnumerable, ChangesElementsInPlace) {
    List<int> values = {1, 2};
    for (int& value : Types::RefArrayEnumerable(values)) value *= 2;
    EXPECT_EQ(values, (List<int>{2, 4}));
}

TEST(IntVector2, DividesWithACheck) {
    // Division cuts towards zero, so -7 / 2 is -3.
    EXPECT_EQ((IntVector2{7, -7} / IntVector2{2, 2}), (IntVector2{3, -3}));
    EXPECT_THROW((IntVector2{1, 1} / IntVector2{1, 0}), Error);
    EXPECT_EQ((IntVector2{1, -2}).ToString(), "X=1 Y=-2");
}

} // namespace

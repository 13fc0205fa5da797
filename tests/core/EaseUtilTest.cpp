/*
 * Checks the easing curves, their link to the engine's own kinds, and the stream that sends eased
 * values over time. The curves are tested as pure functions, at their ends and at known points.
 * For the stream, Listen collects values into the fixture while the tests advance frames of fixed
 * length, which makes the sequence exact.
 */
#include "core/EaseUtil.h"

#include "engine/testing/GameTest.h"

namespace {

using Kind = EaseUtil::Ease;

struct EaseUtilTest : GameTest {
    Object Me;
    std::vector<float> Values;
    bool Completed = false;

    void Listen(const Observable<float>& stream) {
        // Completed becomes true only when the stream ends without an error; an error leaves it
        // false.
        stream.Subscribe(
            &Me, [this](float value) { Values.push_back(value); },
            [this](std::exception_ptr error) { Completed = !error; });
    }
};

} // namespace

TEST_F(EaseUtilTest, AllKindsGiveTheEndsExactly) {
    for (Kind ease : EnumValues<Kind>()) {
        // Compared exactly, because 0.1 + (0.7 - 0.1) can miss 0.7 by rounding. Times outside 0 to
        // 1 give the ends as well.
        for (float t : {-0.5f, 0.0f}) EXPECT_EQ(EaseUtil::Easing(ease, 0.1f, 0.7f, t), 0.1f);
        for (float t : {1.0f, 1.7f}) EXPECT_EQ(EaseUtil::Easing(ease, 0.1f, 0.7f, t), 0.7f);
        // The curve must be continuous.
        EXPECT_NEAR(EaseUtil::Easing(ease, 0, 1, 0.0001f), 0, 0.02f) << EnumName(ease).View();
        // Looks for a jump at the middle, where curves made of two halves change their formula.
        EXPECT_NEAR(EaseUtil::Easing(ease, 0, 1, 0.49999f), EaseUtil::Easing(ease, 0, 1, 0.50001f), 0.01f);
        EXPECT_NEAR(EaseUtil::Easing(ease, 0, 1, 0.9999f), 1, 0.02f) << EnumName(ease).View();
    }
}

TEST_F(EaseUtilTest, KnownValues) {
    EXPECT_EQ(EaseUtil::InQuad(0, 10, 0.5f), 2.5f);
    EXPECT_EQ(EaseUtil::OutQuad(0, 10, 0.5f), 7.5f);
    // The first half is 2 * t * t, so 10 * 2 * 0.0625 = 1.25. InExpo below is 2 to the power of 10
    // * (0.5 - 1), or 1/32.
    EXPECT_EQ(EaseUtil::InOutQuad(0, 10, 0.25f), 1.25f);
    EXPECT_EQ(EaseUtil::InExpo(0, 1, 0.5f), 0.03125f);
    EXPECT_EQ(EaseUtil::Linear(Vector3(0, 2, 4), Vector3(2, 2, 0), 0.5f), Vector3(1, 2, 2));
    // An unknown kind stays at the start until the time is up, then jumps to the end.
    EXPECT_EQ(EaseUtil::Easing(static_cast<Kind>(40), 3, 5, 0.99f), 3);
    EXPECT_EQ(EaseUtil::Easing(static_cast<Kind>(40), 3, 5, 1), 5);
}

TEST_F(EaseUtilTest, TheEnginesKindsAreMatchedByName) {
    int known = 0;
    for (engine::Ease ease : EnumValues<engine::Ease>()) {
        // An engine kind without a namesake here acts like an unknown one: it stays at the start
        // value 1, and its reverse is itself.
        const Nullable<Kind> own = ParseEnum<Kind>(EnumName(ease));
        known += own.HasValue();
        EXPECT_EQ(EaseUtil::Easing(ease, 1, 2, 0.3f), own.HasValue() ? EaseUtil::Easing(own.Value(), 1, 2, 0.3f) : 1)
            << EnumName(ease).View();
        const Text reversed = own.HasValue() ? EnumName(EaseUtil::Reverse(own.Value())) : EnumName(ease);
        EXPECT_EQ(EnumName(EaseUtil::Reverse(ease)), reversed);
    }
    // The comparisons above also pass for kinds that find no partner. The count notices when a
    // renamed kind silently loses its match.
    EXPECT_EQ(known, 25);
    EXPECT_EQ(EaseUtil::Reverse(Kind::InSine), Kind::OutSine);
    EXPECT_EQ(EaseUtil::Reverse(Kind::InOutBack), Kind::InOutBack);
    EXPECT_EQ(EaseUtil::Reverse(static_cast<Kind>(99)), static_cast<Kind>(99));
}

TEST_F(EaseUtilTest, SendsOneValueAFrame) {
    const auto stream = EaseUtil::EaseAsync(Kind::Linear, 0, 4, 1, 0, false, {});
    Listen(stream);
    EXPECT_EQ(Values, (std::vector<float>{0})) << "the first comes while subscribing";
    Frames(10, 0.25f);
    // Steps of 0.25 s over one second give 1 to 4. The end value comes twice, and the remaining
    // frames add nothing.
    EXPECT_EQ(Values, (std::vector<float>{0, 1, 2, 3, 4, 4}));
    EXPECT_TRUE(Completed);
}

TEST_F(EaseUtilTest, WaitsItsDelayAndFallsSilentWhenCancelled) {
    CancelSource source;
    Listen(EaseUtil::EaseAsync(Kind::Linear, 0, 4, 1, 0.5f, true, source.Token()));
    // 0.25 s lies within the delay of 0.5 s; two more frames reach 0.75 s, and values have begun.
    Frames(1, 0.25f);
    EXPECT_TRUE(Values.empty());
    Frames(2, 0.25f);
    const size_t count = Values.size();
    EXPECT_GT(count, 0u);
    source.Cancel();
    Frames(9, 0.25f);
    EXPECT_EQ(Values.size(), count);
    // Cancelling stops the values without reporting completion, so a listener can't wait for the
    // end.
    EXPECT_FALSE(Completed);
}

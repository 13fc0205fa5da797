#include "ServerClock.h"

#include <gtest/gtest.h>

namespace {

constexpr int64_t Built = 1'800'000'000, Year = 365 * 86'400;
int64_t s_Machine, s_Run;

ServerClock Start(Store& store) {
    return ServerClock(
        store, Built, [] { return s_Machine; }, [] { return s_Run; });
}

// An empty battery sets the machine's clock to a day long before the server was built.
TEST(LocalClockTest, GoesOnWhereAnEmptyBatteryHasSetTheTimeBack) {
    Store store;
    s_Run = 0;
    s_Machine = Built - 10 * Year;
    EXPECT_EQ(Start(store).Now(), Built) << "nothing else is known";

    s_Machine = Built + 1000;
    EXPECT_EQ(Start(store).Now(), s_Machine);

    s_Machine = Built - 10 * Year;
    ServerClock clock = Start(store);
    EXPECT_EQ(clock.Now(), Built + 1000);
    s_Run += 500;
    EXPECT_EQ(clock.Now(), Built + 1500);
    EXPECT_EQ(Start(store).Now(), Built + 1500) << "after another start";

    s_Machine = Built + 90'000;
    EXPECT_EQ(clock.Now(), s_Machine) << "somebody has set it";
}

// The server may have been built on a machine whose clock was ahead. The time must continue all the same.
TEST(LocalClockTest, FollowsAClockThatMayBeRight) {
    Store store;
    s_Machine = Built + Year / 4;
    Start(store).Now();
    s_Machine = Built - Year / 4;
    EXPECT_EQ(Start(store).Now(), s_Machine);
}

} // namespace

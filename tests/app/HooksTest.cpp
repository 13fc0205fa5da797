#include "app/ConnectSubsystems.h"
#include "assets/AssetHooks.h"
#include "core/hooks/Hook.h"
#include "engine/testing/GameTest.h"

struct HooksTest : GameTest {};

// A hook that isn't connected would silently behave as if its feature didn't exist.
TEST_F(HooksTest, AreAllConnected) {
    ConnectSubsystems();
    for (const AnyHook* hook = AnyHook::First(); hook; hook = hook->Next())
        EXPECT_TRUE(*hook) << hook->Place().file_name() << ":" << hook->Place().line() << ": nobody connects it";
}

TEST_F(HooksTest, AnswerWithoutHarmUntilTheyAreConnected) {
    EXPECT_FALSE(AssetHooks::IsOffline);
    EXPECT_FALSE(AssetHooks::IsOffline());
    AssetHooks::IsOffline = [] { return true; };
    EXPECT_TRUE(AssetHooks::IsOffline && AssetHooks::IsOffline());
}

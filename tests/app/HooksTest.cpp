#include "app/ConnectSubsystems.h"
#include "assets/AssetHooks.h"
#include "core/hooks/Hook.h"
#include "engine/testing/GameTest.h"

struct HooksTest : GameTest {};

// A hook that was forgotten would look like one whose feature is still to come.
TEST_F(HooksTest, AreConnectedUnlessTheirFeatureIsToCome) {
    ConnectSubsystems();
    for (const AnyHook* hook = AnyHook::First(); hook; hook = hook->Next()) {
        EXPECT_NE(static_cast<bool>(*hook), hook->IsToCome())
            << hook->Place().file_name() << ":" << hook->Place().line()
            << (*hook ? ": is connected now, so take its ToCome() away" : ": nobody connects it");
    }
}

TEST_F(HooksTest, AnswerWithoutHarmUntilTheyAreConnected) {
    EXPECT_FALSE(AssetHooks::IsOffline);
    EXPECT_FALSE(AssetHooks::IsOffline());
    AssetHooks::IsOffline = [] { return true; };
    EXPECT_TRUE(AssetHooks::IsOffline && AssetHooks::IsOffline());
}
